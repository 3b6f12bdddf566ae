import { tokenize } from "../subtitles/cueText.ts";

/** A word of a line as it stands on the page. */
export interface WordBox {
  /** Among the pieces that `tokenize` cuts the line into. */
  position: number;
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** How far out of its row the pointer may stray, in pixels. */
const ROW_MARGIN = 4;
/** The share of a word that the pointer has to cross before the word counts. */
const WORD_MARGIN = 0.2;

/** The position of the word up to which a drag from the word at `from` has come. */
export function wordReached(words: WordBox[], from: number, x: number, y: number): number {
  const anchor = words.find(({ position }) => position === from);
  if (!anchor) return from;
  const distance = ({ top, bottom }: WordBox) => Math.max(top - y, y - bottom, 0);
  const nearest = Math.min(...words.map(distance));
  const inRow = (word: WordBox) => nearest <= ROW_MARGIN && distance(word) === nearest;
  // Within the row it began in, a drag goes by sides; in other rows, down is forward.
  const forward = inRow(anchor) ? x >= (anchor.left + anchor.right) / 2 : y > anchor.bottom;
  const crossed = words.filter((word) => {
    if (!inRow(word)) return false;
    const margin = (word.right - word.left) * WORD_MARGIN;
    return forward
      ? word.position > from && x >= word.left + margin
      : word.position < from && x <= word.right - margin;
  });
  const positions = crossed.map(({ position }) => position);
  return forward ? Math.max(from, ...positions) : Math.min(from, ...positions);
}

const MOST_WORDS = 8;
const MOST_CHARACTERS = 60;

/** The phrase between two words of a text, in either order; null when it is too short or too long for one. */
export function phraseBetween(text: string, a: number, b: number): string | null {
  const pieces = tokenize(text).slice(Math.min(a, b), Math.max(a, b) + 1);
  const words = pieces
    .map(({ raw }) => raw)
    .join("")
    .trim()
    .split(/\s+/);
  const phrase = words.join(" ");
  const fits = words.length >= 2 && words.length <= MOST_WORDS && phrase.length <= MOST_CHARACTERS;
  return a !== b && fits ? phrase : null;
}
