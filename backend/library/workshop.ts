/*
 * Connects the workshop's bridge to splitVideo and mergeVideos, passing on all arguments but the
 * first and returning their results unchanged.
 */
import { workshop } from "../../bridge/library.ts";
import { type Operation, serve } from "../app/operations.ts";
import { mergeVideos } from "./mergeVideos.ts";
import { splitVideo } from "./splitVideo.ts";

/** Library videos made into new ones. */
export const workshopOperations: Operation[] = serve(workshop, {
  split: (_from, id, segments) => splitVideo(id, segments),
  merge: (_from, ids, title) => mergeVideos(ids, title),
});
