/*
 * Keeps the state of the practice log: the attempts, and whether the log and its summary are open.
 * The log's open state is also stored as text and read back when the slice is created, while the
 * attempts live in memory alone.
 */
import { storedText, storeText } from "../shell/preference.ts";
import type { Slice } from "../shell/slice.ts";

/** One attempt at a cue. */
export interface PracticeRecord {
  /** The cue's position in its list. */
  idx: number;
  [field: string]: unknown;
}

export interface PracticeSlice {
  practiceLogOpen: boolean;
  /** The latest attempt at each cue, in the order of the cues. */
  practiceLog: PracticeRecord[];
  practiceSummaryOpen: boolean;
  setPracticeLogOpen(open: boolean): void;
  addPracticeEntry(entry: PracticeRecord): void;
  clearPracticeLog(): void;
  setPracticeSummaryOpen(open: boolean): void;
}

const OPEN_KEY = "imit.practiceLog";

export const practiceSlice: Slice<PracticeSlice> = (set) => ({
  practiceLogOpen: storedText(OPEN_KEY) === "1",
  practiceLog: [],
  practiceSummaryOpen: false,
  setPracticeLogOpen: (open) => {
    storeText(OPEN_KEY, open ? "1" : "0");
    set({ practiceLogOpen: open });
  },
  // An entry replaces the one with the same idx: adding idx 2 to a log of 1, 2, 5 still gives 1,
  // 2, 5. A new array is built, so the old state isn't changed.
  addPracticeEntry: (entry) =>
    set(({ practiceLog }) => ({
      practiceLog: [...practiceLog.filter(({ idx }) => idx !== entry.idx), entry].sort(
        (a, b) => a.idx - b.idx,
      ),
    })),
  clearPracticeLog: () => set({ practiceLog: [] }),
  setPracticeSummaryOpen: (practiceSummaryOpen) => set({ practiceSummaryOpen }),
});
