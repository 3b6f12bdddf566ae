/*
 * Keeps the page's list of library items and groups, and carries changes to both through the back
 * end. An action awaits its request, then derives the new list inside `set` from the state of that
 * moment, so changes made during the wait survive. Single-item edits such as practice, scores and
 * group moves run through `updateLibrary`, which swaps the returned item in with `replaceItems`.
 * `cloudSlice` changes the same `library` array and uses that helper too.
 */
import { talvo } from "../../bridge/talvo.ts";
import type { LibraryGroup, LibraryItem, Patch } from "../../common/library.ts";
import { recordPractice } from "../books/schedule.ts";
import type { Slice } from "../shell/slice.ts";

/**
 * The page's copy of the library. Every change goes to the back end first and is applied here from
 * its answer, so a failed request changes nothing and rejects.
 */
export interface LibrarySlice {
  library: LibraryItem[];
  /** Whether `library` is what the back end holds: until the first listing has come, it is empty. */
  libraryState: "loading" | "ready" | "failed";
  groups: LibraryGroup[];
  reloadLibrary(): Promise<void>;
  addToLibrary(item: Partial<LibraryItem> & { title: string }): Promise<LibraryItem>;
  removeFromLibrary(id: string): Promise<void>;
  removeManyFromLibrary(ids: string[]): Promise<void>;
  updateLibrary(id: string, patch: Patch<LibraryItem>): Promise<void>;
  updateManyInLibrary(ids: string[], patch: Patch<LibraryItem>): Promise<void>;
  markPracticed(id: string, kind: "listen" | "speak"): Promise<void>;
  recordSpeakScore(id: string, score: number): Promise<void>;
  createGroup(name: string): Promise<LibraryGroup>;
  renameGroup(id: string, name: string): Promise<void>;
  removeGroup(id: string): Promise<void>;
  moveToGroup(itemId: string, groupId: string | null): Promise<void>;
}

export const librarySlice: Slice<LibrarySlice> = (set, get) => ({
  library: [],
  libraryState: "loading",
  groups: [],

  reloadLibrary: async () => {
    try {
      set({ library: await talvo.library.list(), libraryState: "ready" });
    } catch (error) {
      // A reload that fails after an earlier success leaves "ready" standing, since the items
      // listed then are still shown.
      if (get().libraryState !== "ready") set({ libraryState: "failed" });
      throw error;
    }
  },
  addToLibrary: async (item) => {
    const added = await talvo.library.add(item);
    // New items go to the head of the array; the display order is worked out separately by
    // `sortItems`.
    set(({ library }) => ({ library: [added, ...library] }));
    return added;
  },
  removeFromLibrary: async (id) => {
    await talvo.library.remove(id);
    set(({ library }) => ({ library: library.filter((item) => item.id !== id) }));
  },
  removeManyFromLibrary: async (ids) => {
    if (!ids.length) return;
    await talvo.library.removeMany(ids);
    const gone = new Set(ids);
    set(({ library }) => ({ library: library.filter((item) => !gone.has(item.id)) }));
  },
  updateLibrary: async (id, patch) => {
    const changed = await talvo.library.update(id, patch);
    // Without an item in the answer, the list stays as it is.
    if (changed) set(({ library }) => ({ library: replaceItems(library, [changed]) }));
  },
  updateManyInLibrary: async (ids, patch) => {
    // `useReadyMarks` calls this with an empty list whenever there is nothing to reset; the check
    // spares the back end that request.
    if (!ids.length) return;
    const changed = await talvo.library.updateMany(ids, patch);
    set(({ library }) => ({ library: replaceItems(library, changed) }));
  },
  markPracticed: async (id, kind) => {
    const item = get().library.find((each) => each.id === id);
    // An id that isn't listed is passed over silently, because the new practice record is built
    // from the item's present one.
    if (item) await get().updateLibrary(id, { practice: recordPractice(item.practice, kind, Date.now()) });
  },
  recordSpeakScore: async (id, score) => {
    const item = get().library.find((each) => each.id === id);
    if (!item) return;
    const practice = recordPractice(item.practice, "speak", Date.now());
    // The best score never drops: with 80 on record, 65 leaves 80 and 90 replaces it. A first
    // score is compared with 0.
    practice.bestScore = Math.max(practice.bestScore ?? 0, score);
    await get().updateLibrary(id, { practice });
  },

  createGroup: async (name) => {
    const group = await talvo.groups.create(name);
    set(({ groups }) => ({ groups: [...groups, group] }));
    return group;
  },
  renameGroup: async (id, name) => {
    // The answer is the complete list of groups, so it replaces the old one.
    set({ groups: await talvo.groups.rename(id, name) });
  },
  removeGroup: async (id) => {
    await talvo.groups.remove(id);
    // One `set` for both, so that no render sees items pointing to a group that is gone. The items
    // themselves stay in the library.
    set(({ groups, library }) => ({
      groups: groups.filter((group) => group.id !== id),
      library: library.map((item) => (item.groupId === id ? { ...item, groupId: undefined } : item)),
    }));
  },
  // `null` takes the item out of its group; it becomes `undefined`, the same value that
  // `removeGroup` leaves behind.
  moveToGroup: (itemId, groupId) => get().updateLibrary(itemId, { groupId: groupId ?? undefined }),
});

/** Puts changed items in the place of the listed ones; items that aren't listed are not added. */
export function replaceItems(library: LibraryItem[], changed: LibraryItem[]): LibraryItem[] {
  // If an id occurs twice among the changed items, the later one wins. Unchanged items keep their
  // identity and their place.
  const byId = new Map(changed.map((item) => [item.id, item]));
  return library.map((item) => byId.get(item.id) ?? item);
}
