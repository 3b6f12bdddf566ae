import { useEffect, useEffectEvent, useSyncExternalStore } from "react";
import type { Cue } from "../../common/cue.ts";
import type { Playback, PlaybackState } from "./playback.ts";
import { displayedCue } from "./playerCues.ts";

/** What the selector picks of a player's state; the component redraws only when that changes. */
export function usePlayback<T>(playback: Playback, selector: (state: PlaybackState) => T): T {
  return useSyncExternalStore(playback.subscribe, () => selector(playback.getState()));
}

/** The cue on display; redraws only when another one comes. */
export function useDisplayedCue(playback: Playback, cues: Cue[]): Cue | null {
  return usePlayback(playback, ({ time }) => displayedCue(cues, time));
}

/** Tells when another cue is on display, or none, without a redraw of its own. */
export function useOnNewLine(playback: Playback, cues: Cue[], onNewLine: () => void): void {
  const tell = useEffectEvent(onNewLine);
  useEffect(() => {
    let shown = displayedCue(cues, playback.getState().time);
    return playback.subscribe(() => {
      const cue = displayedCue(cues, playback.getState().time);
      if (cue === shown) return;
      shown = cue;
      tell();
    });
  }, [playback, cues]);
}
