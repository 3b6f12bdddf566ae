/*
 * Checks how cues are grouped into sentences by their end marks, and how a text is cut into words
 * and gaps whose raw pieces join up to the whole text again.
 */
import { expect, test } from "vitest";
import { sentenceAround, sentenceRange, tokenize } from "./cueText.ts";

const cuesOf = (...texts: string[]) => texts.map((text, i) => ({ start: i, end: i + 1, text }));

test("a sentence spans the cues up to its end mark", () => {
  const cues = cuesOf("I think", " that's right. ", "Yes");
  expect([0, 1, 2].map((i) => sentenceRange(cues, i))).toEqual([
    { start: 0, end: 1 },
    { start: 0, end: 1 },
    { start: 2, end: 2 },
  ]);
  expect(sentenceAround(cues, 0)).toBe("I think that's right.");
  expect([sentenceRange(cues, -1), sentenceRange(cues, 3), sentenceAround([], 0)]).toEqual([null, null, ""]);
});

// One closing quote or bracket may follow the mark, so the two in `"no!")` prevent a match. In
// "3.5" the point isn't at the end.
test.each([
  ["好。", true],
  ["Well…", true],
  ["Really?” ", true],
  ['He said "no!")', false],
  ["3.5", false],
])("%j ends a sentence: %s", (text, ends) => {
  // An end of 0 means that the first cue closes the sentence; 1 means that it runs on into "next".
  expect(sentenceRange(cuesOf(text, "next"), 0)?.end).toBe(ends ? 0 : 1);
});

// Only A to Z count as letters, so "é" falls into a gap. A word must begin with a letter, which
// leaves the apostrophe of "’90s" outside, while later apostrophes and hyphens belong to the word.
test.each<[string, string[], words: string[]]>([
  ["Don’t stop—it's 9:30", ["Don’t", " ", "stop", "—", "it's", " 9:30"], ["don't", "stop", "it's"]],
  ["runnin’ self- café", ["runnin’", " ", "self-", " ", "caf", "é"], ["runnin'", "self-", "caf"]],
  ["’90s", ["’90", "s"], ["s"]],
  ["你好。", ["你好。"], []],
  ["", [], []],
])("%j is cut into words and gaps", (text, raws, words) => {
  const tokens = tokenize(text);
  expect(tokens.map((token) => token.raw)).toEqual(raws);
  expect(tokens.filter((token) => token.isWord).map((token) => token.word)).toEqual(words);
  expect(tokens.every((token) => token.isWord || token.word === "")).toBe(true);
});
