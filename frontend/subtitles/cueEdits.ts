/**
 * Edits of a cue list. Each answers a new list; an edit that makes no sense answers the given list itself.
 */
import type { Cue } from "../../common/cue.ts";

/** The least that splitting leaves of a cue, in seconds. */
const SHORTEST = 0.05;

/** Numbers the cues by their place. */
export function reindex(cues: Cue[]): Cue[] {
  return cues.map((cue, index) => ({ ...cue, index }));
}

export function setText(cues: Cue[], i: number, text: string): Cue[] {
  return cues.map((cue, at) => (at === i ? { ...cue, text } : cue));
}

export function setTimes(cues: Cue[], i: number, start: number, end: number): Cue[] {
  return cues.map((cue, at) => (at === i ? { ...cue, start: wholeMs(start), end: wholeMs(end) } : cue));
}

export function mergeWithNext(cues: Cue[], i: number): Cue[] {
  const cue = cues[i];
  const next = cues[i + 1];
  if (!cue || !next) return cues;
  const text = `${cue.text} ${next.text}`.replace(/\s+/g, " ").trim();
  return reindex(cues.toSpliced(i, 2, { start: cue.start, end: next.end, text }));
}

/** Cuts a cue in two at a position of its text and at a time, which is held within the cue. */
export function splitAt(cues: Cue[], i: number, position: number, time: number): Cue[] {
  const cue = cues[i];
  const left = cue?.text.substring(0, position).trim();
  const right = cue?.text.substring(position).trim();
  if (!cue || !left || !right) return cues;
  const at = Math.min(Math.max(time, cue.start + SHORTEST), cue.end - SHORTEST);
  return reindex(
    cues.toSpliced(i, 1, { start: cue.start, end: at, text: left }, { start: at, end: cue.end, text: right }),
  );
}

export function deleteAt(cues: Cue[], i: number): Cue[] {
  return cues[i] ? reindex(cues.toSpliced(i, 1)) : cues;
}

/** The position of the space nearest to a position inside the text, the left one of two. */
export function snapToSpace(text: string, position: number): number {
  if (position <= 0 || position >= text.length) return position;
  const left = text.lastIndexOf(" ", position);
  const right = text.indexOf(" ", position);
  if (left < 0 && right < 0) return position;
  if (left < 0) return right;
  return right < 0 || position - left <= right - position ? left : right;
}

function wholeMs(seconds: number): number {
  return Math.round(seconds * 1000) / 1000;
}
