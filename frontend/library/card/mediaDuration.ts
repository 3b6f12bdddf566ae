import { once, readMedia } from "./mediaElements.ts";

/** How many seconds media lasts, or null when it doesn't say. */
export function probeMediaDuration(address: string, signal?: AbortSignal): Promise<number | null> {
  return readMedia(
    address,
    async (video) => {
      await once(video, "loadedmetadata");
      return video.duration > 0 && Number.isFinite(video.duration) ? video.duration : null;
    },
    signal,
  );
}
