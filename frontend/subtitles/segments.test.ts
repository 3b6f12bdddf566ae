/*
 * Checks how a list is divided into segments, at pauses or at the learner's own marks, and how
 * those marks are kept per item in a stubbed local storage.
 */
import { expect, test, vi } from "vitest";
import { stubLocalStorage } from "../../tests/localStorage.ts";
import { ensureItem, toggleSegBreak } from "./segmentBreaks.ts";
import { computeSegments } from "./segments.ts";

/** Cues of one second each, 0.2 s apart unless a gap is given for a position. */
function cuesWith(count: number, gaps: Record<number, number> = {}) {
  let end = 0;
  return Array.from({ length: count }, (_, i) => {
    const start = end + (gaps[i] ?? 0.2);
    end = start + 1;
    return { start, end, text: "x" };
  });
}

// With gaps of 0.2 s a pause counts from 0.8 s, the fixed minimum. Where every gap is 2 s the
// threshold rises to 1.8 × 2 = 3.6 s, so only the limit of 14 cues divides the list. The pause at
// 2 comes too early, as a segment needs 3 cues before a pause may end it.
test.each<[string, number, Record<number, number>, sizes: number[]]>([
  ["a short list", 15, { 7: 5 }, [15]],
  ["no pause", 16, {}, [14, 2]],
  ["a pause too early and one that counts", 20, { 2: 1, 10: 1 }, [10, 10]],
  [
    "pauses that are usual here",
    16,
    Object.fromEntries(Array.from({ length: 16 }, (_, i) => [i, 2])),
    [14, 2],
  ],
  ["overlapping cues", 16, { 5: -0.9, 8: 3 }, [8, 8]],
  ["nothing", 0, {}, []],
])("segments at pauses: %s", (_, count, gaps, sizes) => {
  const segments = computeSegments(cuesWith(count, gaps));
  expect(segments.count).toBe(sizes.length);
  expect(segments.segOfCue).toEqual(sizes.flatMap((size, segment) => Array(size).fill(segment)));
});

test("segments where the learner wants them", () => {
  // The mark at 50 has no cue and adds nothing to the count.
  expect(computeSegments(cuesWith(10), "custom", new Set([3, 7, 50]))).toEqual({
    segOfCue: [0, 0, 0, 1, 1, 1, 1, 2, 2, 2],
    count: 3,
  });
  expect(computeSegments([], "custom", new Set([1])).count).toBe(0);
});

const stored = stubLocalStorage();

// Text that isn't valid JSON is read as no breaks. Cue 0 is turned away before anything is set, so
// the subscriber hears of one change only.
test("each item keeps its own breaks, and nothing once they are gone", () => {
  stored.set("listen.segbreaks.damaged", "{3");
  const told = vi.fn();
  ensureItem("a").subscribe(told);
  toggleSegBreak("a", 0);
  toggleSegBreak("a", 4);
  expect(told).toHaveBeenCalledOnce();
  toggleSegBreak("damaged", 2);
  expect([...stored]).toEqual([
    ["listen.segbreaks.damaged", "[2]"],
    ["listen.segbreaks.a", "[4]"],
  ]);
  // The toggle on "damaged" took the place of the one item held, so a new preference is made for
  // "a" here.
  expect([...ensureItem("a").get()]).toEqual([4]);
  toggleSegBreak("a", 4);
  expect([...stored.keys()]).toEqual(["listen.segbreaks.damaged"]);
});
