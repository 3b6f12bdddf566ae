/** The end of a sentence: its mark, then any closing quotes and brackets. */
export const SENTENCE_END = /[.!?…。！？]["'”’)\]]*$/;

export const CLAUSE_END = /[,;:，；：、—]$/;

/**
 * Joins texts with single spaces, without blanks before punctuation. The lookbehind lets a match begin only
 * where a run of blanks begins: without it a long run costs the square of its length.
 */
export function joinTexts(texts: readonly string[]): string {
  return texts
    .join(" ")
    .replace(/(?<!\s)\s+(?=[,.;:!?…，。；：！？、])/g, "")
    .trim();
}
