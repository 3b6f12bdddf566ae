/*
 * Checks how a written text gets its times from recognised words, how a second track moves onto
 * the times of the first, and how pieces of text are joined. The recognised words last one second
 * each, so an expected time shows which of them a written word took.
 */
import { expect, test } from "vitest";
import type { Cue, WordTiming } from "../../common/cue.ts";
import { alignCuesTo, alignTextToWords, joinPieces } from "./alignment.ts";

/** Recognised words of one second each, from 1 s on. */
const heard = (line: string): WordTiming[] =>
  line.split(" ").map((word, i) => ({ word, start: i + 1, end: i + 2 }));

// In the row about lengths, "1984" needs four characters and "nineteen" gives eight, so it takes
// that word alone. "we" then takes "eightyfour", from 3 to 4, and its end moves to 5 because the
// last written word also covers whatever is left.
test.each<[string, string, string, [word: string, start: number, end: number][]]>([
  [
    "keeps case and punctuation as written",
    "“Hello,” said Ann!",
    "hello said ann",
    [
      ["“Hello,”", 1, 2],
      ["said", 2, 3],
      ["Ann!", 3, 4],
    ],
  ],
  [
    "a lone dash joins the word before it, or is dropped",
    "– yes — no",
    "yes no",
    [
      ["yes—", 1, 2],
      ["no", 2, 3],
    ],
  ],
  [
    "a written word takes several spoken ones",
    "well-known fact",
    "well known fact",
    [
      ["well-known", 1, 3],
      ["fact", 3, 4],
    ],
  ],
  [
    "only lengths count",
    "in 1984 we",
    "in nineteen eightyfour we",
    [
      ["in", 1, 2],
      ["1984", 2, 3],
      ["we", 3, 5],
    ],
  ],
  [
    "words that weren't heard take no time",
    "one two three",
    "one",
    [
      ["one", 1, 2],
      ["two", 2, 2],
      ["three", 2, 2],
    ],
  ],
])("text over words: %s", (_, text, recognised, expected) => {
  const words = expected.map(([word, start, end]) => ({ word, start, end }));
  const segment = { start: words[0]?.start, end: words.at(-1)?.end, words };
  expect(alignTextToWords(text, heard(recognised))).toEqual({ segments: [segment] });
});

test("text over nothing: no words heard, no word written", () => {
  const words = [{ word: "one", start: 0, end: 0 }];
  expect(alignTextToWords(" one ", [])).toEqual({ segments: [{ start: 0, end: 0, words }] });
  // Marks alone have no length to match, so even a heard word yields no segment.
  expect(alignTextToWords("… — !", heard("one"))).toEqual({ segments: [] });
});

/**
 * A cue is placed by its middle, which is `moment` here.
 */
const at = (moment: number, text: string): Cue => ({ start: moment - 0.5, end: moment + 0.5, text });

// On a tie the target listed first wins: 4 is 1 s from both [2, 3] and [5, 6], and 15.5 is 4.5 s
// from both [20, 21] and [10, 11].
test.each<[string, [start: number, end: number][], Cue[], string[]]>([
  [
    "inside, on a shared edge, in a gap, halfway, before and after all",
    [
      [1, 2],
      [2, 3],
      [5, 6],
      [7, 8],
    ],
    [at(2, "edge"), at(2.5, "in"), at(4.5, "near"), at(4, "half"), at(0, "before"), at(9, "after")],
    ["edge before", "in half", "near", "after"],
  ],
  [
    "of overlapping targets the first, in any order",
    [
      [4, 9],
      [0, 6],
      [1, 2],
      [20, 21],
      [10, 11],
    ],
    [at(5, "both"), at(1.5, "long"), at(12, "gap"), at(15.5, "middle")],
    ["both", "long", "", "middle", "gap"],
  ],
])("second track: %s", (_, spans, others, expected) => {
  // The targets' own text and index must not show up in the result.
  const targets = spans.map(([start, end], index) => ({ index, start, end, text: "first" }));
  expect(alignCuesTo(targets, others)).toEqual(
    spans.map(([start, end], i) => ({ start, end, text: expected[i] })),
  );
  expect(alignCuesTo([], others)).toEqual([]);
});

test.each<[string[], string]>([
  [["你好", " 世界 ", "", "。", "再 见"], "你好世界。再见"],
  [["Hello", "there", ", Ann"], "Hello there, Ann"],
  [["他说", "OK", "吧"], "他说 OK 吧"],
])("joins %j", (pieces, expected) => {
  expect(joinPieces(pieces)).toBe(expected);
});
