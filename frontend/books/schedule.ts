import type { PracticeStats, SrsState } from "../../common/review.ts";

export const DAY = 86_400_000;
export const MAX_BOX = 5;

/** Days until the next review after a right answer that lands in the box. */
const BOX_DAYS = [0, 1, 2, 4, 8, 16];
const WRONG_AGAIN_MS = 600_000;

export function grade(state: SrsState | undefined, correct: boolean, now: number): SrsState {
  const reps = (state?.reps ?? 0) + 1;
  if (!correct) return { box: 0, due: now + WRONG_AGAIN_MS, reps };
  const box = Math.min((state?.box ?? 0) + 1, MAX_BOX);
  return { box, due: now + (BOX_DAYS[box] ?? 1) * DAY, reps };
}

/** What was never reviewed is due. */
export function isDue(state: SrsState | undefined, now: number): boolean {
  return !state || state.due <= now;
}

/** The earliest due time still to come, or null. */
export function nextDueAt(entries: { srs?: SrsState }[], now: number): number | null {
  let next: number | null = null;
  for (const { srs } of entries) {
    if (srs && srs.due > now && (next === null || srs.due < next)) next = srs.due;
  }
  return next;
}

/** Counts each kind once a calendar day; the day's first practice also counts as a passed review. */
export function recordPractice(
  practice: PracticeStats | undefined,
  kind: "listen" | "speak",
  now: number,
): PracticeStats {
  const next: PracticeStats = practice ? { ...practice } : { listenCount: 0, speakCount: 0, lastAt: 0 };
  if (kind === "listen" && !isSameDay(next.lastListenAt, now)) {
    next.listenCount += 1;
    next.lastListenAt = now;
  }
  if (kind === "speak" && !isSameDay(next.lastSpeakAt, now)) {
    next.speakCount += 1;
    next.lastSpeakAt = now;
  }
  if (!isSameDay(next.lastAt, now)) next.srs = grade(next.srs, true, now);
  next.lastAt = now;
  return next;
}

export function startOfDay(time: number): number {
  return new Date(time).setHours(0, 0, 0, 0);
}

export function endOfDay(time: number, addDays = 0): number {
  return new Date(time).setHours(23, 59, 59, 999) + addDays * DAY;
}

export function isSameDay(a: number | undefined, b: number): boolean {
  return Boolean(a) && startOfDay(a as number) === startOfDay(b);
}
