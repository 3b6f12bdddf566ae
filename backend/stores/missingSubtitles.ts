import { readdir, stat } from "node:fs/promises";
import path from "node:path";
import type { LibraryItem } from "../../common/library.ts";

/**
 * Takes the paths of deleted subtitle files out of the items; a second track that is left alone becomes the
 * first. Answers whether anything changed.
 */
export async function pruneMissingSubtitles(items: LibraryItem[]): Promise<boolean> {
  const isDeleted = deletionTest();
  let changed = false;
  for (const item of items) {
    for (const track of ["subtitlePath", "subtitlePath2"] as const) {
      const file = item[track];
      if (!file || !(await isDeleted(file))) continue;
      delete item[track];
      changed = true;
    }
    if (!item.subtitlePath && item.subtitlePath2) {
      item.subtitlePath = item.subtitlePath2;
      delete item.subtitlePath2;
      changed = true;
    }
  }
  return changed;
}

/**
 * Looks into each folder once. A file in a folder that isn't there counts as kept: its drive may only be
 * unplugged, and the learner's subtitles must be back when the drive is.
 */
function deletionTest(): (file: string) => Promise<boolean> {
  const folders = new Map<string, Promise<Set<string> | null>>();
  return async (file) => {
    const folder = path.dirname(file);
    let names = folders.get(folder);
    if (!names) {
      names = readdir(folder).then(
        (found) => new Set(found),
        () => null,
      );
      folders.set(folder, names);
    }
    const there = await names;
    return there !== null && !there.has(path.basename(file)) && (await isMissing(file));
  };
}

/** Systems differ in how they compare names, so a name that isn't listed needs this second look. */
function isMissing(file: string): Promise<boolean> {
  return stat(file).then(
    () => false,
    (error: NodeJS.ErrnoException) => error.code === "ENOENT",
  );
}
