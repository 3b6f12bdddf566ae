import { existsSync, readFileSync } from "node:fs";
import { appState } from "../../bridge/app.ts";
import { replaceFileSync } from "../stores/replaceFile.ts";
import { setAside } from "../stores/setAside.ts";
import { serve } from "./operations.ts";
import { userDataPath } from "./userData.ts";

/** The few values of the pages that must survive a loss of their local storage. */
export type AppState = Record<string, string>;

export const appStateOperations = serve(appState, {
  getAll: () => loadAppState(),
  set: (_from, key, val) => setAppState(key, val),
});

export function appStateFile(): string {
  return userDataPath("app-state.json");
}

/** Read from disk once; from then on the state in memory is the truth. */
export function loadAppState(): AppState {
  state ??= readState();
  return state;
}

/** Stores the value as text; null, undefined and "" remove it. On disk when the call returns. */
export function setAppState(key: string, value: unknown): void {
  const current = loadAppState();
  if (value === null || value === undefined || value === "") delete current[key];
  else current[key] = String(value);
  try {
    if (unread) keepUnread();
    replaceFileSync(appStateFile(), JSON.stringify(current));
  } catch (error) {
    // The value holds for this run, and the next change writes it too.
    console.error("The app state could not be written:", error);
  }
}

let state: AppState | null = null;
/** The file has content that we couldn't read, so it must not be replaced. */
let unread = false;

function readState(): AppState {
  try {
    const content: unknown = JSON.parse(readFileSync(appStateFile(), "utf8"));
    if (typeof content === "object" && content !== null && !Array.isArray(content))
      return content as AppState;
    throw new Error("not a JSON object");
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === "ENOENT") return {};
    console.error("The app state could not be read and starts empty:", error);
    unread = true;
    return {};
  }
}

function keepUnread(): void {
  const file = appStateFile();
  if (existsSync(file)) setAside(file, readFileSync(file));
  unread = false;
}
