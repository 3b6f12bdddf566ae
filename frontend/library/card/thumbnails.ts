import { once, readMedia } from "./mediaElements.ts";
import type { FrameToEncode } from "./thumbnailEncoder.worker.ts";
import { captureTime, thumbnailSize } from "./thumbnailFrame.ts";

interface CaptureOptions {
  atSec?: number;
  maxWidth?: number;
  /** The picture isn't wanted any more. */
  signal?: AbortSignal;
}

/** A frame of a video as a data address of a JPEG picture, or null. */
export function captureThumbnail(
  address: string,
  { atSec = 10, maxWidth = 480, signal }: CaptureOptions = {},
): Promise<string | null> {
  return readMedia(
    address,
    async (video) => {
      await once(video, "loadeddata");
      const target = captureTime(video.duration, atSec);
      if (target > 0) {
        const seeked = once(video, "seeked");
        video.currentTime = target;
        await seeked;
      }
      // There is none in sound alone.
      return video.videoWidth ? encode(new VideoFrame(video), thumbnailSize(video, maxWidth)) : null;
    },
    signal,
  );
}

let encoder: Worker | undefined;

/** Drawing a large frame takes longer than the page may stand still: another thread does it. */
function encode(frame: VideoFrame, size: { width: number; height: number }): Promise<string | null> {
  encoder ??= new Worker(new URL("./thumbnailEncoder.worker.ts", import.meta.url), { type: "module" });
  const { port1, port2 } = new MessageChannel();
  const request: FrameToEncode = { frame, ...size, answer: port2 };
  encoder.postMessage(request, [frame, port2]);
  return new Promise((resolve) => {
    port1.onmessage = ({ data }) => resolve(data);
  });
}
