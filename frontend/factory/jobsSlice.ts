/*
 * Keeps at most one subtitle job and one translation job in the store, each as a whole object or
 * null. The working actions put in a subtitle job or clear a job of either kind, and they do so by
 * replacing the field. The remaining actions share a single function that throws, so the slice has
 * its full shape and type, but those calls never reach the state.
 */
import type { LibraryItem } from "../../common/library.ts";
import type { Slice } from "../shell/slice.ts";

/** A running or finished subtitle or translation job. */
export interface SubtitleJob {
  videoId: string;
  title: string;
  status: "running" | "done" | "failed";
  log: string[];
  phase: string;
  /** 0 to 1. */
  progress: number;
  doneMsg: string;
  errorMsg: string;
  startedAt: number;
  /**
   * The type doesn't tie this to the status, so code that reads it has to cope with null in each
   * status.
   */
  finishedAt: number | null;
  /**
   * May be null, while timeProgress takes a plain number as its total, so null has to be handled
   * before the two are joined.
   */
  etaTotalSec: number | null;
  reason?: string;
}

type JobEnd = (ok: boolean) => void;

export interface JobsSlice {
  subtitleJob: SubtitleJob | null;
  translateJob: SubtitleJob | null;
  /** What the automatic pipeline still has to do for an item: transcribe (t), translate (x). */
  pipePlan: Record<string, { t: boolean; x: boolean }>;
  setSubtitleJob(job: SubtitleJob | null): void;
  startSubtitleJob(item: LibraryItem, options: unknown, seconds: number | null, onEnd?: JobEnd): void;
  startTranslateJob(item: LibraryItem, options: unknown, seconds: number | null, onEnd?: JobEnd): void;
  startAutoSubtitle(item: LibraryItem, engine?: string): void;
  generateEmbedSubs(item: LibraryItem, url: string): void;
  generateSubsViaDownload(item: LibraryItem, url: string): void;
  generateYoutubeSubs(item: LibraryItem, url: string): void;
  generateBiliSubs(item: LibraryItem, url: string): void;
  generateEmbedSubsFromCapture(item: LibraryItem, path: string): void;
  startEmbedAutoSubtitle(item: LibraryItem, engine?: string): void;
  startEmbedAlign(item: LibraryItem, engine?: string): void;
  dismissSubtitleJob(): void;
  dismissTranslateJob(): void;
  setSubtitleViewActive(open: boolean): void;
  setTranslateViewActive(open: boolean): void;
}

/** The subtitle factory isn't built yet: no screen offers these actions, and calling one throws. */
function notBuilt(): never {
  // With no parameters and the return type never, this one function fits the signature of each
  // action it is assigned to.
  throw new Error("not built yet");
}

export const jobsSlice: Slice<JobsSlice> = (set) => ({
  subtitleJob: null,
  translateJob: null,
  pipePlan: {},
  // The job is taken as it comes, with nothing merged in from the one before, so a caller that
  // changes one field has to pass the others too.
  setSubtitleJob: (subtitleJob) => set({ subtitleJob }),
  // Only empties the field: nothing is told to stop, and no end callback runs.
  dismissSubtitleJob: () => set({ subtitleJob: null }),
  dismissTranslateJob: () => set({ translateJob: null }),
  startSubtitleJob: notBuilt,
  startTranslateJob: notBuilt,
  startAutoSubtitle: notBuilt,
  generateEmbedSubs: notBuilt,
  generateSubsViaDownload: notBuilt,
  generateYoutubeSubs: notBuilt,
  generateBiliSubs: notBuilt,
  generateEmbedSubsFromCapture: notBuilt,
  startEmbedAutoSubtitle: notBuilt,
  startEmbedAlign: notBuilt,
  setSubtitleViewActive: notBuilt,
  setTranslateViewActive: notBuilt,
});
