import type { Cue } from "../../common/cue.ts";

/** How often a cue has been played: the one whose end was crossed last, or that the player went to since. */
export interface CueLoopState {
  /** That cue's `index`; -1 for none. */
  index: number;
  /** Passes through to its end, the first included. */
  played: number;
  /** The cue has been played as often as wanted: its end is let through from now on. */
  settled: boolean;
}

export function freshCueLoopState(): CueLoopState {
  return { index: -1, played: 0, settled: false };
}

/**
 * Call it whenever the player itself moves the playback position.
 *
 * @param index the cue that it goes to play, if it is for one
 */
export function resetCueLoopState(state: CueLoopState, index = -1): void {
  Object.assign(state, freshCueLoopState(), { index });
}

/** Whether elements tell about every video frame they present. */
export const HAS_RVFC =
  typeof HTMLVideoElement !== "undefined" && "requestVideoFrameCallback" in HTMLVideoElement.prototype;

/** Players start a cue a hair after its start, so that it is the active one. */
export const CUE_LEAD_IN = 0.01;
/** A pause at a cue's end leaves this much of it, so that the cue stays on screen. */
const PAUSE_BEFORE_END = 0.06;
/** Moving on by this much is a jump: no cue end within it counts. */
const JUMP = 1.2;

/**
 * One step of cue-by-cue playback: when a cue's end was crossed since the last step, plays the cue again or
 * pauses inside it.
 *
 * @param previous what the last step answered; after a jump of the player's own, the time jumped to
 * @param repeats how often each cue plays; anything that isn't a number above 1 means once
 * @returns the `previous` of the next step
 */
export function applyCuePlayback(
  media: Pick<HTMLMediaElement, "paused" | "currentTime" | "pause">,
  cues: Cue[],
  previous: number,
  now: number,
  repeats: number,
  pauseAtEnd: boolean,
  state: CueLoopState,
): number {
  const times = Math.max(1, Math.floor(repeats) || 1);
  if (times === 1 && !pauseAtEnd) return now;
  if (media.paused || now - previous >= JUMP) return now;
  // After a jump back that wasn't the player's own, no end counts until playback is past where it was.
  if (now <= previous) return previous;
  // Within a cue that is to be played to its end, the ends of those that overlap it don't count.
  const series = state.settled ? undefined : cues[state.index];
  if (series && series.start <= now && now < series.end) return now;

  const position = cues.findIndex((cue) => cue.end > previous && cue.end <= now);
  const crossed = cues[position];
  if (!crossed) return now;

  const index = crossed.index ?? position;
  if (state.index !== index) Object.assign(state, { index, played: 1, settled: false });
  else if (!state.settled) state.played++;
  else return now;

  const start = crossed.start + CUE_LEAD_IN;
  if (state.played < times) {
    media.currentTime = start;
    return start;
  }
  state.settled = true;
  if (!pauseAtEnd) return now;
  media.pause();
  const rest = Math.min(now, Math.max(start, crossed.end - PAUSE_BEFORE_END));
  if (rest < now) media.currentTime = rest;
  return rest;
}
