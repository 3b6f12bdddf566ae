/** The spaced-review state of a word, a chunk or a video. Without one it was never reviewed. */
export interface SrsState {
  /** 0 (new or just missed) to 5. */
  box: number;
  due: number;
  reps: number;
}

/** How often a library item was practised, and when it wants to be seen again. */
export interface PracticeStats {
  /** Calendar days on which the item was practised. */
  listenCount: number;
  speakCount: number;
  /** Last practice of either kind; 0 when there was none. */
  lastAt: number;
  lastListenAt?: number;
  lastSpeakAt?: number;
  srs?: SrsState;
  bestScore?: number;
}
