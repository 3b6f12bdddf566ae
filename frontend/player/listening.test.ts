/*
 * Checks how two successive reports are told apart as passed, replayed or neither, and from what
 * share an item counts as practised.
 */
import { expect, test } from "vitest";
import { isPractised, whatHappened } from "./listening.ts";

// Steps lie close to the limits: 1.1 seconds into a later cue still passes, 1.25 is a jump, and
// going back exactly 0.5 isn't a replay yet.
test.each([
  ["plays on into the next cue", [3, 10], [4, 10.25], "passed"],
  ["plays on over a short cue", [3, 10], [5, 11.1], "passed"],
  ["jumps on", [3, 10], [4, 11.25], null],
  ["jumps back to an earlier cue", [3, 10], [2, 9.9], null],
  ["hears the first report", [-1, 0], [0, 0.2], null],
  ["stays in a cue", [3, 10], [3, 10.25], null],
  ["hears a cue again", [3, 10.75], [3, 10.2], "replayed"],
  ["goes back a hair", [3, 10.5], [3, 10], null],
] as const)("a learner who %s", (_, [cue, time], [nextCue, nextTime], expected) => {
  expect(whatHappened({ cue, time }, { cue: nextCue, time: nextTime })).toBe(expected);
});

test("most of an item counts as practice, and nothing does before its length is known", () => {
  expect([isPractised(79, 100), isPractised(80, 100), isPractised(3, 0), isPractised(3, Number.NaN)]).toEqual(
    [false, true, false, false],
  );
});
