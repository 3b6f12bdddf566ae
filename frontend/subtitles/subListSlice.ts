/*
 * Holds what a playing screen and the sidebar share about the subtitle list: the session with its
 * cues and its way to play one, the active position and a few display flags. Each setter replaces
 * one field. Only the open flag is also written to storage; the rest begins anew with the store.
 */
import type { Cue } from "../../common/cue.ts";
import { storedText, storeText } from "../shell/preference.ts";
import type { Slice } from "../shell/slice.ts";

/** What a playing screen hands over so that the sidebar can list its subtitles. */
export interface SubListSession {
  itemId: string;
  cues: Cue[];
  cues2: Cue[];
  showZh: boolean;
  playCue: (cue: Cue) => void;
}

export interface SubListSlice {
  subListOpen: boolean;
  subListSession: SubListSession | null;
  subListActiveIndex: number;
  /** Each change brings the active cue back into view. */
  subListScrollTick: number;
  subListPaused: boolean;
  subListKeyPeek: boolean;
  setSubListOpen(open: boolean): void;
  setSubListSession(session: SubListSession | null): void;
  setSubListActiveIndex(index: number): void;
  bumpSubListScroll(): void;
  setSubListPaused(paused: boolean): void;
  setSubListKeyPeek(held: boolean): void;
}

const OPEN_KEY = "listen.subList";

/**
 * The list is open unless "0" was stored, because a missing value counts as "1". The index -1
 * matches no cue.
 */
export const subListSlice: Slice<SubListSlice> = (set) => ({
  subListOpen: (storedText(OPEN_KEY) ?? "1") === "1",
  subListSession: null,
  subListActiveIndex: -1,
  subListScrollTick: 0,
  subListPaused: true,
  subListKeyPeek: false,
  setSubListOpen: (open) => {
    storeText(OPEN_KEY, open ? "1" : "0");
    set({ subListOpen: open });
  },
  setSubListSession: (subListSession) => set({ subListSession }),
  setSubListActiveIndex: (subListActiveIndex) => set({ subListActiveIndex }),
  // Counts up from the current state, so that each call gives a new value even when the active cue
  // is the same.
  bumpSubListScroll: () => set((state) => ({ subListScrollTick: state.subListScrollTick + 1 })),
  setSubListPaused: (subListPaused) => set({ subListPaused }),
  setSubListKeyPeek: (subListKeyPeek) => set({ subListKeyPeek }),
});
