import { execFileSync } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, readdirSync, rmSync, utimesSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import path from "node:path";
import { Worker } from "node:worker_threads";
import { afterEach, beforeEach, describe, expect, inject, vi } from "vitest";
import type { WaveformTask } from "../backend/player/waveformWorker.ts";
import type { Waveform } from "../bridge/player.ts";
import { test } from "./app.ts";
import { media } from "./media.ts";

test("a page gets a film's waveform, or the reason why there is none", async ({ app }) => {
  const film = await media("clip.mp4");
  // The duration alone is handed back, which spares sending the long lists out of the page.
  const duration = await app.page.evaluate(async (file) => (await talvo.audio.waveform(file)).duration, film);
  expect(duration).toBeCloseTo(4, 1);
  const failure = app.page.evaluate(() => talvo.audio.waveform("/no/such/film.mp4"));
  await expect(failure).rejects.toThrow("No such file");
});

describe("in its worker", () => {
  let folder = "";
  let file = "";
  beforeEach(() => {
    folder = mkdtempSync(path.join(tmpdir(), "waveform-"));
    file = path.join(folder, "film.mp4");
  });
  afterEach(() => {
    vi.unstubAllEnvs();
    rmSync(folder, { recursive: true });
  });

  // A function, because the folder is a new one for each test.
  const cacheFolder = () => path.join(folder, "waveforms");

  /** Makes the film from what FFmpeg takes as a source of its own. */
  function film(...sources: string[]): void {
    // Each source becomes an input of its own: two sources give "-f lavfi -i" twice, say one for
    // the picture and one for the sound.
    const inputs = sources.flatMap((source) => ["-f", "lavfi", "-i", source]);
    // ALAC is lossless, so the levels measured later are those of the source.
    execFileSync("ffmpeg", ["-v", "error", "-y", ...inputs, "-c:a", "alac", file]);
  }

  /** Puts an empty program in FFmpeg's place. */
  function useFfmpeg(mode: number): void {
    // The mode decides the case: with 0o700 the empty program starts and yields nothing, with
    // 0o600 it can't be started at all.
    writeFileSync(path.join(folder, "ffmpeg"), "", { mode });
    // A worker copies the environment when it starts, so this has to come before waveform().
    vi.stubEnv("TEMBLY_FFMPEG", folder);
  }

  async function waveform(): Promise<Waveform> {
    const workerData: WaveformTask = { file, userData: folder };
    const worker = new Worker(path.join(inject("builtFolder"), "backend", "waveformWorker.js"), {
      workerData,
    });
    // once() also rejects on the worker's "error" event; that is how a failed decoding reaches the
    // tests.
    const [json] = await once(worker, "message");
    return JSON.parse(Buffer.from(json).toString());
  }

  // In the source, sin(400*PI*t) swings 200 times a second and sin(200*PI*t) 100 times; the change
  // comes at 65 seconds.
  test("loudness and pitch: a tone of 200 Hz, then one of 100 Hz and half as loud", async () => {
    film(
      "testsrc2=size=64x48:duration=130",
      "aevalsrc='if(lt(t,65),0.8*sin(400*PI*t),0.4*sin(200*PI*t))':d=130",
    );
    const { step, duration, levels, pitch, pitchStep } = await waveform();
    expect([step, pitchStep]).toEqual([0.005, 0.01]);
    expect(duration).toBeCloseTo(130, 1);
    // A step of 0.005 s makes 200 levels a second, about 26,000 for 130 seconds; pitch has half as
    // many.
    expect(levels).toHaveLength(Math.ceil(duration * 200));
    expect(pitch).toHaveLength(Math.ceil(duration * 100));
    // From, to, level and pitch. The spans keep a second away from both ends and from the change.
    // Levels are relative to the loudest part: 0.8 counts as 1, and 0.4 as 0.5.
    for (const [from, to, level, height] of [
      [1, 64, 1, 0.586],
      [66, 129, 0.5, 0.172],
    ] as const) {
      const [lowest = 0, highest = 0] = extremes(levels.slice(from / step, to / step));
      expect(highest).toBeCloseTo(level, 1);
      expect(lowest).toBeGreaterThan(level * 0.9);
      // When lowest and highest both fit, so does everything between them.
      for (const value of extremes(pitch.slice(from / pitchStep, to / pitchStep))) {
        expect(value).toBeCloseTo(height, 2);
      }
    }
  });

  test("silence", async () => {
    film("anullsrc=duration=1");
    const { levels, pitch } = await waveform();
    // Silence has level 0, and -1 stands for no pitch. Empty lists would give infinities and fail
    // here.
    expect([...extremes(levels), ...extremes(pitch)]).toEqual([0, 0, -1, -1]);
  });

  test("each version of a file is decoded once, and again when its waveform is damaged", async () => {
    film("sine=duration=1");
    const first = await waveform();
    // From here on decoding yields nothing, so an equal answer can only come from the cache.
    useFfmpeg(0o700);
    expect(await waveform()).toEqual(first);
    // Another modification time makes it another version, which has to be decoded and now can't
    // be.
    utimesSync(file, 1, 1);
    await expect(waveform()).rejects.toThrow("no sound");
    vi.unstubAllEnvs();
    expect(await waveform()).toEqual(first);

    const cached = readdirSync(cacheFolder());
    // One for each modification time.
    expect(cached).toHaveLength(2);
    // JSON that breaks off must lead to a new decoding, not to an error.
    for (const name of cached) writeFileSync(path.join(cacheFolder(), name), '{"levels":[');
    expect(await waveform()).toEqual(first);
  });

  test.for<[string, () => void, string]>([
    ["without sound", () => film("testsrc2=size=64x48:duration=1"), "does not contain any stream"],
    ["that isn't one", () => writeFileSync(file, "text"), "Invalid data"],
    ["whose decoder can't be started", () => useFfmpeg(0o600), "EACCES"],
  ])("a film %s says why it has no waveform", async ([_, make, reason]) => {
    make();
    await expect(waveform()).rejects.toThrow(reason);
    // A failure must leave no cache behind.
    expect(readdirSync(folder)).not.toContain("waveforms");
  });
});

function extremes(values: number[]): [number, number] {
  return values.reduce<[number, number]>(
    ([lowest, highest], value) => [Math.min(lowest, value), Math.max(highest, value)],
    [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY],
  );
}
