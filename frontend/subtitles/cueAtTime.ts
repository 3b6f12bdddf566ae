import type { Cue } from "../../common/cue.ts";

/** The cue on screen at a time. Where cues overlap, the one that comes first in the list. */
export function findActiveCue(cues: Cue[], time: number): Cue | null {
  return cues.find((cue) => contains(cue, time)) ?? null;
}

/** The position of the cue at a time; between cues the one before, and 0 before the first. */
export function cueIndexAtTime(cues: Cue[], time: number): number {
  const active = cues.findIndex((cue) => contains(cue, time));
  if (active >= 0) return active;
  // Players stop a hair before the start that they were sent to.
  return Math.max(
    0,
    cues.findLastIndex((cue) => cue.start <= time + 0.001),
  );
}

function contains(cue: Cue, time: number): boolean {
  return cue.start <= time && time < cue.end;
}
