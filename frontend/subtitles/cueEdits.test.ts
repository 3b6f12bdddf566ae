/*
 * Runs the cue-list edits and the time lookups on small hand-written lists. Nearly all edits start
 * from the shared `cues`, so each must build a new list, or a later test would see its changes. A
 * refused edit is told by identity: the very list that went in comes back.
 */
import { expect, test } from "vitest";
import { cueIndexAtTime, findActiveCue } from "./cueAtTime.ts";
import { deleteAt, mergeWithNext, setTimes, snapToSpace, splitAt } from "./cueEdits.ts";

/**
 * The stray white space shows that merging collapses it. The last cue lasts 0.08 s, less than the
 * two halves of 0.05 s that a split wants.
 */
const cues = [
  { index: 0, start: 1, end: 3, text: "Hello  " },
  { index: 1, start: 3, end: 4, text: "\nworld" },
  { index: 2, start: 6, end: 6.08, text: "at last" },
];

test("merging joins texts and times and numbers the rest anew", () => {
  expect(mergeWithNext(cues, 0)).toEqual([
    { index: 0, start: 1, end: 4, text: "Hello world" },
    { index: 1, start: 6, end: 6.08, text: "at last" },
  ]);
});

test.each([
  ["a time before the cue", 0.5, 1.05],
  ["a time inside", 2, 2],
  ["a time after it", 5, 2.95],
])("splitting at %s", (_, time, expected) => {
  const split = splitAt([{ start: 1, end: 3, text: "one two" }], 0, 3, time);
  expect(split).toEqual([
    { index: 0, start: 1, end: expected, text: "one" },
    { index: 1, start: expected, end: 3, text: "two" },
  ]);
});

// The lower bound gives 6 + 0.05 = 6.05, then the upper bound 6.08 - 0.05 = 6.03 is applied last
// and wins. So the second half keeps its 0.05 s and the first gets only 0.03 s.
test("a cue too short for two halves is split before its end", () => {
  expect(splitAt(cues, 2, 2, 6)[2]?.end).toBeCloseTo(6.03);
});

test("edits that make no sense answer the given list", () => {
  const refused = [
    mergeWithNext(cues, 2),
    mergeWithNext(cues, -1),
    splitAt(cues, 3, 1, 1),
    splitAt(cues, 2, 0, 6),
    splitAt(cues, 2, 7, 6),
    deleteAt(cues, -1),
    deleteAt(cues, 3),
  ];
  // `toBe` and not `toEqual`, because `inBoth` in editedTracks.ts compares references to learn
  // that an edit was refused.
  for (const list of refused) expect(list).toBe(cues);
});

test("deleting numbers the rest anew and leaves the given list alone", () => {
  expect(deleteAt(cues, 0).map((cue) => [cue.index, cue.text])).toEqual([
    [0, "\nworld"],
    [1, "at last"],
  ]);
  expect(cues).toHaveLength(3);
});

test("times are kept in whole milliseconds", () => {
  expect(setTimes(cues, 0, 0.1 + 0.2, 1.23456)[0]).toMatchObject({ start: 0.3, end: 1.235 });
});

// In the first row the spaces are at 2 and 5, so position 4 goes to 5. With spaces at 2 and 4,
// position 3 is a tie and goes left. Without a space, or at either end of the text, the position
// comes back unchanged.
test.each([
  ["ab cd ef", 4, 5],
  ["ab  cde", 4, 3],
  ["ab c de", 3, 2],
  ["abcd", 2, 2],
  ["ab cd", 0, 0],
  ["ab cd", 5, 5],
])("the space nearest in %j to %i is at %i", (text, position, expected) => {
  expect(snapToSpace(text, position)).toBe(expected);
});

test("the cue at a time: the end belongs to the next one, a gap to the one before", () => {
  const list = [
    { start: 1, end: 2, text: "a" },
    { start: 3, end: 4, text: "b" },
    { start: 3.5, end: 5, text: "c" },
  ];
  const times = [0.5, 1, 2, 2.5, 2.9995, 3.7, 4, 9];
  expect(times.map((time) => findActiveCue(list, time)?.text ?? "")).toEqual([
    "",
    "a",
    "",
    "",
    "",
    "b",
    "c",
    "",
  ]);
  // 2.9995 lies in the gap, yet gives 1: with the 0.001 s of tolerance it reaches the start at 3.
  // `findActiveCue` has no such tolerance and finds nothing there. At 3.7 both "b" and "c" run,
  // and the earlier in the list wins.
  expect(times.map((time) => cueIndexAtTime(list, time))).toEqual([0, 0, 0, 0, 1, 1, 2, 2]);
  expect(cueIndexAtTime([], 1)).toBe(0);
});
