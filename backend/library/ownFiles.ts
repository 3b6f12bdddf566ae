/** Folders whose files the application made or downloaded itself, so that it may delete them again. */
import path from "node:path";
import { userDataPath } from "../app/userData.ts";

/** Pictures of library items. */
export const thumbnailsFolder = () => userDataPath("thumbnails");
/** Subtitles and audio of online videos, named after a key: `safeKey(key)`, a dot and a suffix. */
export const embedFolder = () => userDataPath("embed-subs");
/** Media of the online catalogue. */
export const cloudMediaFolder = () => userDataPath("cloud-media");

/** Copies of the learner's own files. They may be the only ones left, so they are never deleted with an item. */
export const importCacheFolder = () => userDataPath("import-cache");

/** An id in the form in which it becomes part of a file name. */
export function safeKey(id: string): string {
  return String(id).replace(/[^\w-]/g, "_");
}

/** The key under which the subtitles of an online video are fetched, whichever item asks for them. */
export function fetchedSubtitleKey(embedId: string): string {
  return `yt-${embedId}`;
}

export function isOwnFile(file: string): boolean {
  return [thumbnailsFolder(), embedFolder(), cloudMediaFolder()].some((folder) => {
    const inside = path.relative(folder, path.resolve(file));
    return inside !== "" && !inside.startsWith("..") && !path.isAbsolute(inside);
  });
}
