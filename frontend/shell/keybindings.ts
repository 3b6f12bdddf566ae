import { preference } from "./preference.ts";

/** What can be done by a key in the players and while practising. */
export type KeyAction = keyof typeof DEFAULT_KEYBINDINGS;

/** The key of each action, as keyboard events name it ("r", " ", "ArrowDown"); empty means none. */
export type Keybindings = Record<KeyAction, string>;

export const DEFAULT_KEYBINDINGS = {
  prevCue: "ArrowUp",
  repeatCue: "0",
  nextCue: "ArrowDown",
  record: " ",
  compare: "c",
  showZh: "1",
  showEn: "2",
  peek: "r",
  // Shares its key with showZh: no page has both.
  nvna: "1",
  saveSentence: "3",
  abRepeat: "b",
  toggleAutoPause: "q",
  cycleSubtitles: "e",
};

const bindings = preference<Keybindings>("talvo.keybindings", readBindings, JSON.stringify);

export const getKeybindings = bindings.get;
export const useKeybindings = bindings.use;

/** Takes the key away from every other action. */
export function setKeybinding(action: KeyAction, key: string): void {
  const others = Object.entries(bindings.get()).map(([name, bound]) => [
    name,
    sameKey(bound, key) ? "" : bound,
  ]);
  bindings.set({ ...(Object.fromEntries(others) as Keybindings), [action]: key });
}

export function resetKeybindings(): void {
  bindings.set({ ...DEFAULT_KEYBINDINGS });
}

export function matchKey(event: { key: string }, key: string): boolean {
  return sameKey(event.key, key);
}

/** Whether two names denote the same key: Shift or Caps Lock make no other key of a letter. */
export function sameKey(a: string, b: string): boolean {
  if (!a || !b) return false;
  if (a.length === 1 && b.length === 1) return a.toLowerCase() === b.toLowerCase();
  return a === b;
}

/** The text of a key cap. */
export function keyLabel(key: string): string {
  return LABELS[key] ?? (key.length === 1 ? key.toUpperCase() : key);
}

const LABELS: Partial<Record<string, string>> = {
  "": "–",
  " ": "Space",
  ArrowUp: "↑",
  ArrowDown: "↓",
  ArrowLeft: "←",
  ArrowRight: "→",
  Escape: "Esc",
  Backspace: "⌫",
  Enter: "↵",
  Tab: "⇥",
};

function readBindings(stored: string | null): Keybindings {
  try {
    return { ...DEFAULT_KEYBINDINGS, ...JSON.parse(stored ?? "{}") };
  } catch {
    return { ...DEFAULT_KEYBINDINGS };
  }
}
