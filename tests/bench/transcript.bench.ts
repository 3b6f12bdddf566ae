/*
 * Times buildCuesFromWhisperX on made-up transcripts, with punctuation to cut at and without. Each
 * round builds the cues of 20,000 words and of 160,000, all in memory. The short one is held to 50
 * ms, and the long one to less than 16 times the short one, so that growth well beyond the length
 * is noticed.
 */
import { expect, test } from "vitest";
import { buildCuesFromWhisperX } from "../../backend/subtitles/cueBuilder.ts";
import type { Transcript } from "../../common/cue.ts";
import { median } from "./figure.ts";

const SENTENCE = "so when we came home, she said that nobody had called and went to bed.".split(" ");

test.each<[string, string[]]>([
  ["sentences", SENTENCE],
  ["text without punctuation", SENTENCE.map((word) => word.replace(/\W/g, ""))],
])("cues from a two-hour transcript: %s", (name, line) => {
  // 20,000 words at 0.36 s each are 7,200 s, which is two hours.
  const film = transcript(line, 20_000);
  const series = transcript(line, 160_000);
  const one: number[] = [];
  const eight: number[] = [];
  for (let round = 0; round < 9; round++) {
    one.push(building(film));
    eight.push(building(series));
  }
  const [short, long] = [median(one), median(eight)];
  console.log(
    `Cues from ${name}: ${short.toFixed(1)} ms for 20,000 words, at most 50; ${long.toFixed(1)} ms for 8 times as many`,
  );
  expect(short).toBeLessThan(50);
  expect(long / short, "growth for 8 times the words").toBeLessThan(16);
});

/** The line said over and over, 0.36 s a word, in segments of 30 words. */
function transcript(line: string[], count: number): Transcript {
  const words = Array.from({ length: count }, (_, i) => ({
    word: line[i % line.length] ?? "",
    start: i * 0.36,
    end: i * 0.36 + 0.3,
  }));
  const segments = [];
  // A segment holds the 15-word line twice. The last of 20,000 words gets the 20 that remain, as
  // slice stops at the end.
  for (let i = 0; i < count; i += 30) segments.push({ start: i * 0.36, words: words.slice(i, i + 30) });
  return { segments };
}

/** Milliseconds for both ways to cut: clauses, and sentences of at most 22 words. */
function building(film: Transcript): number {
  const start = performance.now();
  const clauses = buildCuesFromWhisperX(film);
  const sentences = buildCuesFromWhisperX(film, "sentence", 22, "word");
  const took = performance.now() - start;
  // Clauses are shorter, so they must give more cues, also without punctuation. Equal counts would
  // mean that both calls cut alike.
  expect(clauses.length).toBeGreaterThan(sentences.length);
  return took;
}
