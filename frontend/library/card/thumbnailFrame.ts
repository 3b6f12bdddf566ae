/** The middle of a video that is too short for the wanted second. */
export function captureTime(duration: number, atSec: number): number {
  const target = duration > 0 && duration <= atSec ? duration / 2 : atSec;
  return target > 0 && Number.isFinite(target) ? target : 0;
}

export function thumbnailSize(
  { videoWidth, videoHeight }: Pick<HTMLVideoElement, "videoWidth" | "videoHeight">,
  maxWidth: number,
): { width: number; height: number } {
  const scale = Math.min(maxWidth / videoWidth, 1);
  return {
    width: Math.max(1, Math.round(videoWidth * scale)),
    height: Math.max(1, Math.round(videoHeight * scale)),
  };
}
