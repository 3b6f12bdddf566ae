/*
 * Checks the two halves of choosing a phrase by dragging: wordReached turns a pointer position
 * into a word's position, and phraseBetween turns two positions into text. The first half works on
 * hand-made boxes, so it needs no page layout.
 */
import { expect, test } from "vitest";
import { tokenize } from "../subtitles/cueText.ts";
import { phraseBetween, type WordBox, wordReached } from "./phrase.ts";

/** Words at the even positions; "Please take it" in the first row, "off now" in the second. */
const words: WordBox[] = [
  box(0, 0, 60, 0),
  box(2, 70, 110, 0),
  box(4, 120, 140, 0),
  box(6, 0, 30, 30),
  box(8, 40, 80, 30),
];

// The numbers are the starting word, x, y and the word reached. The word at 4 spans 120 to 140,
// and a fifth of that is 4 pixels, so 123 falls short and 125 counts. At y 23 the pointer is 3
// pixels below the first row, within the margin of 4.
test.each<[string, number, number, number, number]>([
  ["rests on its word", 2, 95, 10, 2],
  ["barely touches the next word", 2, 123, 10, 2],
  ["crosses into the next word", 2, 125, 10, 4],
  ["runs past the end of the row", 0, 400, 10, 4],
  ["goes back", 4, 40, 10, 0],
  ["barely touches the word before", 4, 105, 10, 4],
  ["turns round at its word", 2, 30, 10, 0],
  ["strays a little out of the row", 2, 130, 23, 4],
  ["goes on in the next row, left of its word", 2, 20, 40, 6],
  ["goes back to the row before, right of its word", 6, 125, 10, 4],
  ["leaves the rows", 2, 130, 90, 2],
])("a drag that %s", (_case, from, x, y, reached) => {
  expect(wordReached(words, from, x, y)).toBe(reached);
});

// Eight words are the most that fit. The last text has only three up to "persevered" but exceeds
// 60 characters.
test.each<[string, string, string, string | null]>([
  ["Please take  it off now.", "take", "off", "take it off"],
  ["Please take  it off now.", "off", "take", "take it off"],
  ["Please take it off.", "take", "take", null],
  ["one two three four five six seven eight nine", "one", "eight", "one two three four five six seven eight"],
  ["one two three four five six seven eight nine", "one", "nine", null],
  ["well-known—yes", "well-known", "yes", null],
  [
    "incomprehensibilities notwithstanding, counterrevolutionaries persevered",
    "incomprehensibilities",
    "persevered",
    null,
  ],
])("in %j, from %s to %s", (text, from, to, phrase) => {
  const position = (word: string) => tokenize(text).findIndex(({ raw }) => raw === word);
  expect(phraseBetween(text, position(from), position(to))).toBe(phrase);
});

function box(position: number, left: number, right: number, top: number): WordBox {
  return { position, left, right, top, bottom: top + 20 };
}
