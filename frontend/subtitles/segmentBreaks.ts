import { type Preference, preference } from "../shell/preference.ts";

/** The cues with which the learner lets a new segment begin, as positions in the item's list. */
type Breaks = ReadonlySet<number>;

/** The breaks of an item; the component renders again when they change. */
export function useSegBreaks(itemId: string): Breaks {
  return ensureItem(itemId).use();
}

/** Sets a break at a cue or takes it away. The first cue begins a segment anyway. */
export function toggleSegBreak(itemId: string, cueIndex: number): void {
  if (cueIndex <= 0) return;
  const breaks = ensureItem(itemId);
  const next = new Set(breaks.get());
  if (!next.delete(cueIndex)) next.add(cueIndex);
  breaks.set(next);
}

let active: { itemId: string; breaks: Preference<Breaks> } | null = null;

/** Only one item's breaks are held at a time; the others stay in storage. */
export function ensureItem(itemId: string): Preference<Breaks> {
  if (active?.itemId !== itemId) {
    active = { itemId, breaks: preference(`listen.segbreaks.${itemId}`, read, write) };
  }
  return active.breaks;
}

function read(stored: string | null): Breaks {
  try {
    const positions: unknown = JSON.parse(stored ?? "[]");
    return new Set(Array.isArray(positions) ? positions.filter(Number.isInteger) : []);
  } catch {
    return new Set();
  }
}

function write(breaks: Breaks): string | null {
  return breaks.size ? JSON.stringify([...breaks]) : null;
}
