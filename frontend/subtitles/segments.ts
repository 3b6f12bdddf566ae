import type { Cue } from "../../common/cue.ts";

/** Fewest cues of a segment that a pause may end, and most cues of any. */
const MIN_SEG = 3;
const MAX_SEG = 14;
/** Shorter lists are one segment. */
const MIN_CUES = 16;

export interface Segments {
  /** The segment of each cue, from 0. */
  segOfCue: number[];
  count: number;
}

/**
 * Divides a long list into stretches to practise: in the "custom" mode where the learner marked a start,
 * otherwise at the longer pauses.
 */
export function computeSegments(cues: Cue[], mode?: string, customStarts?: ReadonlySet<number>): Segments {
  const begins = mode === "custom" ? (i: number) => customStarts?.has(i) ?? false : startsAtPauses(cues);
  let segment = 0;
  const segOfCue = cues.map((_, i) => {
    if (i > 0 && begins(i)) segment++;
    return segment;
  });
  return { segOfCue, count: cues.length ? segment + 1 : 0 };
}

/** Tells for each cue after the first, asked in order, whether a segment begins with it. */
function startsAtPauses(cues: Cue[]): (i: number) => boolean {
  if (cues.length < MIN_CUES) return () => false;
  const gaps = cues.map((cue, i) => cue.start - (cues[i - 1]?.end ?? cue.start));
  const pauses = gaps.filter((gap) => gap > 0).sort((a, b) => a - b);
  const typical = pauses[Math.floor(pauses.length / 2)] ?? 0;
  const longPause = Math.max(0.8, 1.8 * typical);
  let length = 1;
  return (i) => {
    const begins = length >= MAX_SEG || (length >= MIN_SEG && (gaps[i] ?? 0) >= longPause);
    length = begins ? 1 : length + 1;
    return begins;
  };
}
