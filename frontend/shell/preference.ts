import { useSyncExternalStore } from "react";

/** A value that the learner chose: kept in local storage, shared by every component of the page. */
export interface Preference<T> {
  get(): T;
  /** Applies to the running page also when it can't be stored. */
  set(value: T): void;
  /** Takes over what another window has stored. */
  reload(): void;
  subscribe(listener: () => void): () => void;
  use(): T;
}

/**
 * @param read gives the value for the stored text, or for null when nothing is stored
 * @param write gives the text to store, or null to keep nothing
 */
export function preference<T>(
  key: string,
  read: (stored: string | null) => T,
  write: (value: T) => string | null = String,
): Preference<T> {
  let value = read(storedText(key));
  const listeners = new Set<() => void>();
  const subscribe = (listener: () => void) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  };
  const get = () => value;
  const change = (next: T) => {
    value = next;
    for (const listener of [...listeners]) listener();
  };
  return {
    get,
    set(next) {
      storeText(key, write(next));
      change(next);
    },
    reload: () => change(read(storedText(key))),
    subscribe,
    use: () => useSyncExternalStore(subscribe, get),
  };
}

/** An on/off preference, stored as "1" or "0". */
export function switchPreference(key: string, initial: boolean): Preference<boolean> {
  return preference(
    key,
    (stored) => (initial ? stored !== "0" : stored === "1"),
    (on) => (on ? "1" : "0"),
  );
}

/** Null when nothing is stored or storage can't be read. */
export function storedText(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}

/** Null removes what is stored. */
export function storeText(key: string, text: string | null): void {
  try {
    if (text === null) localStorage.removeItem(key);
    else localStorage.setItem(key, text);
  } catch {
    // The page goes on with the value it has.
  }
}

/** The members of a record that was stored as JSON; none where the text holds no record. */
export function storedRecord<T extends object>(text: string | null): Partial<T> {
  try {
    return Object(JSON.parse(text ?? "{}"));
  } catch {
    return {};
  }
}

export function storageReadable(): boolean {
  try {
    localStorage.getItem("");
    return true;
  } catch {
    return false;
  }
}
