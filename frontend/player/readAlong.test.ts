/*
 * Checks how a cue's time is shared out among its words, and which word is current at a given
 * time.
 */
import { expect, test } from "vitest";
import { currentWord, spokenWords } from "./readAlong.ts";

test("longer words take longer, and punctuation takes no time", () => {
  const words = spokenWords({ start: 10, end: 12, text: "I know —  “it’s” him." });
  expect(words.map(({ text }) => text)).toEqual(["I", "know", "—", "“it’s”", "him."]);
  // Weights are 1, 4, 1, 4 and 3, 13 in all: the apostrophe in “it’s” counts, its quotation marks
  // don't, and a lone dash falls back to its length.
  const starts = [0, 1, 5, 6, 10].map((passed) => 10 + (2 * passed) / 13);
  for (const [i, start] of starts.entries()) expect(words[i]?.start).toBeCloseTo(start);
});

test("each word is current from its start to that of the next", () => {
  const words = spokenWords({ start: 10, end: 12, text: "I know" });
  // "know" starts at 10.4, after one fifth of two seconds; 10.39 already counts because of the
  // tolerance of 0.02.
  expect([9.9, 10, 10.37, 10.39, 15].map((time) => currentWord(words, time))).toEqual([-1, 0, 0, 1, 1]);
});
