/*
 * Checks how cues and timed words are merged into sentences and where long sentences are cut
 * again. The helpers build lists with simple times, so that the expected cuts can be worked out by
 * hand from three things: the distance from the middle, clause marks and pauses. Both ways in are
 * covered, from existing cues and from a transcript's words, which weigh those three differently.
 */
import { expect, test } from "vitest";
import type { Cue } from "../../common/cue.ts";
import type { SegUnit } from "../../common/subtitles/segmentation.ts";
import { buildSentenceCuesFromWords, resegmentCues } from "./sentenceCues.ts";

const texts = (cues: Cue[] | null) => cues?.map(({ text }) => text);

/** Cues that follow each other without a pause and last `duration` together. */
function cues(lines: string[], duration = lines.length): Cue[] {
  // Equal shares of the duration, so a test can set length in time and length in text
  // independently.
  const each = duration / lines.length;
  return lines.map((text, i) => ({ start: i * each, end: (i + 1) * each, text }));
}

test("merges the cues of each sentence", () => {
  // One second each. The last two have no closing mark; the end of the list ends their sentence.
  const list = cues([" You know,", "is it true?", "Yes.", "And", "so on"]);
  expect(resegmentCues(list, "sentence")).toEqual([
    { start: 0, end: 2, text: "You know, is it true?" },
    { start: 2, end: 3, text: "Yes." },
    { start: 3, end: 5, text: "And so on" },
  ]);
  // Any mode but "sentence" hands back the very same array, not a copy.
  expect(resegmentCues(list, "clause")).toBe(list);
  expect(resegmentCues([], "sentence")).toEqual([]);
});

const chars = (count: number) => "x".repeat(count);
const words = (count: number) => Array(count).fill("word").join(" ");

// Limits may be exceeded by a tenth: 120 characters allow 132, 20 words allow 22, and 14 seconds
// allow 15.4. The blank that joins two cues counts too: 60 + 1 + 71 = 132. With -1 the limit is 12
// words if the median sentence has more than 16, and then 13.2 may be reached: 17 words become 10
// and 7. For sentences of 1 and 18 words the upper one is the median, and the 18 become 9 and 9.
test.each<[string, Cue[], number | undefined, SegUnit | undefined, number]>([
  ["132 characters stay whole", cues([chars(60), chars(71)], 10), undefined, undefined, 1],
  ["133 are split", cues([chars(60), chars(72)], 10), undefined, undefined, 2],
  ["so are 16 seconds", cues(["ten", "words"], 16), undefined, undefined, 2],
  ["15.4 seconds are not", cues(["ten", "words"], 15.4), undefined, undefined, 1],
  ["22 words under a limit of 20", cues([words(11), words(11)], 10), 20, "word", 1],
  ["23 words", cues([words(11), words(12)], 10), 20, "word", 2],
  ["no limit but the duration", cues([words(500), words(500)], 10), 9999, "word", 1],
  ["no limit at all", cues([words(500), words(500)], 500), 0, "word", 1],
  ["a single cue stays whole", cues([words(500)], 500), 20, "word", 1],
  ["median of 17 words: blocks of 12", cues([words(7), words(3), `${words(7)}.`], 10), -1, "char", 2],
  ["median of 16 words: whole sentences", cues([words(8), `${words(8)}.`], 10), -1, "char", 1],
  [
    "two sentences: the longer one is the median",
    cues(["Yes.", words(9), `${words(9)}.`], 10),
    -1,
    "char",
    3,
  ],
])("length: %s", (_, list, limit, unit, count) => {
  expect(resegmentCues(list, "sentence", limit, unit)).toHaveLength(count);
});

/** One cue a second for each text; a number before it is the pause (an overlap below 0) that comes first. */
function timed(...pieces: (string | number)[]): Cue[] {
  const list: Cue[] = [];
  let now = 0;
  for (const piece of pieces) {
    if (typeof piece === "number") {
      // A negative number moves the clock back, so the next cue starts before the previous one
      // ends.
      now += piece;
      continue;
    }
    list.push({ start: now, end: now + 1, text: piece });
    now += 1;
  }
  return list;
}

