import { createContext, type ReactNode, useContext, useEffect, useState } from "react";
import { useStore as useZustand } from "zustand";
import { useShallow } from "zustand/react/shallow";
import { createStore, type StoreApi } from "zustand/vanilla";
import { talvo } from "../../bridge/talvo.ts";
import { type JobsSlice, jobsSlice } from "../factory/jobsSlice.ts";
import { type ImportsSlice, importsSlice } from "../library/importsSlice.ts";
import { type LibrarySlice, librarySlice } from "../library/librarySlice.ts";
import { type CloudSlice, cloudSlice, followCloud } from "../online/cloudSlice.ts";
import { type PracticeSlice, practiceSlice } from "../speaking/practiceSlice.ts";
import { type SubListSlice, subListSlice } from "../subtitles/subListSlice.ts";
import { type NavigationSlice, navigationSlice } from "./navigationSlice.ts";

/** The shared state of the main window. Each feature keeps its slice in its own folder. */
export interface AppStoreValue
  extends NavigationSlice,
    LibrarySlice,
    ImportsSlice,
    SubListSlice,
    PracticeSlice,
    CloudSlice,
    JobsSlice {}

const StoreContext = createContext<StoreApi<AppStoreValue> | null>(null);

export function AppStoreProvider({ children }: { children: ReactNode }) {
  const [store] = useState(createAppStore);
  useEffect(() => startStore(store), [store]);
  return <StoreContext value={store}>{children}</StoreContext>;
}

/** The whole store, or what the selector picks: screens that update often pick what they read. */
export function useStore(): AppStoreValue;
export function useStore<T>(selector: (state: AppStoreValue) => T): T;
export function useStore(selector: (state: AppStoreValue) => unknown = (state) => state): unknown {
  const store = useContext(StoreContext);
  if (!store) throw new Error("useStore must be used within AppStoreProvider");
  return useZustand(store, selector);
}

/** The named members alone: the component redraws only when one of them changes. */
export function useStoreFields<K extends keyof AppStoreValue>(...names: K[]): Pick<AppStoreValue, K> {
  return useStore(
    useShallow(
      (state) => Object.fromEntries(names.map((name) => [name, state[name]])) as Pick<AppStoreValue, K>,
    ),
  );
}

function createAppStore(): StoreApi<AppStoreValue> {
  return createStore<AppStoreValue>((set, get) => ({
    ...navigationSlice(set, get),
    ...librarySlice(set, get),
    ...importsSlice(set, get),
    ...subListSlice(set, get),
    ...practiceSlice(set, get),
    ...cloudSlice(set, get),
    ...jobsSlice(set, get),
  }));
}

/** Loads what the back end holds and follows its changes. Answers how to stop. */
function startStore(store: StoreApi<AppStoreValue>): () => void {
  const { setState: set, getState: get } = store;
  let running = true;

  const { reloadLibrary } = get();
  // A failed listing is made up for at the next focus.
  const reload = () => reloadLibrary().catch(() => {});
  const onFocus = () => {
    const jobs = [get().subtitleJob, get().translateJob];
    if (!jobs.some((job) => job?.status === "running")) void reload();
  };

  const setFullscreen = (playerFullscreen: boolean) => running && set({ playerFullscreen });
  talvo.win.isFullscreen().then(setFullscreen, () => {});
  const stopFullscreen = talvo.win.onFullscreenChange(setFullscreen);
  void reload();
  const stopCloud = followCloud(set, get);
  talvo.groups.list().then(
    (groups) => set({ groups }),
    () => {},
  );
  window.addEventListener("focus", onFocus);

  return () => {
    running = false;
    stopFullscreen();
    stopCloud();
    window.removeEventListener("focus", onFocus);
  };
}
