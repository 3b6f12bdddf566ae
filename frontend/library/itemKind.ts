import type { LibraryItem } from "../../common/library.ts";
import { isAudioPath } from "../../common/mediaKinds.ts";

/** Its media is a file of this computer, not an address on the web. */
export function isLocal({ videoPath }: LibraryItem): boolean {
  return !/^https?:/i.test(videoPath ?? "");
}

export function isAudio({ mediaType, videoPath }: LibraryItem): boolean {
  return mediaType ? mediaType === "audio" : isAudioPath(videoPath ?? "");
}

/** An online item whose file isn't here: not yet, or no longer. */
export function isUnavailable({ source, state }: LibraryItem): boolean {
  return source === "cloud" && (state === "cloud" || state === "downloading" || state === "failed");
}