// The lowest cost wins: one for each step from the middle, less 1.5 for a clause mark and less the
// pause, which counts for 1 at most. In the second row the comma costs 1 - 1.5 = -0.5 and the
// pause 0 - 1 = -1, so the pause wins. An overlap is a negative pause and adds to the cost.
test.each<[string, Cue[], string[]]>([
  ["at the earlier of two middles", timed("a", "b", "c", "d"), ["a b", "c d"]],
  [
    "at a pause in the middle rather than a comma beside it",
    timed("a", "b,", "c", 2, "d", "e"),
    ["a b, c", "d e"],
  ],
  ["at a comma beside the middle", timed("a", "b,", "c", "d", "e"), ["a b,", "c d e"]],
  [
    "in the middle rather than at a long pause two steps off",
    timed("a", "b", "c", 5, "d", "e", "f", "g", "h", "i"),
    ["a b c d e", "f g h i"],
  ],
  ["away from an overlap", timed("a", "b", -0.9, "c", "d"), ["a b c", "d"]],
])("cues are split %s", (_, list, expected) => {
  // Long enough to be split once: the parts are below the limit.
  const limit = Math.max(...expected.map((text) => text.length)) / 1.1 + 0.01;
  // In the first row the longer part has 3 characters: the limit is about 2.74, with the slack
  // 3.01, which passes "a b" but not the 7 characters of the whole.
  expect(texts(resegmentCues(list, "sentence", limit))).toEqual(expected);
});

/** Ten words of 0.5 s with a comma after the fourth and a pause after the seventh. */
const tenWords = (pause: number) =>
  [..."abcdefghij"].map((letter, i) => {
    const start = i * 0.5 + (i > 6 ? pause : 0);
    return { word: letter === "d" ? "d," : letter, start, end: start + 0.5 };
  });

// A step costs 0.5 here, a comma takes off 5 and a pause 10 a second. The middle is 4.5, so both
// places are 1.5 steps off and cost 0.75. The comma comes to -4.25; the pause comes to -3.25 with
// 0.4 s and to -5.25 with 0.6 s.
test.each<[number, string[]]>([
  [0.4, ["a b c d,", "e f g h i j"]],
  [0.6, ["a b c d, e f g", "h i j"]],
])("words: a comma weighs as much as a pause of half a second (%s s)", (pause, expected) => {
  const transcript = { segments: [{ words: tenWords(pause) }] };
  expect(texts(buildSentenceCuesFromWords(transcript, 7, "word"))).toEqual(expected);
});

test("sentences run on over segments, also those without words; no words at all give no list", () => {
  // Missing times are filled in from what is known, and the segment without words gives its text
  // and its own times instead.
  const segments = [
    { start: 1, words: [{ word: "Good" }] },
    { start: 2, words: [{ word: "day." }, { word: "Sir", end: 3 }] },
    { start: 4, end: 5, text: " and madam! ", words: [] },
  ];
  expect(buildSentenceCuesFromWords({ segments }, 120, "char")).toEqual([
    { start: 1, end: 2.3, text: "Good day." },
    { start: 2.3, end: 5, text: "Sir and madam!" },
  ]);
  // A blank word counts as none.
  expect(buildSentenceCuesFromWords({ segments: [{ words: [{ word: " " }] }] }, 120, "char")).toBeNull();
});

test("endless text whose pauses grow, so that the best split takes off a single word", () => {
  let now = 0;
  // Each pause is 0.1 s longer than the one before, which lowers the cost by 1 a word, while a
  // step from the middle adds 0.5. The latest place within reach is thus the best, and without a
  // bound on that reach each split would take one word off the end.
  const endless = Array.from({ length: 60_000 }, (_, i) => {
    now += i * 0.1;
    return { word: "word", start: now, end: now };
  });
  const list = buildSentenceCuesFromWords({ segments: [{ words: endless }] }, 22, "word") ?? [];
  // No word may be lost or doubled by all the splitting.
  expect(list.reduce((count, { text }) => count + text.split(" ").length, 0)).toBe(60_000);
});
