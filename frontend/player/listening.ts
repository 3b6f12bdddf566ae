/** Where a report found the learner: the cue, -1 for none, and the time in seconds. */
export interface Place {
  cue: number;
  time: number;
}

/** Reports come several times a second; what moves on by more than this has jumped. */
const LONGEST_STEP = 1.2;
const SHORTEST_REPLAY = 0.5;
const PRACTISED_SHARE = 0.8;

/**
 * What has happened since the last report: the last cue was played through ("passed"), the same cue is heard
 * again ("replayed"), or neither.
 */
export function whatHappened(last: Place, now: Place): "passed" | "replayed" | null {
  const step = now.time - last.time;
  if (now.cue === last.cue) return step < -SHORTEST_REPLAY ? "replayed" : null;
  const movedOn = last.cue >= 0 && now.cue > last.cue;
  return movedOn && step >= 0 && step < LONGEST_STEP ? "passed" : null;
}

/** Whether so much of an item was heard that it counts for the day. */
export function isPractised(time: number, duration: number): boolean {
  return duration > 0 && time / duration >= PRACTISED_SHARE;
}
