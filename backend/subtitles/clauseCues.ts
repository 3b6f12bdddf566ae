import type { Cue, Transcript, TranscriptSegment, WordTiming } from "../../common/cue.ts";
import type { SegMode } from "../../common/subtitles/segmentation.ts";
import { CLAUSE_END, joinTexts, SENTENCE_END } from "./cueText.ts";

/** Lengths are UTF-16 characters of the cue's text, times are seconds. */
export interface ClauseOptions {
  /** From this length on, a clause mark ends the cue. */
  maxChars: number;
  /** From this length on, anything ends the cue. */
  hardChars: number;
  /** A cue that lasts this long ends. */
  maxDur: number;
  /** A pause this long ends the cue. */
  pauseGap: number;
  /** Clause marks and pauses leave shorter cues open. */
  minChars: number;
}

export const DEFAULTS: ClauseOptions = {
  maxChars: 36,
  hardChars: 48,
  maxDur: 7,
  pauseGap: 0.5,
  minChars: 8,
};

/** The pause that makes a clause mark end a cue before `maxChars`. */
const CLAUSE_PAUSE = 0.2;

/** How long a word lasts when neither its end nor the next word's start is known. */
const WORD_DUR = 0.3;

/** A word whose times are known or were filled in. */
export type TimedWord = Required<WordTiming>;

export function optsForMode(mode: SegMode): Partial<ClauseOptions> {
  return mode === "short" ? { maxChars: 22, hardChars: 30, pauseGap: 0.4, minChars: 6 } : {};
}

/** Cues that end where speech breaks: at sentence ends, clause marks and pauses, or when they grow too long. */
export function buildClauseCues(transcript: Transcript, options: Partial<ClauseOptions> = {}): Cue[] {
  const opts = { ...DEFAULTS, ...options };
  const cues: Cue[] = [];
  for (const segment of transcript.segments ?? []) {
    const words = fixWords(segment.words ?? [], segment.start);
    if (words.length > 0) addClauses(words, opts, cues);
    else for (const { word, start, end } of untimedText(segment)) cues.push({ start, end, text: word });
  }
  return cues;
}

/** Fills in one segment's missing times and drops its empty words, which first lend their times to the others. */
export function fixWords(words: readonly WordTiming[], segmentStart?: number): TimedWord[] {
  const fixed: TimedWord[] = [];
  let previousEnd = isTime(segmentStart) ? segmentStart : 0;
  for (const [i, { word, start, end }] of words.entries()) {
    const from = isTime(start) ? start : previousEnd;
    const next = words[i + 1]?.start;
    const to = isTime(end) ? end : isTime(next) ? next : from + WORD_DUR;
    previousEnd = Math.max(from, to);
    const text = word?.trim();
    if (text) fixed.push({ word: text, start: from, end: previousEnd });
  }
  return fixed;
}

/** What a segment without words still holds: its text, as if it were a single word. */
export function untimedText({ start, end, text }: TranscriptSegment): TimedWord[] {
  const word = text?.trim();
  return word && isTime(start) ? [{ word, start, end: isTime(end) ? end : start }] : [];
}

export function joinWords(words: readonly WordTiming[]): string {
  return joinTexts(words.map(({ word }) => word));
}

function addClauses(words: readonly TimedWord[], opts: ClauseOptions, cues: Cue[]): void {
  let text = "";
  let start = 0;
  for (const [i, word] of words.entries()) {
    if (text === "") start = word.start;
    text = joinTexts([text, word.word]);
    const next = words[i + 1];
    if (!next || endsCue(word, text.length, word.end - start, next.start - word.end, opts)) {
      cues.push({ start, end: word.end, text });
      text = "";
    }
  }
}

function endsCue(
  { word }: TimedWord,
  length: number,
  duration: number,
  pause: number,
  opts: ClauseOptions,
): boolean {
  if (SENTENCE_END.test(word) || length >= opts.hardChars || duration >= opts.maxDur) return true;
  if (length < opts.minChars) return false;
  if (pause >= opts.pauseGap) return true;
  return CLAUSE_END.test(word) && (length >= opts.maxChars || pause >= CLAUSE_PAUSE);
}

/** Recognisers also write null, and now and then a number out of range. */
function isTime(value: unknown): value is number {
  return Number.isFinite(value);
}
