import { execFile } from "node:child_process";
import { writeFile } from "node:fs/promises";
import path from "node:path";
import { promisify } from "node:util";
import { expect } from "vitest";
import { test } from "./app.ts";

/** `TEMBLY_CUES=100 npx vitest run tests/cueTiming.test.ts` measures for some minutes and tells the figures. */
const COUNT = Number(process.env.TEMBLY_CUES ?? 2);

// Seconds. Every line begins with a tone and is followed by silence; the next one comes 0.2 s after its end.
const FIRST = 0.3;
const STEP = 0.7;
const LINE = 0.5;
const TONE = 0.15;

/*
 * How it measures: it listens to the sound that the player gives out while each line plays twice and then
 * pauses, and measures every tone in it. A repeat that began late would cut its tone short by as much. A pause
 * or a jump back that came late would let the beginning of the next line's tone through, as one tone too many.
 */
test("lines repeat from their first sound, and pause before the next one's", {
  timeout: 20 * 60_000,
}, async ({ app }) => {
  const { page, folder } = app;
  const film = await makeFilm(folder);
  await page.evaluate(async (item) => {
    localStorage.setItem("talvo.playbackPrefs", JSON.stringify({ loopCount: 2, autoPause: true }));
    await talvo.library.add(item);
  }, film);
  await page.reload();
  await page.getByText(film.title, { exact: true }).click();
  await page.getByRole("button", { name: "展开控制栏" }).click();

  for (const rate of [0.5, 1, 1.5]) {
    const heard = page.locator("video").evaluate(listen, { rate, pauses: COUNT });
    await page.getByRole("slider", { name: "播放进度" }).press("Home");
    await page.keyboard.press("Space");
    const tones = await heard;
    const late = tones.map((length) => Math.round((TONE - length) * 1000));
    if (process.env.TEMBLY_CUES)
      console.info(`${rate}×: ${tones.length} tones, cut short by ${spread(late)} ms`);
    expect(tones, `tones heard at ${rate}×`).toHaveLength(2 * COUNT);
    expect(Math.max(...late), `milliseconds cut off a tone at ${rate}×`).toBeLessThan(50);
  }
});

async function makeFilm(folder: string) {
  const videoPath = path.join(folder, "tones.mp4");
  const subtitlePath = path.join(folder, "tones.srt");
  const tones = `0.5*sin(2000*PI*t)*gte(t,${FIRST})*lt(mod(t-${FIRST},${STEP}),${TONE})`;
  const sources = ["testsrc2=size=640x360:rate=25", `aevalsrc='${tones}':s=48000`];
  const inputs = sources.flatMap((source) => ["-f", "lavfi", "-i", source]);
  const length = String(FIRST + (COUNT + 1) * STEP);
  const codecs = ["-c:v", "libx264", "-preset", "ultrafast", "-pix_fmt", "yuv420p", "-c:a", "aac"];
  await promisify(execFile)("ffmpeg", ["-v", "error", ...inputs, "-t", length, ...codecs, videoPath]);

  const lines = Array.from({ length: COUNT }, (_, line) => {
    const start = FIRST + line * STEP;
    return `${line + 1}\n${timestamp(start)} --> ${timestamp(start + LINE)}\nLine ${line + 1}\n`;
  });
  await writeFile(subtitlePath, lines.join("\n"));
  return { title: "Tones", videoPath, subtitlePath };
}

function timestamp(seconds: number): string {
  return new Date(Math.round(seconds * 1000)).toISOString().slice(11, 23).replace(".", ",");
}

function spread(values: number[]): string {
  const sorted = values.toSorted((a, b) => a - b);
  return `${sorted[0]} to ${sorted.at(-1)}, half of them by up to ${sorted[sorted.length >> 1]}`;
}

/**
 * Runs in the page: plays on after each pause until there were enough of them, and answers how long each tone
 * was, in seconds of the film.
 */
async function listen(
  element: Element,
  { rate, pauses }: { rate: number; pauses: number },
): Promise<number[]> {
  const video = element as HTMLVideoElement;
  const LOUD = 0.15;
  /** Stretched sound has gaps of this length within a tone, and echoes after it. */
  const GAP = 0.03;

  const [track] = video.captureStream().getAudioTracks();
  // @ts-expect-error: the library of types doesn't know it yet
  const reader = new MediaStreamTrackProcessor({ track }).readable.getReader();
  const tones: { from: number; to: number }[] = [];
  let seconds = 0;
  let paused = 0;
  video.addEventListener("pause", () => {
    paused++;
    if (paused < pauses) setTimeout(() => video.play(), 100);
    // What would still be heard comes within this time.
    else setTimeout(() => reader.cancel(), 500);
  });
  video.playbackRate = rate;

  for (;;) {
    const { done, value } = (await reader.read()) as { done: boolean; value: AudioData };
    if (done) break;
    const { sampleRate, numberOfFrames } = value;
    const samples = new Float32Array(numberOfFrames);
    value.copyTo(samples, { planeIndex: 0, format: "f32-planar" });
    value.close();
    for (const sample of samples) {
      seconds += 1 / sampleRate;
      if (Math.abs(sample) < LOUD) continue;
      const last = tones.at(-1);
      if (last && seconds - last.to < GAP) last.to = seconds;
      else tones.push({ from: seconds, to: seconds });
    }
  }
  track?.stop();
  return tones.map(({ from, to }) => (to - from) * rate);
}
