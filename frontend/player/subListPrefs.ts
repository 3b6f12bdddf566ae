import { preference, storedRecord, storedText, storeText } from "../shell/preference.ts";

/** What the learner chose for the subtitle list and the learning aids of the players. */
export interface SubListPrefs {
  /** Lines stay hidden until they are revealed. */
  mask: boolean;
  maskStyle: "blocks" | "bar" | "blur";
  captionHoverPeek: boolean;
  captionHoverLatch: boolean;
  captionKeyPeek: boolean;
  captionRevealOnPause: boolean;
  autoReveal: boolean;
  keepRevealed: boolean;
  /** Marking of looked-up words. */
  lookupMark: boolean;
  lookupStyle: "dot" | "line" | "color";
  /** Any CSS colour. */
  lookupColor: string;
  lookupTrigger: "lookup" | "collect";
  lookupTwoTier: boolean;
  segments: boolean;
  segMode: "auto" | "custom";
  listOnRight: boolean;
  listFontScale: number;
  currentTag: boolean;
  mastery: boolean;
  masteryStyle: "dot" | "tint";
  masteryAuto: boolean;
  masteryAutoHard: boolean;
  /** Replays after which a line is marked; 0 means never. */
  masteryReplayHardN: number;
  masteryReplayN: number;
  masteryAutoOk: boolean;
  masteryFilter: boolean;
}

export const DEFAULT_SUBLIST_PREFS: SubListPrefs = {
  mask: false,
  maskStyle: "blocks",
  captionHoverPeek: true,
  captionHoverLatch: false,
  captionKeyPeek: true,
  captionRevealOnPause: true,
  autoReveal: false,
  keepRevealed: false,
  lookupMark: false,
  lookupStyle: "dot",
  lookupColor: "var(--accent)",
  lookupTrigger: "lookup",
  lookupTwoTier: false,
  segments: false,
  segMode: "auto",
  listOnRight: false,
  listFontScale: 1,
  currentTag: true,
  mastery: false,
  masteryStyle: "dot",
  masteryAuto: true,
  masteryAutoHard: true,
  masteryReplayHardN: 5,
  masteryReplayN: 3,
  masteryAutoOk: true,
  masteryFilter: false,
};

const KEY = "talvo.subListPrefs";
/** "1" once word marks, which used to be on for everybody, were turned off on this machine. */
const MARKS_OFF_KEY = "talvo.subListPrefs.marksOff";

const prefs = preference<SubListPrefs>(KEY, loadPrefs, JSON.stringify);

export const getSubListPrefs = prefs.get;
export const useSubListPrefs = prefs.use;

export function setSubListPrefs(change: Partial<SubListPrefs>): void {
  prefs.set({ ...prefs.get(), ...change });
}

function loadPrefs(stored: string | null): SubListPrefs {
  const saved = { ...DEFAULT_SUBLIST_PREFS, ...storedRecord<SubListPrefs>(stored) };
  if (storedText(MARKS_OFF_KEY) === "1") return saved;
  storeText(MARKS_OFF_KEY, "1");
  if (!saved.lookupMark) return saved;
  const quiet = { ...saved, lookupMark: false };
  storeText(KEY, JSON.stringify(quiet));
  return quiet;
}
