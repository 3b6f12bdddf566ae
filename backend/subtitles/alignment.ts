import type { Cue, Transcript, WordTiming } from "../../common/cue.ts";
import { joinTexts } from "./cueText.ts";

/**
 * Lays a known text over recognised words, so that cues show the text as written at the times it was spoken.
 * Only the lengths of words are compared: recognisers spell numbers and names in their own way.
 */
export function alignTextToWords(text: string, words: readonly WordTiming[]): Transcript {
  const aligned: WordTiming[] = [];
  let position = 0;
  for (const token of text.match(/\S+/g) ?? []) {
    const previous = aligned.at(-1);
    const length = spokenLength(token);
    if (length === 0) {
      if (previous) previous.word += token;
      continue;
    }
    const first = position;
    for (let heard = 0; heard < length && position < words.length; position++) {
      heard += spokenLength(words[position]?.word ?? "");
    }
    if (position > first) {
      aligned.push({ word: token, start: words[first]?.start, end: words[position - 1]?.end });
    } else {
      const end = previous ? previous.end : 0;
      aligned.push({ word: token, start: end, end });
    }
  }
  const last = aligned.at(-1);
  if (!last) return { segments: [] };
  if (position < words.length) last.end = words.at(-1)?.end ?? last.end;
  return { segments: [{ start: aligned[0]?.start, end: last.end, words: aligned }] };
}

/** Letters and digits that a recogniser would hear in a word. */
function spokenLength(word: string): number {
  return word.toLowerCase().replace(/[^a-z0-9]+/g, "").length;
}

/** Carries the texts of a second track onto the times of the first, one cue for each target. */
export function alignCuesTo(targets: readonly Cue[], others: readonly Cue[]): Cue[] {
  const texts: string[][] = targets.map(() => []);
  const nearest = nearestCueFinder(targets);
  for (const { start, end, text } of others) texts[nearest((start + end) / 2)]?.push(text);
  return targets.map(({ start, end }, i) => ({ start, end, text: joinPieces(texts[i] ?? []) }));
}

/** Joins pieces of one text: Chinese ones directly, others with a space. */
export function joinPieces(pieces: readonly string[]): string {
  const text = joinTexts(pieces.map((piece) => piece.trim()).filter((piece) => piece !== ""));
  return text.replace(
    /(?<=[\u3001-\u303f\u4e00-\u9fff\uff00-\uffef])\s+(?=[\u3001-\u303f\u4e00-\u9fff\uff00-\uffef])/g,
    "",
  );
}

/**
 * Answers the position of the first target that spans a moment, or else of the first nearest one. Targets may
 * overlap and stand in any order; where they follow each other in time, a search looks at a few of them only.
 */
function nearestCueFinder(targets: readonly Cue[]): (moment: number) => number {
  /** The latest end up to each target, and the earliest start from each target on. */
  const endsUpTo = new Float64Array(targets.length);
  const startsFrom = new Float64Array(targets.length);
  let end = Number.NEGATIVE_INFINITY;
  for (const [i, target] of targets.entries()) {
    end = Math.max(end, target.end);
    endsUpTo[i] = end;
  }
  let start = Number.POSITIVE_INFINITY;
  for (let i = targets.length - 1; i >= 0; i--) {
    start = Math.min(start, targets[i]?.start ?? start);
    startsFrom[i] = start;
  }

  return (moment) => {
    const open = firstAtLeast(endsUpTo, moment);
    // Of the targets before `open`, which have all ended, the one that ended last is nearest.
    let nearest = open > 0 ? firstAtLeast(endsUpTo, endsUpTo[open - 1] as number) : 0;
    let distance = distanceTo(targets[nearest], moment);
    for (let i = open; distance > 0 && (startsFrom[i] ?? Number.POSITIVE_INFINITY) - moment < distance; i++) {
      const other = distanceTo(targets[i], moment);
      if (other < distance) {
        distance = other;
        nearest = i;
      }
    }
    return nearest;
  };
}

function distanceTo(cue: Cue | undefined, moment: number): number {
  return cue ? Math.max(cue.start - moment, moment - cue.end, 0) : Number.POSITIVE_INFINITY;
}

/** The first position in an ascending list whose value is at least `limit`; the list's length when none is. */
function firstAtLeast(ascending: Float64Array, limit: number): number {
  let from = 0;
  let to = ascending.length;
  while (from < to) {
    const middle = (from + to) >> 1;
    if ((ascending[middle] as number) < limit) from = middle + 1;
    else to = middle;
  }
  return from;
}
