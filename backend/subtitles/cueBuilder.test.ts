/*
 * Checks the way from recognised words to cues: missing word times are filled in, words are joined
 * and cut into clauses or sentences, and the cue times are padded. Test lines are written as plain
 * text, which `spoken` turns into timed words and `said` wraps into a transcript with one segment
 * for each line. The raw cues keep exact word times, so padding is tested separately and once more
 * at the end of the whole path.
 */
import { expect, test } from "vitest";
import type { Cue, Transcript, TranscriptSegment, WordTiming } from "../../common/cue.ts";
import type { SegMode } from "../../common/subtitles/segmentation.ts";
import { buildClauseCues, type ClauseOptions, fixWords, joinWords } from "./clauseCues.ts";
import { buildCuesFromWhisperX, buildRawCuesFromWhisperX } from "./cueBuilder.ts";
import { padCueTimes } from "./padding.ts";

/** Words of 0.3 s, each following the one before; a number between them is a pause in seconds. */
function spoken(line: string, start = 0): WordTiming[] {
  const words: WordTiming[] = [];
  let now = start;
  for (const piece of line.split(" ")) {
    // A piece made of digits alone only moves the clock, so it can't serve as a word; "1234567a"
    // can, because of its letter.
    if (/^\d+(\.\d+)?$/.test(piece)) {
      now += Number(piece);
      continue;
    }
    words.push({ word: piece, start: now, end: now + 0.3 });
    now += 0.3;
  }
  return words;
}

const said = (...lines: string[]): Transcript => ({
  segments: lines.map((line, i) => ({ start: i * 100, end: i * 100 + 50, words: spoken(line, i * 100) })),
});
const texts = (cues: Cue[]) => cues.map(({ text }) => text);
const repeat = (word: string, times: number) => Array(times).fill(word).join(" ");

// In the row with the empty word, "a" ends at 2, where the blank one starts. The blank one's end,
// 3, becomes the start of "b", which has no times at all and so lasts the default 0.3 s.
test.each<[string, WordTiming[], number | undefined, [start: number, end: number, word: string][]]>([
  ["first start from the segment", [{ word: " a ", end: 5 }], 4.2, [[4.2, 5, "a"]]],
  ["first start without a segment's", [{ word: "a" }], undefined, [[0, 0.3, "a"]]],
  [
    "end from the next start, start from the end before",
    [{ word: "a", start: 2 }, { word: "b", start: 3.1, end: 4 }, { word: "c" }],
    0,
    [
      [2, 3.1, "a"],
      [3.1, 4, "b"],
      [4, 4.3, "c"],
    ],
  ],
  ["no negative length", [{ word: "a", start: 2, end: 1 }], 0, [[2, 2, "a"]]],
  [
    "an empty word lends its times before it goes",
    [{ word: "a", start: 1 }, { word: " ", start: 2, end: 3 }, { word: "b" }],
    0,
    [
      [1, 2, "a"],
      [3, 3.3, "b"],
    ],
  ],
  [
    "null and endless times count as missing",
    [
      { word: "a", start: null as unknown as number, end: Number.POSITIVE_INFINITY },
      { word: "b", start: 1, end: Number.NaN },
    ],
    0.5,
    [
      [0.5, 1, "a"],
      [1, 1.3, "b"],
    ],
  ],
])("word times: %s", (_, words, segmentStart, expected) => {
  expect(fixWords(words, segmentStart)).toEqual(expected.map(([start, end, word]) => ({ word, start, end })));
});

test("joins words without blanks before punctuation", () => {
  const words = ["Well", ",", "yes", "…", "好", "。", "“no", "”"].map((word) => ({ word }));
  expect(joinWords(words)).toBe("Well, yes… 好。 “no ”");
});

// Lengths include the blanks between words: four times "seven77" makes 31 characters, so " abc,"
// reaches 36 and " ab," only 35. Seven times "sixsix" makes exactly 48. In the row about duration
// a word starts every 0.7 s, so the tenth ends at 6.6 s and the eleventh at 7.3 s, the first past
// the limit; the pauses of 0.4 s are too short to end a cue themselves.
test.each<[string, string, string[], Partial<ClauseOptions>?]>([
  ["a sentence's end ends even a short cue", "No. Yes", ["No.", "Yes"]],
  ["closing marks may follow the end", `"Why?") he said`, [`"Why?")`, "he said"]],
  ["a comma in a short text does not, whatever the pause", "Well, 3 yes", ["Well, yes"]],
  ["a comma in a longer text does with a short pause", "Well then, 0.25 yes", ["Well then,", "yes"]],
  ["and doesn't without one", "Well then, 0.1 yes", ["Well then, yes"]],
  [
    "from 36 characters on a comma needs no pause",
    `${repeat("seven77", 4)} abc, d`,
    [`${repeat("seven77", 4)} abc,`, "d"],
  ],
  ["at 35 it does", `${repeat("seven77", 4)} ab, d`, [`${repeat("seven77", 4)} ab, d`]],
  ["a pause ends a text of 8 characters", "1234567a 0.6 b", ["1234567a", "b"]],
  ["and not one of 7", "123456a 0.6 b", ["123456a b"]],
  ["48 characters end a cue", repeat("sixsix", 8), [repeat("sixsix", 7), "sixsix"]],
  ["7 seconds end a cue", repeat("a 0.4", 12), [repeat("a", 11), "a"]],
  ["a caller's own options", "one, two, three", ["one, two,", "three"], { minChars: 1, maxChars: 9 }],
])("clauses: %s", (_, line, expected, options) => {
  expect(texts(buildClauseCues(said(line), options))).toEqual(expected);
});

