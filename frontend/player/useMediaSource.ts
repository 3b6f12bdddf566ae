import { useEffect } from "react";
import { mediaSrc, toMediaUrl } from "../shell/mediaAddress.ts";
import type { Playback } from "./playback.ts";
import { getPlaybackPrefs } from "./playbackPrefs.ts";
import { setVideoPos } from "./videoPosition.ts";

const SAVE_EVERY_MS = 5000;

/** Loads a file into the player and, as long as it is there, stores the learner's place in it. */
export function useMediaSource(playback: Playback, itemId: string, path: string): void {
  useEffect(() => {
    const { media } = playback;
    if (!media) return;
    media.src = mediaSrc(toMediaUrl(path));

    const savePlace = () => {
      const { rememberProgress } = getPlaybackPrefs();
      if (rememberProgress && media.currentTime > 1 && !media.ended) setVideoPos(itemId, media.currentTime);
    };
    const timer = setInterval(savePlace, SAVE_EVERY_MS);
    window.addEventListener("pagehide", savePlace);
    return () => {
      clearInterval(timer);
      window.removeEventListener("pagehide", savePlace);
      savePlace();
      // Without this, the decoder and what it has loaded stay until the element is collected.
      media.removeAttribute("src");
      media.load();
    };
  }, [playback, itemId, path]);
}
