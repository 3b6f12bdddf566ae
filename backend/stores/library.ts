import type { LibraryItem, Patch } from "../../common/library.ts";
import { userDataPath } from "../app/userData.ts";
import type { InTurn } from "./inTurn.ts";
import { isRecord, jsonFile } from "./jsonFile.ts";
import { pruneMissingSubtitles, pruneMissingThumbnails } from "./missingFiles.ts";
import { newId, patched, withoutGaps } from "./records.ts";
import { salvageJsonArray } from "./salvage.ts";

const db = jsonFile<LibraryItem[]>({
  path: dbPath,
  empty: () => [],
  fits: (content): content is LibraryItem[] => Array.isArray(content) && content.every(isRecord),
  salvage: (text) => salvageJsonArray(text).filter(isRecord),
});

export function dbPath(): string {
  return userDataPath("library.json");
}

/** Every item in stored order. Code that goes on to change the list reads it inside `withDb`. */
export const readDb = db.read;
/** Call it inside `withDb` only, with a list that was read there. */
export const writeDb = db.write;
/**
 * Runs a cycle that reads, changes and writes the library when the cycles before it have ended. A cycle
 * that calls `withDb` itself never ends.
 */
export const withDb: InTurn = (cycle) => {
  // A change that is asked for later must not run before this cycle.
  shared = null;
  return db.inTurn(cycle);
};

export function newItemId(): string {
  return newId("item_", 6);
}

export function listItems(): Promise<LibraryItem[]> {
  return withDb(async () => {
    const items = await readDb();
    const pruned = await Promise.all([pruneMissingSubtitles(items), pruneMissingThumbnails(items)]);
    if (pruned.includes(true)) await writeDb(items);
    return items;
  });
}

/** Of items that are added in the same moment, the later is the newer one all the same. */
let lastAddedAt = 0;

export function addItem(given: Partial<LibraryItem> & { title: string }): Promise<LibraryItem> {
  return change((items) => {
    lastAddedAt = Math.max(Date.now(), lastAddedAt + 1);
    const item = withoutGaps({ ...given, id: newItemId(), addedAt: lastAddedAt });
    items.push(item);
    return item;
  });
}

export function updateItem(id: string, patch: Patch<LibraryItem>): Promise<LibraryItem | null> {
  return change((items) => {
    const at = items.findIndex((item) => item.id === id);
    const item = items[at];
    if (!item) return null;
    const changed = patched(item, patch);
    if (changed.groupId === null) delete changed.groupId;
    items[at] = changed;
    return changed;
  });
}

/** Answers the changed items in stored order. */
export async function updateItems(
  ids: string[] | undefined,
  patch: Patch<LibraryItem>,
): Promise<LibraryItem[]> {
  const wanted = new Set(ids);
  if (wanted.size === 0) return [];
  return withDb(async () => {
    const items = await readDb();
    const changed: LibraryItem[] = [];
    const updated = items.map((item) => {
      if (!wanted.has(item.id)) return item;
      const next = patched(item, patch);
      changed.push(next);
      return next;
    });
    if (changed.length > 0) await writeDb(updated);
    return changed;
  });
}

type Edit = (items: LibraryItem[]) => LibraryItem | null;
let shared: { edits: Edit[]; results: Promise<ReturnType<Edit>[]> } | null = null;

/**
 * Changes that wait for the same turn share its reading and writing: clips come in by the hundred, their
 * pictures by the page. An edit answers null when it changed nothing.
 */
async function change<R extends ReturnType<Edit>>(edit: (items: LibraryItem[]) => R): Promise<R> {
  shared ??= shareTurn();
  const at = shared.edits.push(edit) - 1;
  return (await shared.results)[at] as R;
}

function shareTurn(): NonNullable<typeof shared> {
  const edits: Edit[] = [];
  const results = db.inTurn(async () => {
    shared = null;
    const items = await readDb();
    const results = edits.map((edit) => edit(items));
    if (results.some((changed) => changed !== null)) await writeDb(items);
    return results;
  });
  return { edits, results };
}
