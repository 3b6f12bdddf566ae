import { useEffect, useEffectEvent } from "react";
import { talvo } from "../../bridge/talvo.ts";
import { mediaSrc, toMediaUrl } from "../shell/mediaAddress.ts";
import type { Playback } from "./playback.ts";
import { getPlaybackPrefs } from "./playbackPrefs.ts";
import { setVideoPos } from "./videoPosition.ts";

const SAVE_EVERY_MS = 5000;

/** Loads a file into the player and, as long as it is there, stores the learner's place in it. */
export function useMediaSource(
  playback: Playback,
  itemId: string,
  path: string,
  onMissing: () => void,
): void {
  const tellMissing = useEffectEvent(onMissing);
  useEffect(() => {
    const { media } = playback;
    if (!media) return;
    let wanted = true;
    const load = async () => {
      // The browser would complain on the console about a file that has gone.
      const exists = await talvo.library.fileExists(path).catch(() => true);
      if (!wanted) return;
      if (exists) media.src = mediaSrc(toMediaUrl(path));
      else tellMissing();
    };
    void load();

    const savePlace = () => {
      const { rememberProgress } = getPlaybackPrefs();
      if (rememberProgress && media.currentTime > 1 && !media.ended) setVideoPos(itemId, media.currentTime);
    };
    const timer = setInterval(savePlace, SAVE_EVERY_MS);
    window.addEventListener("pagehide", savePlace);
    return () => {
      wanted = false;
      clearInterval(timer);
      window.removeEventListener("pagehide", savePlace);
      savePlace();
      // Without this, the decoder and what it has loaded stay until the element is collected.
      media.removeAttribute("src");
      media.load();
    };
  }, [playback, itemId, path]);
}
