import type { Cue } from "../../common/cue.ts";

/** The end of a sentence: its mark, then at most one closing quote or bracket. */
export const SENT_END = /[.!?。！？…]["'”’)\]]?\s*$/;

/** The first and last position of the cues that form a sentence. */
export interface SentenceRange {
  start: number;
  end: number;
}

/** The sentence that the cue at `index` belongs to; null when there is no such cue. */
export function sentenceRange(cues: Cue[], index: number): SentenceRange | null {
  if (index < 0 || index >= cues.length) return null;
  const endsSentence = (i: number) => SENT_END.test(cues[i]?.text ?? "");
  let start = index;
  while (start > 0 && !endsSentence(start - 1)) start--;
  let end = index;
  while (end < cues.length - 1 && !endsSentence(end)) end++;
  return { start, end };
}

export function sentenceAround(cues: Cue[], index: number): string {
  const range = sentenceRange(cues, index);
  if (!range) return "";
  const texts = cues.slice(range.start, range.end + 1).map((cue) => cue.text.trim());
  return texts.join(" ").trim();
}

/** A piece of a text: a word, or what stands between words. The `raw` of all pieces make up the text. */
export interface WordToken {
  raw: string;
  /** The word in lower case with straight apostrophes; "" between words. */
  word: string;
  isWord: boolean;
}

/** Cuts a text into English words and the gaps between them; every screen takes words apart with it. */
export function tokenize(text: string): WordToken[] {
  const pieces = text.match(/[A-Za-z][A-Za-z'’-]*|[^A-Za-z]+/g) ?? [];
  return pieces.map((raw) => {
    const isWord = /^[A-Za-z]/.test(raw);
    return { raw, word: isWord ? raw.toLowerCase().replaceAll("’", "'") : "", isWord };
  });
}
