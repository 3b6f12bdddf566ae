import type { Cue } from "../../common/cue.ts";

/** For each cue the text of the second track that is heard with it longest, else of the one that starts nearest. */
export function pairTranslations(cues: Cue[], cues2: Cue[]): string[] {
  return cues.map((cue) => {
    let longest = 0;
    let nearest = Number.POSITIVE_INFINITY;
    let together: Cue | undefined;
    let beside: Cue | undefined;
    for (const other of cues2) {
      const overlap = Math.min(cue.end, other.end) - Math.max(cue.start, other.start);
      const distance = Math.abs(cue.start - other.start);
      if (overlap > longest) {
        longest = overlap;
        together = other;
      }
      if (distance < nearest) {
        nearest = distance;
        beside = other;
      }
    }
    return (together ?? beside)?.text ?? "";
  });
}
