import { readdir, stat } from "node:fs/promises";
import path from "node:path";
import type { LibraryItem } from "../../common/library.ts";

/**
 * Takes the paths of deleted subtitle files out of the items; a second track that is left alone becomes the
 * first. Answers whether anything changed.
 */
export async function pruneMissingSubtitles(items: LibraryItem[]): Promise<boolean> {
  const tracks = items.flatMap((item) => [item.subtitlePath ?? "", item.subtitlePath2 ?? ""]);
  const deleted = await deletedAmong(tracks.filter(Boolean));
  let changed = false;
  for (const item of items) {
    for (const track of ["subtitlePath", "subtitlePath2"] as const) {
      if (!deleted.has(item[track])) continue;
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

/** Takes the paths of lost pictures out of the items: their cards then find new ones. */
export async function pruneMissingThumbnails(items: LibraryItem[]): Promise<boolean> {
  const deleted = await deletedAmong(items.flatMap((item) => item.thumbnailPath || []));
  for (const item of items) if (deleted.has(item.thumbnailPath)) delete item.thumbnailPath;
  return deleted.size > 0;
}

/**
 * Looks into each folder once. Files in a folder that isn't there count as kept: its drive may only be
 * unplugged, and the learner's subtitles must be back when the drive is.
 */
async function deletedAmong(files: string[]): Promise<Set<string | undefined>> {
  const folders = [...new Set(files.map(path.dirname))];
  const listings = new Map(
    await Promise.all(folders.map(async (folder) => [folder, await namesIn(folder)] as const)),
  );
  const unlisted = files.filter(
    (file) => listings.get(path.dirname(file))?.has(path.basename(file)) === false,
  );
  // Systems differ in how they compare names, so a name that isn't listed needs a second look.
  const missing = await Promise.all(unlisted.map(isMissing));
  return new Set(unlisted.filter((_, at) => missing[at]));
}

function namesIn(folder: string): Promise<Set<string> | null> {
  return readdir(folder).then(
    (names) => new Set(names),
    () => null,
  );
}

function isMissing(file: string): Promise<boolean> {
  return stat(file).then(
    () => false,
    (error: NodeJS.ErrnoException) => error.code === "ENOENT",
  );
}
