import type { LibraryItem, Patch } from "../../common/library.ts";
import { userDataPath } from "../app/userData.ts";
import { isRecord, jsonFile } from "./jsonFile.ts";
import { pruneMissingSubtitles } from "./missingSubtitles.ts";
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
export const withDb = db.inTurn;

export function newItemId(): string {
  return newId("item_", 6);
}

export function listItems(): Promise<LibraryItem[]> {
  return withDb(async () => {
    const items = await readDb();
    if (await pruneMissingSubtitles(items)) await writeDb(items);
    return items;
  });
}

export function addItem(given: Partial<LibraryItem> & { title: string }): Promise<LibraryItem> {
  return db.change((items) => {
    const item = withoutGaps({ ...given, id: newItemId(), addedAt: Date.now() });
    items.push(item);
    return item;
  });
}

export function updateItem(id: string, patch: Patch<LibraryItem>): Promise<LibraryItem | null> {
  return withDb(async () => {
    const items = await readDb();
    const at = items.findIndex((item) => item.id === id);
    const item = items[at];
    if (!item) return null;
    const changed = patched(item, patch);
    if (changed.groupId === null) delete changed.groupId;
    items[at] = changed;
    await writeDb(items);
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
