/*
 * Checks applyCuePlayback in two ways: whole runs against a simulated player that logs jumps and
 * pauses, and single steps whose answered time is compared. Cases use the same three cues unless
 * they bring their own, and each starts from a fresh loop state, so none depends on another.
 */
import { expect, test } from "vitest";
import { applyCuePlayback, freshCueLoopState } from "./cueEngine.ts";

/**
 * The last cue lasts 0.05 s, less than the 0.06 s a pause leaves before an end, so it rests at its
 * start plus 0.01, 3.51, and not at 3.49.
 */
const CUES = [
  { index: 0, start: 1, end: 2, text: "one" },
  { index: 1, start: 2.5, end: 3.5, text: "two" },
  { index: 2, start: 3.5, end: 3.55, text: "!" },
];

/** Plays as a media element would, in steps of 40 ms, and answers where playback jumped and paused. */
function play({ cues = CUES, repeats = 1, pauseAtEnd = false, until = 4, resume = true }) {
  const happened: string[] = [];
  let time = 0.5;
  const media = {
    paused: false,
    get currentTime() {
      return time;
    },
    set currentTime(target: number) {
      time = target;
      // The engine pauses before it moves to a resting place, so the paused flag tells a rest from
      // a repeat.
      happened.push(`${media.paused ? "rests at" : "back to"} ${target.toFixed(2)}`);
    },
    pause() {
      media.paused = true;
    },
  };
  const state = freshCueLoopState();
  let previous = time;
  // The step limit ends a run in which a cue would repeat forever.
  for (let steps = 0; time < until && steps < 1000; steps++) {
    if (media.paused && !resume) break;
    // Playing on after a pause crosses the same end again, so a second pause there would show in
    // the log.
    media.paused = false;
    time += 0.04;
    previous = applyCuePlayback(media, cues, previous, time, repeats, pauseAtEnd, state);
  }
  return happened;
}

test.each([
  { name: "once and without pauses, nothing happens", happened: [] },
  { name: "what isn't a count above 1 means once", repeats: Number.NaN, happened: [] },
  {
    name: "a cue plays as often as wanted",
    repeats: 3,
    until: 2.4,
    happened: ["back to 1.01", "back to 1.01"],
  },
  { name: "counts are rounded down", repeats: 2.7, until: 2.4, happened: ["back to 1.01"] },
  {
    name: "each cue rests just before its end, once, also a very short one",
    pauseAtEnd: true,
    happened: ["rests at 1.94", "rests at 3.44", "rests at 3.51"],
  },
  {
    name: "the pause comes after the last repeat",
    repeats: 2,
    pauseAtEnd: true,
    until: 2.4,
    happened: ["back to 1.01", "rests at 1.94"],
  },
  {
    name: "cues that overlap are repeated one after the other, too",
    cues: [
      { index: 0, start: 1, end: 2.2, text: "one" },
      { index: 1, start: 2, end: 3, text: "two" },
    ],
    repeats: 2,
    happened: ["back to 1.01", "back to 2.01"],
  },
])("$name", ({ happened, ...settings }) => {
  expect(play(settings)).toEqual(happened);
});

// With two repeats and no pauses, an end that counts answers its cue's start plus 0.01. The jump
// ahead, from 1.5 to 2.7, is just long enough to be one.
test.each([
  { name: "an end reached exactly counts", previous: 1.9, now: 2, result: 1.01 },
  { name: "an end left exactly doesn't", previous: 2, now: 2.1, result: 2.1 },
  { name: "a jump ahead passes cue ends by", previous: 1.5, now: 2.7, result: 2.7 },
  {
    name: "after a jump back of someone else's, what was played doesn't count",
    previous: 3,
    now: 1.5,
    result: 3,
  },
  { name: "of two ends in one step the first cue's counts", previous: 3.4, now: 3.6, result: 2.51 },
  { name: "nothing happens while paused", previous: 1.9, now: 2.1, paused: true, result: 2.1 },
])("$name", ({ previous, now, paused = false, result }) => {
  const media = { paused, currentTime: now, pause() {} };
  expect(applyCuePlayback(media, CUES, previous, now, 2, false, freshCueLoopState())).toBe(result);
});
