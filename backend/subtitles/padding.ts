import type { Cue } from "../../common/cue.ts";

/** Seconds a cue stays on screen after its words. */
export const PAD_END = 0.5;
/** The same for cues made straight from word timings, whose ends are exact. */
export const PAD_END_WORDLEVEL = 0.26;
const PAD_END_LAST = 0.2;
const PAD_START = 0.12;
/** Left free before the next cue's words. */
const CUE_GAP = 0.06;
const MIN_CUE_DUR = 0.3;

/** Lets each cue begin a little before its words and stay a little after them, as far as its neighbours allow. */
export function padCueTimes(cues: readonly Cue[], endPad = PAD_END): Cue[] {
  const padded = cues.map((cue, i) => {
    const next = cues[i + 1];
    const end = next ? Math.min(next.start - CUE_GAP, cue.end + endPad) : cue.end + PAD_END_LAST;
    return end >= cue.start + MIN_CUE_DUR ? { ...cue, end } : { ...cue };
  });
  let previousEnd = 0;
  for (const cue of padded) {
    cue.start = Math.min(cue.start, Math.max(previousEnd, cue.start - PAD_START));
    previousEnd = cue.end;
  }
  return padded;
}
