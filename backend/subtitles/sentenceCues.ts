import type { Cue, Transcript } from "../../common/cue.ts";
import type { SegMode, SegUnit } from "../../common/subtitles/segmentation.ts";
import { fixWords, type TimedWord, untimedText } from "./clauseCues.ts";
import { CLAUSE_END, joinTexts, SENTENCE_END } from "./cueText.ts";

/**
 * The size above which a sentence is split, unless a caller gives its own limit. 0 never splits; a limit below 0
 * is chosen from the sentences themselves and counts words.
 */
export const DEFAULT_LONG_CHARS = 120;

/** Seconds above which a sentence is split, whatever its size. */
const LONG_DUR = 14;

/** A sentence may exceed its limits by this factor before it is split. */
const LONG_SLACK = 1.1;

/**
 * How far from a sentence's middle a place to split it is looked for. No spoken sentence reaches it; without it
 * an endless text without punctuation could cost the square of its length.
 */
const SPLIT_REACH = 2000;

/** What sentences are made of. */
type Piece = Cue | TimedWord;

/** Merges the cues of each sentence, and splits long sentences again between two of their cues. */
export function resegmentCues(
  cues: Cue[],
  mode: SegMode,
  limit = DEFAULT_LONG_CHARS,
  unit: SegUnit = "char",
): Cue[] {
  if (mode !== "sentence" || cues.length === 0) return cues;
  return sentencesOf(cues, emitSentence, limit, unit);
}

/** One cue for each sentence, long ones split between words; null when the transcript holds no words. */
export function buildSentenceCuesFromWords(
  transcript: Transcript,
  limit: number,
  unit: SegUnit,
): Cue[] | null {
  const segments = transcript.segments ?? [];
  const timed = segments.map(({ words, start }) => fixWords(words ?? [], start));
  if (timed.every((words) => words.length === 0)) return null;
  // A segment whose words an engine couldn't time must not fall silent between the others.
  const words = timed.flatMap((words, i) => (words.length > 0 ? words : untimedText(segments[i] ?? {})));
  return sentencesOf(words, emitSentenceWords, limit, unit);
}

function sentencesOf<P extends Piece>(
  pieces: readonly P[],
  emit: (
    pieces: readonly P[],
    first: number,
    last: number,
    output: Cue[],
    limit: number,
    unit: SegUnit,
  ) => void,
  limit: number,
  unit: SegUnit,
): Cue[] {
  const adaptive = limit < 0;
  const size = adaptive ? adaptiveWordLimit(pieces) : limit;
  const output: Cue[] = [];
  forEachSentence(pieces, (first, last) => emit(pieces, first, last, output, size, adaptive ? "word" : unit));
  return output;
}

/** Where most sentences are long they are cut into short blocks, elsewhere they stay whole. */
export function adaptiveWordLimit(pieces: readonly Piece[]): number {
  const sizes: number[] = [];
  forEachSentence(pieces, (first, last) => sizes.push(segSize(mergeRange(pieces, first, last).text, "word")));
  sizes.sort((a, b) => a - b);
  const median = sizes[Math.floor(sizes.length / 2)] ?? 0;
  return median > 16 ? 12 : 9999;
}

/** Visits the first and last position of every sentence; the end of the list ends a sentence too. */
export function forEachSentence(
  pieces: readonly Piece[],
  visit: (first: number, last: number) => void,
): void {
  let first = 0;
  for (const [i, piece] of pieces.entries()) {
    if (i === pieces.length - 1 || SENTENCE_END.test(textOf(piece))) {
      visit(first, i);
      first = i + 1;
    }
  }
}

/** Appends a sentence of cues. Clause marks and pauses draw a split towards them only over a cue or two. */
export function emitSentence(
  cues: readonly Cue[],
  first: number,
  last: number,
  output: Cue[],
  limit: number,
  unit: SegUnit = "char",
): void {
  const pullOf = (cue: Cue, next: Cue) =>
    (CLAUSE_END.test(textOf(cue)) ? 1.5 : 0) + Math.min(next.start - cue.end, 1);
  emitParts(cues, first, last, output, limit, unit, 1, pullOf);
}

/** Appends a sentence of words. Clause marks and pauses weigh far more than an even split. */
export function emitSentenceWords(
  words: readonly TimedWord[],
  first: number,
  last: number,
  output: Cue[],
  limit: number,
  unit: SegUnit,
): void {
  const pullOf = (word: TimedWord, next: TimedWord) =>
    (CLAUSE_END.test(textOf(word)) ? 5 : 0) + 10 * Math.max(next.start - word.end, 0);
  emitParts(words, first, last, output, limit, unit, 0.5, pullOf);
}

/**
 * Appends the pieces as one cue or, when that would be too long, splits them in two and does the same with each
 * part. A split comes near the middle (every step away from it costs `stepCost`) or where a pull outweighs that.
 */
function emitParts<P extends Piece>(
  pieces: readonly P[],
  first: number,
  last: number,
  output: Cue[],
  limit: number,
  unit: SegUnit,
  stepCost: number,
  pullOf: (piece: P, next: P) => number,
): void {
  const pulls = new Float64Array(last - first);
  for (let i = first; i < last; i++) pulls[i - first] = pullOf(pieces[i] as P, pieces[i + 1] as P);

  const emit = (from: number, to: number): void => {
    const whole = asOneCue(pieces, from, to, limit, unit);
    if (whole) {
      output.push(whole);
      return;
    }
    const split = first + bestSplit(pulls, from - first, to - first, stepCost);
    emit(from, split);
    emit(split + 1, to);
  };
  emit(first, last);
}

/** The pieces from first to last as one cue; null when they are too long for one and can be split. */
function asOneCue(
  pieces: readonly Piece[],
  first: number,
  last: number,
  limit: number,
  unit: SegUnit,
): Cue | null {
  const longest = limit * LONG_SLACK;
  const canSplit = limit > 0 && first < last;
  if (canSplit) {
    const duration = (pieces[last] as Piece).end - (pieces[first] as Piece).start;
    if (duration > LONG_DUR * LONG_SLACK) return null;
    // Of an endless sentence the beginning tells enough.
    const enough = first + Math.ceil(longest * 2);
    if (enough < last && segSize(mergeRange(pieces, first, enough).text, unit) > longest) return null;
  }
  const cue = mergeRange(pieces, first, last);
  return canSplit && segSize(cue.text, unit) > longest ? null : cue;
}

/** The position after which to split; the earliest of equally good ones. */
function bestSplit(pulls: Float64Array, first: number, last: number, stepCost: number): number {
  const middle = (first + last) / 2;
  const from = Math.max(first, Math.ceil(middle) - SPLIT_REACH);
  const to = Math.min(last, Math.floor(middle) + SPLIT_REACH);
  let split = from;
  let lowest = Number.POSITIVE_INFINITY;
  for (let i = from; i < to; i++) {
    const cost = stepCost * Math.abs(i - middle) - (pulls[i] as number);
    if (cost < lowest) {
      lowest = cost;
      split = i;
    }
  }
  return split;
}

export function segSize(text: string, unit: SegUnit): number {
  return unit === "word" ? (text.match(/\S+/g)?.length ?? 0) : text.length;
}

/** One cue over the pieces from first to last. */
export function mergeRange(pieces: readonly Piece[], first: number, last: number): Cue {
  const { start } = pieces[first] as Piece;
  const { end } = pieces[last] as Piece;
  return { start, end, text: joinTexts(pieces.slice(first, last + 1).map(textOf)) };
}

function textOf(piece: Piece): string {
  return ("text" in piece ? piece.text : piece.word).trim();
}
