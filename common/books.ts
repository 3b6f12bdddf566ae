import type { SrsState } from "./review.ts";

/**
 * Entries of the three study books. The stores read only the fields named here; the others
 * belong to the screens that write them.
 */
export interface WordEntry {
  word: string;
  srs?: SrsState;
  [field: string]: unknown;
}

export interface ChunkEntry {
  text: string;
  [field: string]: unknown;
}

export interface SentenceEntry {
  text: string;
  /** The sentence's recorded audio. */
  clipPath?: string;
  [field: string]: unknown;
}

/** An entry as the lists over all videos give it. */
export type Placed<Entry> = Entry & { videoId: string; videoTitle?: string };
