import { preference, storedRecord } from "../shell/preference.ts";

/** How every player of the application plays. */
export interface PlaybackPrefs {
  /** How often each cue plays before playback moves on. */
  loopCount: number;
  /** Pause at the end of each cue. */
  autoPause: boolean;
  /** Items go on where they were left. */
  rememberProgress: boolean;
  /** Volume of the item's own sound while the learner reads along, 0 to 1. */
  readalongVol: number;
  /** 0.3 to 1, the picture as it is. */
  videoBrightness: number;
  /** The key for A-B loops is active. */
  blockRepeat: boolean;
}

export const DEFAULT_PLAYBACK_PREFS: PlaybackPrefs = {
  loopCount: 1,
  autoPause: false,
  rememberProgress: false,
  readalongVol: 0.5,
  videoBrightness: 1,
  blockRepeat: false,
};

const KEY = "talvo.playbackPrefs";

const prefs = preference<PlaybackPrefs>(KEY, readPrefs, JSON.stringify);

export const getPlaybackPrefs = prefs.get;
export const usePlaybackPrefs = prefs.use;

export function setPlaybackPrefs(change: Partial<PlaybackPrefs>): void {
  prefs.set({ ...prefs.get(), ...change });
}

// The wave window changes them too; only the other windows hear of it.
globalThis.addEventListener?.("storage", (event) => {
  if (event.key === KEY) prefs.reload();
});

function readPrefs(stored: string | null): PlaybackPrefs {
  return { ...DEFAULT_PLAYBACK_PREFS, ...storedRecord<PlaybackPrefs>(stored) };
}
