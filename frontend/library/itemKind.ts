import type { LibraryItem } from "../../common/library.ts";
import { AUDIO_EXTENSIONS } from "../../common/mediaKinds.ts";

/** Its media is a file of this computer, not an address on the web. */
export function isLocal({ videoPath }: LibraryItem): boolean {
  return !/^https?:/i.test(videoPath ?? "");
}

export function isAudio({ mediaType, videoPath }: LibraryItem): boolean {
  if (mediaType) return mediaType === "audio";
  return AUDIO_EXTENSIONS.includes(videoPath?.match(/\.([^.]+)$/)?.[1]?.toLowerCase() ?? "");
}

/** An online item whose file isn't here: not yet, or no longer. */
export function isUnavailable({ source, state }: LibraryItem): boolean {
  return source === "cloud" && (state === "cloud" || state === "downloading" || state === "failed");
}
