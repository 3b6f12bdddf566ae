import { useSyncExternalStore } from "react";
import { storedText, storeText } from "../shell/preference.ts";

/** What is noted at the cues of an item, by their position in its list. Never changed in place. */
export type CueNotes<Note> = Readonly<Record<number, Note>>;

export interface CueNoteStore<Note> {
  get(itemId: string): CueNotes<Note>;
  /** Null takes the note away. */
  set(itemId: string, cue: number, note: Note | null): void;
  /** An item's notes; the component renders again when they change. */
  use(itemId: string): CueNotes<Note>;
}

/**
 * Notes at the cues of library items, kept in local storage with one entry for each item.
 *
 * @param isNote tells notes from anything else that may have got into storage
 */
export function cueNoteStore<Note>(
  keyPrefix: string,
  isNote: (value: unknown) => value is Note,
): CueNoteStore<Note> {
  /** Of the items that this page has met. */
  const notes = new Map<string, CueNotes<Note>>();
  const listeners = new Set<() => void>();
  const subscribe = (listener: () => void) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  };

  const get = (itemId: string) => {
    const held = notes.get(itemId) ?? readNotes(storedText(keyPrefix + itemId), isNote);
    notes.set(itemId, held);
    return held;
  };

  return {
    get,
    set(itemId, cue, note) {
      const { [cue]: _, ...others } = get(itemId);
      const next = note === null ? others : { ...others, [cue]: note };
      notes.set(itemId, next);
      storeText(keyPrefix + itemId, Object.keys(next).length ? JSON.stringify(next) : null);
      for (const listener of [...listeners]) listener();
    },
    use: (itemId) => useSyncExternalStore(subscribe, () => get(itemId)),
  };
}

function readNotes<Note>(stored: string | null, isNote: (value: unknown) => value is Note): CueNotes<Note> {
  try {
    const record: object = stored?.startsWith("{") ? JSON.parse(stored) : {};
    return Object.fromEntries(Object.entries(record).filter(([, value]) => isNote(value)));
  } catch {
    return {};
  }
}
