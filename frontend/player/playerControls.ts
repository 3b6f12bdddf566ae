import type { Cue } from "../../common/cue.ts";

/** What a player hands to its page. */
export interface PlayerControls {
  play(): void;
  pause(): void;
  togglePlay(): void;
  seek(seconds: number): void;
  /** Plays the current cue again. */
  replayActiveCue(): void;
  replayCue(cue: Cue): void;
  /** 0 without media. */
  getCurrentTime(): number;
  /** Null between cues. */
  getActiveCue(): Cue | null;
  setRate(rate: number): void;
  /** 0 to 1. */
  setVolume(volume: number): void;
  openMenu(): void;
}

/** What the page's menu shows and switches of the player. */
export interface PlayerMenuContext {
  hardMaskOn: boolean;
  toggleHardMask(): void;
  /** Whether the wave window is open, and the way to open and close it; absent where there is none. */
  waveOn?: boolean;
  toggleWave?(): void;
}
