import type { Cue } from "../../common/cue.ts";
import { findActiveCue } from "../subtitles/cueAtTime.ts";

/** The cue that a player shows: the active one, and before the first cue starts already that one. */
export function displayedCue(cues: Cue[], time: number): Cue | null {
  const [first] = cues;
  return findActiveCue(cues, time) ?? (first && time < first.start ? first : null);
}

/** The position of the cue at a time; between cues the one before; -1 before the first. */
export function cuePosition(cues: Cue[], time: number): number {
  const active = cues.findIndex((cue) => cue.start <= time && time < cue.end);
  if (active >= 0) return active;
  const later = cues.findIndex((cue) => cue.start > time + 0.001);
  return later < 0 ? cues.length - 1 : later - 1;
}
