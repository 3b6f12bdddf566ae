import type { Cue } from "../../common/cue.ts";
import { storedRecord, storedText, storeText } from "../shell/preference.ts";
import type { EditedTracks } from "./editedTracks.ts";

/**
 * Corrections that aren't saved yet. When the editor goes away with its page, or with the application, they wait
 * for the learner in local storage.
 */
export interface EditorDraft {
  tracks: EditedTracks;
  /** The line being corrected. */
  current: number;
}

/** @param tracks as they were before the corrections */
export function storeDraft(file: string, tracks: EditedTracks, draft: EditorDraft): void {
  const stored: StoredDraft = { ...draft, from: fingerprint(tracks) };
  storeText(keyOf(file), JSON.stringify(stored));
}

export function dropDraft(file: string): void {
  storeText(keyOf(file), null);
}

/** Null without one, and when the lines that it corrects have been replaced since. */
export function findDraft(file: string, tracks: EditedTracks): EditorDraft | null {
  const { from, ...draft } = storedRecord<StoredDraft>(storedText(keyOf(file)));
  return from === fingerprint(tracks) ? (draft as EditorDraft) : null;
}

interface StoredDraft extends EditorDraft {
  /** Tells the lines that are corrected. */
  from: string;
}

function keyOf(file: string): string {
  return `subtitleEditor.draft.${file}`;
}

function fingerprint({ cues, cues2 }: EditedTracks): string {
  return [cues, cues2].map(sumOf).join();
}

/** Different for lists that differ in any text or time. */
function sumOf(cues: Cue[]): number {
  const text = cues.map((cue) => `${cue.start} ${cue.end} ${cue.text}`).join();
  let sum = text.length;
  for (let i = 0; i < text.length; i++) sum = (Math.imul(sum, 31) + text.charCodeAt(i)) | 0;
  return sum;
}