test("cues never span two segments, and a segment without words shows its text", () => {
  const segments: TranscriptSegment[] = [
    { start: 0, end: 2, words: spoken("one two") },
    { start: 2, end: 4, text: " three four. " },
    { start: 4, text: "five", words: [{ word: " " }] },
    { end: 9, text: "no start" },
    { start: 9, end: 10 },
  ];
  // The first cue ends with its last word at 0.6, not with its segment at 2. "five" has only a
  // blank word, so the segment's text is used, and without an end it ends where it starts. Text
  // without a start is dropped, as it has no place in time.
  expect(buildClauseCues({ segments })).toEqual([
    { start: 0, end: 0.6, text: "one two" },
    { start: 2, end: 4, text: "three four." },
    { start: 4, end: 4, text: "five" },
  ]);
  expect(buildClauseCues({} as Transcript)).toEqual([]);
});

// Starts move 0.12 s earlier unless the beginning of the video or the cue before is in the way,
// and the last cue ends 0.2 s later.
test.each<[string, [start: number, end: number][], [start: number, end: number][]]>([
  [
    "neighbours meet",
    [
      [1, 2],
      [2.3, 3],
    ],
    [
      [0.88, 2.24],
      [2.24, 3.2],
    ],
  ],
  [
    "a cue that would become too short keeps its end",
    [
      [1, 1.1],
      [1.2, 2],
    ],
    [
      [0.88, 1.1],
      [1.1, 2.2],
    ],
  ],
  [
    "an overlap is cut",
    [
      [1, 3],
      [2.5, 4],
    ],
    [
      [0.88, 2.44],
      [2.44, 4.2],
    ],
  ],
  [
    "far apart, from the very beginning",
    [
      [0.05, 1],
      [5, 6],
    ],
    [
      [0, 1.5],
      [4.88, 6.2],
    ],
  ],
])("padding: %s", (_, given, expected) => {
  const cues = given.map(([start, end], index) => ({ index, start, end, text: "a" }));
  // The copy shows afterwards that padding left the given cues as they were.
  const before = structuredClone(cues);
  const padded = padCueTimes(cues);
  expect(padded.map(({ start, end }) => [round(start), round(end)])).toEqual(expected);
  expect(padded.map(({ index, text }) => ({ index, text }))).toEqual(
    cues.map(({ index, text }) => ({ index, text })),
  );
  expect(cues).toEqual(before);
});

/**
 * Hides the tiny errors of floating-point sums, such as 1 - 0.12, which exact comparison would
 * report.
 */
const round = (seconds: number) => Math.round(seconds * 1000) / 1000;

// In clause mode the text up to "it" has 36 characters, so the pause of 0.6 s ends the cue. In
// short mode "said" brings it to 33, past the hard limit of 30; "it" alone is then under the
// minimum of 6, so the same pause leaves it open. A mode that isn't known is treated like clause
// mode.
test.each<[SegMode | undefined, string[]]>([
  [undefined, ["so we went home and then she said it", "again."]],
  ["short", ["so we went home and then she said", "it again."]],
  ["sentence", ["so we went home and then she said it again."]],
  ["news" as SegMode, ["so we went home and then she said it", "again."]],
])("segmentation mode %s", (mode, expected) => {
  const transcript = said("so we went home and then she said it 0.6 again.");
  expect(texts(buildRawCuesFromWhisperX(transcript, mode))).toEqual(expected);
});

// The first cue ends 0.26 s after its word, although the next one is 2 s away; with the default
// padding a cue that far from the next gains 0.5 s.
test("pads less than usual, since word times are exact", () => {
  const cues = buildCuesFromWhisperX(said("One. 2 Two."));
  expect(cues.map(({ start, end }) => [round(start), round(end)])).toEqual([
    [0, 0.56],
    [2.18, 2.8],
  ]);
});

// The second segment has a sentence end in its middle, but no time is known for that point, so the
// merged cue runs on to "it?", where a segment and a sentence end together.
test("merges segments without words into sentences, but never splits one", () => {
  const segments = ["I think", "that's it. Or is", "it?", "Yes"].map((text, i) => ({
    start: i,
    end: i + 1,
    text,
  }));
  expect(buildRawCuesFromWhisperX({ segments }, "sentence")).toEqual([
    { start: 0, end: 3, text: "I think that's it. Or is it?" },
    { start: 3, end: 4, text: "Yes" },
  ]);
});
