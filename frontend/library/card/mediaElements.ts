import { mediaSrc } from "../../shell/mediaAddress.ts";

/** More media opened at once would make the page stutter and keep saved pictures waiting. */
const MAX_CONCURRENCY = 3;
const TIMEOUT = 15_000;

let open = 0;
const waiting: (() => void)[] = [];

/**
 * Loads media into an element that nobody sees, when its turn comes, and answers what `read` finds there;
 * null when it fails, takes too long or isn't wanted any more.
 */
export async function readMedia<T>(
  address: string,
  read: (video: HTMLVideoElement) => Promise<T | null>,
  signal?: AbortSignal,
): Promise<T | null> {
  await acquire();
  const video = document.createElement("video");
  let timer = 0;
  try {
    if (signal?.aborted) return null;
    const ended = new Promise<null>((resolve) => {
      timer = window.setTimeout(resolve, TIMEOUT, null);
      video.addEventListener("error", () => resolve(null));
      signal?.addEventListener("abort", () => resolve(null));
    });
    // Lets a canvas give back the frames that it was drawn with.
    video.crossOrigin = "anonymous";
    video.muted = true;
    // Also enough for single frames. All of a file would pass through the page's own thread.
    video.preload = "metadata";
    const found = read(video);
    video.src = mediaSrc(address);
    return await Promise.race([found, ended]);
  } catch {
    return null;
  } finally {
    clearTimeout(timer);
    video.removeAttribute("src");
    video.load();
    release();
  }
}

export function once(
  video: HTMLVideoElement,
  event: "loadedmetadata" | "loadeddata" | "seeked",
): Promise<void> {
  return new Promise((resolve) => video.addEventListener(event, () => resolve(), { once: true }));
}

async function acquire(): Promise<void> {
  if (open >= MAX_CONCURRENCY) await new Promise<void>((resolve) => waiting.push(resolve));
  else open++;
}

/** The place goes straight to the one that has waited longest. */
function release(): void {
  const next = waiting.shift();
  if (next) next();
  else open--;
}
