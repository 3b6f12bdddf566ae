import { useEffect, useEffectEvent } from "react";
import { type Keybindings, matchKey, useKeybindings } from "../shell/keybindings.ts";

/** What the learner can bind to a key, in the order in which bindings are tried. */
const BOUND = [
  "prevCue",
  "nextCue",
  "repeatCue",
  "toggleAutoPause",
  "cycleSubtitles",
  "saveSentence",
  "abRepeat",
  "peek",
] as const;

/** Keys that always mean the same, unless the learner has bound them. */
const FIXED: Partial<Record<string, keyof PlayerActions>> = {
  " ": "togglePlay",
  ArrowLeft: "skipBack",
  ArrowRight: "skipForward",
  s: "toggleSubtitle",
  S: "toggleSubtitle",
};

/** While such a key is held, the action is done again and again; every other one only once. */
const REPEATING: (keyof PlayerActions)[] = ["prevCue", "nextCue", "skipBack", "skipForward"];

type FixedAction = "togglePlay" | "skipBack" | "skipForward" | "toggleSubtitle";

/** Actions that are left out leave their key to the page. */
export type PlayerActions = Partial<Record<(typeof BOUND)[number] | FixedAction, () => void>>;

/** Lets the keys of the whole window play, while the player is active. */
export function usePlayerKeys(active: boolean, actions: PlayerActions): void {
  const bindings = useKeybindings();
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    if (event.ctrlKey || event.metaKey || event.altKey || isTextEntry(event.target)) return;
    const name = actionOfKey(event.key, bindings);
    const action = name && actions[name];
    if (!action) return;
    if (name === "togglePlay" || isBound(name)) event.preventDefault();
    if (!event.repeat || REPEATING.includes(name)) action();
  });
  useEffect(() => {
    if (!active) return;
    window.addEventListener("keydown", onKeyDown);
    return () => window.removeEventListener("keydown", onKeyDown);
  }, [active]);
}

export function actionOfKey(key: string, bindings: Keybindings): keyof PlayerActions | undefined {
  return BOUND.find((action) => matchKey({ key }, bindings[action])) ?? FIXED[key];
}

/** For controls that have keys of their own: they let go of them once the learner has chosen. */
export function giveKeysBack(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
}

function isBound(name: string): boolean {
  return (BOUND as readonly string[]).includes(name);
}

const BUTTON_LIKE = ["checkbox", "button", "submit", "radio", "range"];

function isTextEntry(target: EventTarget | null): boolean {
  if (target instanceof HTMLInputElement) return !BUTTON_LIKE.includes(target.type);
  return target instanceof HTMLTextAreaElement || (target instanceof HTMLElement && target.isContentEditable);
}
