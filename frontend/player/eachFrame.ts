import { HAS_RVFC } from "./cueEngine.ts";

/**
 * Calls back with the media's time for every video frame shown; where no video frames are told, for every
 * frame of the display. Answers how to stop.
 */
export function onEachFrame(
  media: HTMLMediaElement,
  hasPicture: boolean,
  tick: (time: number) => void,
): () => void {
  let frame: number;
  if (HAS_RVFC && hasPicture && media instanceof HTMLVideoElement) {
    const next: VideoFrameRequestCallback = (_now, { mediaTime }) => {
      tick(mediaTime);
      frame = media.requestVideoFrameCallback(next);
    };
    frame = media.requestVideoFrameCallback(next);
    return () => media.cancelVideoFrameCallback(frame);
  }
  const next = () => {
    tick(media.currentTime);
    frame = requestAnimationFrame(next);
  };
  frame = requestAnimationFrame(next);
  return () => cancelAnimationFrame(frame);
}
