import { type CueNotes, cueNoteStore } from "./cueNotes.ts";
import "./lookups.css";
import type { SubListPrefs } from "./subListPrefs.ts";

/** The words that the learner looked up in each cue, in lower case, in the order of the first look. */
export type LookupMap = CueNotes<readonly string[]>;

const lookups = cueNoteStore<readonly string[]>("listen.lookups.", Array.isArray);

/** An item's looked-up words; the component renders again when they change. */
export const useLookups: (itemId: string) => LookupMap = lookups.use;

export function noteLookup(itemId: string, cue: number, word: string): void {
  const words = lookups.get(itemId)[cue] ?? [];
  const added = word.toLowerCase();
  if (cue >= 0 && added && !words.includes(added)) lookups.set(itemId, cue, [...words, added]);
}

export function removeLookup(itemId: string, cue: number, word: string): void {
  const words = lookups.get(itemId)[cue] ?? [];
  const left = words.filter((each) => each !== word.toLowerCase());
  if (left.length < words.length) lookups.set(itemId, cue, left.length ? left : null);
}

/** Forgets all words of a cue. */
export function clearLookups(itemId: string, cue: number): void {
  if (lookups.get(itemId)[cue]) lookups.set(itemId, cue, null);
}

/** The words of an item that are in the word book: there is none yet. */
export const COLLECTED: ReadonlySet<string> = new Set();

type MarkPrefs = Pick<SubListPrefs, "lookupMark" | "lookupTwoTier" | "lookupTrigger" | "lookupStyle">;

/**
 * The class that marks a word wherever subtitles show; "" for no mark.
 *
 * @param lookedUp the words looked up in its cue
 * @param collected the words of the item that the learner keeps in the word book
 */
export function lookupWordClass(
  word: string,
  lookedUp: ReadonlySet<string>,
  collected: ReadonlySet<string>,
  prefs: MarkPrefs,
): string {
  if (!prefs.lookupMark) return "";
  if (prefs.lookupTwoTier) {
    if (collected.has(word)) return "lk-two-strong";
    return lookedUp.has(word) ? "lk-two-light" : "";
  }
  const counted = prefs.lookupTrigger === "collect" ? collected : lookedUp;
  return counted.has(word) ? lookupClass(prefs.lookupStyle) : "";
}

export function lookupClass(style: string): string {
  if (style === "line") return "lk-line";
  return style === "color" ? "lk-color" : "lk-dot";
}
