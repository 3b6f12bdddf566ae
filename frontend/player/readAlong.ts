import type { Cue } from "../../common/cue.ts";

export interface SpokenWord {
  text: string;
  /** Roughly when it is said: longer words take longer. */
  start: number;
}

/** The words of a cue, spread over its time. */
export function spokenWords(cue: Cue): SpokenWord[] {
  const texts = cue.text.split(/\s+/).filter(Boolean);
  const weights = texts.map((text) => text.replace(/[^\p{L}\p{N}'’]/gu, "").length || text.length);
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  const duration = Math.max(0.1, cue.end - cue.start);
  let passed = 0;
  return texts.map((text, i) => {
    const start = cue.start + (duration * passed) / total;
    passed += weights[i] ?? 0;
    return { text, start };
  });
}

/** The position of the word being said; -1 before the first. */
export function currentWord(words: SpokenWord[], time: number): number {
  return words.findLastIndex(({ start }) => start <= time + 0.02);
}
