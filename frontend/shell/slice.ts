import type { AppStoreValue } from "./store.tsx";

/** A part of the global store, kept in its feature's folder: its state and its actions. */
export type Slice<T> = (set: SetState, get: () => AppStoreValue) => T;

export type SetState = (
  change: Partial<AppStoreValue> | ((state: AppStoreValue) => Partial<AppStoreValue>),
) => void;
