/*
 * Pins down how lengths, times of day and file names are shown, mostly at the values where
 * rounding or splitting changes the result.
 */
import { expect, test } from "vitest";
import { basename, formatDurationLabel, formatTime, hhmm, stripExt } from "./format.ts";

test.each([
  [59.9, "00:59"],
  [3725, "62:05"],
  [6000, "100:00"],
  [-1, "00:00"],
  [Number.POSITIVE_INFINITY, "00:00"],
  [Number.NaN, "00:00"],
])("a player shows %d seconds as %s", (seconds, text) => expect(formatTime(seconds)).toBe(text));

// Rounding comes before splitting, so 59.5 becomes 60 and shows as 1:00, never as 0:60.
test.each([
  [5, "0:05"],
  [59.5, "1:00"],
  [3599.4, "59:59"],
  [3599.5, "1:00:00"],
  [3661, "1:01:01"],
])("a card shows %d seconds as %s", (seconds, text) => expect(formatDurationLabel(seconds)).toBe(text));

test("the time of day is local", () => {
  expect(hhmm(new Date(2026, 0, 2, 9, 5).getTime())).toBe("09:05");
});

test("names are taken from paths of any system", () => {
  expect(["C:\\films\\b.mp4", "/films/b.mp4", "/films/"].map(basename)).toEqual([
    "b.mp4",
    "b.mp4",
    "/films/",
  ]);
  // An extension needs at least one character after its dot, so "name." stays whole.
  expect(["a.b.mp4", "name", "name.", ".srt"].map(stripExt)).toEqual(["a.b", "name", "name.", ""]);
});
