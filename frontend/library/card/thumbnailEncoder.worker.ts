/**
 * Draws a video frame at the wanted size and encodes it as a JPEG. Each message brings its own
 * port, which gets one answer, null when a step of `encode` throws.
 */
export interface FrameToEncode {
  frame: VideoFrame;
  width: number;
  height: number;
  /** Gets the picture as a data address, or null. */
  answer: MessagePort;
}

addEventListener("message", async ({ data }: MessageEvent<FrameToEncode>) => {
  data.answer.postMessage(await encode(data).catch(() => null));
});

async function encode({ frame, width, height }: FrameToEncode): Promise<string | null> {
  const canvas = new OffscreenCanvas(width, height);
  canvas.getContext("2d")?.drawImage(frame, 0, 0, width, height);
  // Gives the frame's memory back now; the canvas already holds the pixels.
  frame.close();
  const picture = await canvas.convertToBlob({ type: "image/jpeg", quality: 0.72 });
  return new Promise((resolve) => {
    const reader = new FileReader();
    reader.onloadend = () => resolve(reader.result as string | null);
    reader.readAsDataURL(picture);
  });
}
