/*
 * Checks which translation is chosen for a line, by overlap first and by nearest start otherwise.
 */
import { expect, test } from "vitest";
import { pairTranslations } from "./pairTranslations.ts";

const cue = (start: number, end: number, text = "") => ({ start, end, text });

test("each line gets the translation that is heard with it", () => {
  const second = [cue(0, 2, "a"), cue(5, 7, "b"), cue(20, 21, "c"), cue(20, 22, "d")];
  // The third line shares 0.5 s with "a" and 0.4 s with "b". The fifth overlaps nothing, and "c"
  // comes before the equally near "d".
  const lines = [cue(4, 6), cue(6, 8), cue(1.5, 5.4), cue(9, 10), cue(13, 14), cue(20, 23)];
  expect(pairTranslations(lines, second)).toEqual(["b", "b", "a", "b", "c", "d"]);
  expect(pairTranslations(lines.slice(0, 2), [])).toEqual(["", ""]);
});
