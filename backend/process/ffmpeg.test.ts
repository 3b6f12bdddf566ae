/*
 * Runs the real FFmpeg and ffprobe on generated tones and a missing file, and checks results,
 * progress and failure reasons.
 */
import path from "node:path";
import { expect, test } from "vitest";
import { freshUserData } from "../stores/testFolder.ts";
import { probeDuration, runFfmpeg } from "./ffmpeg.ts";
import { ABORT_REASON } from "./run.ts";

/**
 * FFmpeg generates the sine itself, so the tests need no media file.
 */
const tone = (seconds: number) => ["-f", "lavfi", "-i", `sine=duration=${seconds}`];

test("media is made, with its progress, and its length read", async () => {
  const file = path.join(await freshUserData(), "tone.wav");
  const seconds: number[] = [];
  const result = await runFfmpeg([...tone(3), file], { onProgress: (time) => seconds.push(time) });
  expect(result).toEqual({ ok: true });
  // Progress may end slightly off the full length: one digit allows a difference of 0.05 seconds.
  expect(seconds.at(-1)).toBeCloseTo(3, 1);
  expect(await probeDuration(file)).toBeCloseTo(3, 3);
});

test("failures say why", async () => {
  const folder = await freshUserData();
  const missing = path.join(folder, "missing.mp4");
  expect(await runFfmpeg(["-i", missing, path.join(folder, "out.wav")])).toEqual({
    ok: false,
    reason: expect.stringContaining("No such file"),
  });
  expect(await probeDuration(missing)).toBe(0);

  const abort = new AbortController();
  // With -re the input is read at playing speed, so the 600 seconds can't be finished before the
  // first progress report aborts the run.
  const endless = ["-re", ...tone(600), path.join(folder, "long.wav")];
  const result = await runFfmpeg(endless, { signal: abort.signal, onProgress: () => abort.abort() });
  expect(result).toEqual({ ok: false, reason: ABORT_REASON });
});
