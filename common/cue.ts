/** One subtitle cue; times are seconds from the beginning of the media. */
export interface Cue {
  /** Position in its list, from 0; present where cues are numbered. */
  index?: number;
  start: number;
  end: number;
  text: string;
}

/** One recognised word. Recognisers may leave a time out. */
export interface WordTiming {
  word: string;
  start?: number;
  end?: number;
}

/** A recognition result. */
export interface Transcript {
  segments: TranscriptSegment[];
}

export interface TranscriptSegment {
  start?: number;
  end?: number;
  text?: string;
  words?: WordTiming[];
}
