/** What the learner wants to know about, and where it stands: what explains it leaves its line free. */
interface LookUpRequest {
  x: number;
  /** Of the line on the page, in pixels. */
  lineTop: number;
  lineBottom: number;
  /** The text of the cue, and its time. */
  context: string;
  time: number;
  timeEnd: number;
}

export interface WordRequest extends LookUpRequest {
  word: string;
  y: number;
}

export interface PhraseRequest extends LookUpRequest {
  text: string;
  contextZh?: string;
  /** Takes the mark off the phrase: call it when its explanation closes. */
  onClose(): void;
}

/** The part of a request that tells of the line. */
export function lineOf(line: Element, cue: { text: string; start: number; end: number }) {
  const { top, bottom } = line.getBoundingClientRect();
  return { lineTop: top, lineBottom: bottom, context: cue.text, time: cue.start, timeEnd: cue.end };
}
