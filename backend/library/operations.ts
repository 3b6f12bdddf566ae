/*
 * Connects the operations declared for the library and the workshop with the functions that carry
 * them out, in one flat list. The handlers ignore their first argument and return what the
 * function returns, so results and failures keep the form they have there.
 */
import { library, workshop } from "../../bridge/library.ts";
import { type Operation, serve } from "../app/operations.ts";
import { copyToCache, externalPaths, fileExists } from "./localFiles.ts";
import { mergeVideos } from "./mergeVideos.ts";
import { extractEmbeddedPoster } from "./mp4Cover.ts";
import { removeLibraryItem, removeManyItems } from "./removeItems.ts";
import { splitVideo } from "./splitVideo.ts";
import { saveThumbnail } from "./thumbnails.ts";

export const libraryOperations: Operation[] = [
  ...serve(library, {
    remove: (_from, id) => removeLibraryItem(id),
    removeMany: (_from, ids) => removeManyItems(ids),
    saveThumbnail: (_from, id, dataUrl) => saveThumbnail(id, dataUrl),
    // Null stands both for a film without a cover and for a file that can't be read.
    extractPoster: (_from, videoPath) => extractEmbeddedPoster(videoPath),
    copyToCache: (_from, files) => copyToCache(files),
    externalPaths: (_from, files) => externalPaths(files),
    fileExists: (_from, file) => fileExists(file),
  }),
  ...serve(workshop, {
    split: (_from, id, segments) => splitVideo(id, segments),
    // The order of the ids is the order in which the videos are joined.
    merge: (_from, ids, title) => mergeVideos(ids, title),
  }),
];
