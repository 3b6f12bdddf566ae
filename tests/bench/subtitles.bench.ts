/*
 * Times resegmentSubtitleFile, which cuts a subtitle file into sentences, on 2,000 cues and on
 * 16,000. The small file has a limit in milliseconds. The large one is held to the small one's
 * time, which shows how the cost grows whatever the machine's speed. Both files are made once and
 * used in all nine rounds.
 */
import { mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { expect, test } from "vitest";
import { resegmentSubtitleFile } from "../../backend/subtitles/resegmentFile.ts";
import { cuesToSrt } from "../../common/subtitles/srt.ts";
import { median } from "./figure.ts";

test("a film's subtitles read, cut into sentences and written", async () => {
  const folder = await mkdtemp(path.join(tmpdir(), "tembly-bench-"));
  try {
    const film = await subtitleFile(folder, 2000);
    const series = await subtitleFile(folder, 16_000);
    const one: number[] = [];
    const eight: number[] = [];
    for (let round = 0; round < 9; round++) {
      one.push(await resegmenting(film));
      eight.push(await resegmenting(series));
    }
    const [short, long] = [median(one), median(eight)];
    console.log(
      `Subtitles: ${short.toFixed(1)} ms for 2,000 cues, at most 50; ${long.toFixed(1)} ms for 8 times as many`,
    );
    expect(short).toBeLessThan(50);
    // Work in step with the length would give about 8, and quadratic work about 64, so 16 leaves
    // room for noise but not for the latter.
    expect(long / short, "growth for 8 times the cues").toBeLessThan(16);
  } finally {
    await rm(folder, { recursive: true });
  }
});

/** A file whose sentences take one to four cues. */
async function subtitleFile(folder: string, count: number): Promise<string> {
  // A full stop ends cues 0, 4, 7 and 8, so the first sentences take one, four, three and one
  // cues.
  const cues = Array.from({ length: count }, (_, i) => ({
    start: i * 3,
    end: i * 3 + 2.5,
    text: `and then we talked about it${i % 4 && i % 7 ? "," : "."}`,
  }));
  const file = path.join(folder, `${count}.srt`);
  await writeFile(file, cuesToSrt(cues));
  return file;
}

async function resegmenting(file: string): Promise<number> {
  const start = performance.now();
  const { ok, reason } = await resegmentSubtitleFile(file, "sentence");
  const took = performance.now() - start;
  // Checked after the clock has stopped; a failure shows the reason given.
  expect(ok, reason).toBe(true);
  return took;
}
