import { talvo } from "../../bridge/talvo.ts";
import { DURABLE_KEYS } from "./durableKeys.ts";

/** Brings back what local storage lost, and hands the back end what it doesn't have yet. */
export function rehydrateDurableState(): void {
  try {
    const kept = talvo.appState.getAll();
    for (const key of DURABLE_KEYS) {
      const local = localStorage.getItem(key);
      if (kept[key] !== undefined && local === null) localStorage.setItem(key, kept[key]);
      else if (!kept[key] && local !== null) talvo.appState.set(key, local).catch(() => {});
    }
  } catch {
    // The page starts all the same.
  }
}
