/*
 * Takes items out of the library and then clears up what belonged to them: files that the
 * application keeps for itself, and word lists. Both exported functions first go through
 * removeFromLibrary, which rewrites the database and hands the removed and the remaining items to
 * deleteFilesOf; dropWordLists comes last. A file or word list that can't be deleted doesn't make
 * the removal fail, as by then the items are already gone.
 */
import { readdir, rm } from "node:fs/promises";
import path from "node:path";
import { isOnline, type LibraryItem } from "../../common/library.ts";
import { words } from "../stores/books.ts";
import { readDb, withDb, writeDb } from "../stores/library.ts";
import { embedFolder, fetchedSubtitleKey, isOwnFile, safeKey } from "./ownFiles.ts";

export async function removeLibraryItem(id: string): Promise<true> {
  await removeFromLibrary(new Set([id]));
  // Also without an item: its word list may have outlived it.
  await dropWordLists([id]);
  return true;
}

/** Answers how many items there were to remove. */
export async function removeManyItems(ids: string[] | undefined): Promise<number> {
  // Undefined gives an empty set, and a repeated id counts once, so the answer is a number of
  // items, not of ids.
  const wanted = new Set(ids);
  if (wanted.size === 0) return 0;
  const removed = await removeFromLibrary(wanted);
  if (removed.length > 0) await dropWordLists(removed.map(({ id }) => id));
  return removed.length;
}

/** Removes the items first and then what the application made for them, so that no item lacks its files. */
async function removeFromLibrary(ids: Set<string>): Promise<LibraryItem[]> {
  const { removed, left } = await withDb(async () => {
    const items = await readDb();
    const removed = items.filter(({ id }) => ids.has(id));
    const left = items.filter(({ id }) => !ids.has(id));
    if (removed.length > 0) await writeDb(left);
    return { removed, left };
  });
  if (removed.length > 0) await deleteFilesOf(removed, left);
  return removed;
}

/** Deletes nothing that the learner chose, and nothing that an item which is left still uses. */
async function deleteFilesOf(removed: LibraryItem[], left: LibraryItem[]): Promise<void> {
  // Online items with the same embedId share a subtitle key: while one of them is left, the key
  // and its files stay.
  const keysInUse = new Set(left.flatMap(embedKeysOf));
  const keys = removed.flatMap(embedKeysOf).filter((key) => !keysInUse.has(key));
  // Resolved on both sides, so that two spellings of one path compare as equal.
  const inUse = new Set(left.flatMap(filesOf).map((file) => path.resolve(file)));
  const files = [...removed.flatMap(generatedFilesOf), ...(await embedFilesOf(keys))]
    .map((file) => path.resolve(file))
    .filter((file) => isOwnFile(file) && !inUse.has(file));
  await Promise.all([...new Set(files)].map((file) => rm(file, { force: true }).catch(() => {})));
}

/**
 * Must name every path field, also those the learner chose: a path left out here no longer
 * protects its file when another item is removed.
 */
function filesOf(item: LibraryItem): string[] {
  const { videoPath, importPath, thumbnailPath, subtitlePath, subtitlePath2, dubPath } = item;
  return [videoPath, importPath, thumbnailPath, subtitlePath, subtitlePath2, dubPath].filter(
    (file) => file !== undefined,
  );
}

function generatedFilesOf(item: LibraryItem): string[] {
  const { source, thumbnailPath = "", subtitlePath = "", subtitlePath2 = "", videoPath = "" } = item;
  const files = [thumbnailPath];
  if (isOnline(item)) files.push(subtitlePath, subtitlePath2);
  if (source === "cloud") files.push(videoPath);
  return files.filter(Boolean);
}

function embedKeysOf(item: LibraryItem): string[] {
  if (!isOnline(item)) return [];
  return [item.id, ...(item.embedId ? [fetchedSubtitleKey(item.embedId)] : [])].map(safeKey);
}

/**
 * A file belongs to the key before its first dot: "abc.en.vtt" goes with "abc", "abcd.vtt"
 * doesn't.
 */
async function embedFilesOf(keys: string[]): Promise<string[]> {
  const wanted = new Set(keys);
  if (wanted.size === 0) return [];
  const names = await readdir(embedFolder()).catch(() => []);
  return names
    .filter((name) => name.includes(".") && wanted.has(name.slice(0, name.indexOf("."))))
    .map((name) => path.join(embedFolder(), name));
}

async function dropWordLists(ids: string[]): Promise<void> {
  try {
    await words.inTurn(async () => {
      const book = await words.read();
      // Own properties only, so that an id like "constructor" doesn't count as listed.
      const listed = ids.filter((id) => Object.hasOwn(book, id));
      for (const id of listed) delete book[id];
      if (listed.length > 0) await words.write(book);
    });
  } catch (error) {
    console.error("The words of removed videos are still in the word book:", error);
  }
}
