import { once, readMedia } from "./mediaElements.ts";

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
    "auto",
    async (video) => {
      await once(video, "loadeddata");
      const target = captureTime(video.duration, atSec);
      if (target > 0) {
        const seeked = once(video, "seeked");
        video.currentTime = target;
        await seeked;
      }
      return drawFrame(video, maxWidth);
    },
    signal,
  );
}

/** The middle of a video that is too short for the wanted second. */
export function captureTime(duration: number, atSec: number): number {
  const target = duration > 0 && duration <= atSec ? duration / 2 : atSec;
  return target > 0 && Number.isFinite(target) ? target : 0;
}

/** Scaled and encoded outside the page's own thread. */
async function drawFrame(video: HTMLVideoElement, maxWidth: number): Promise<string | null> {
  const { videoWidth, videoHeight } = video;
  // Sound alone
  if (!videoWidth) return null;
  const scale = Math.min(maxWidth / videoWidth, 1);
  const canvas = new OffscreenCanvas(
    Math.max(1, Math.round(videoWidth * scale)),
    Math.max(1, Math.round(videoHeight * scale)),
  );
  const context = canvas.getContext("2d");
  if (!context) return null;
  context.drawImage(video, 0, 0, canvas.width, canvas.height);
  return dataAddress(await canvas.convertToBlob({ type: "image/jpeg", quality: 0.72 }));
}

function dataAddress(blob: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}
