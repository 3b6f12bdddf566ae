import { useEffect } from "react";
import type { LibraryItem } from "../../common/library.ts";
import { mediaSrc, toMediaUrl } from "../shell/mediaAddress.ts";
import { switchPreference } from "../shell/preference.ts";
import type { Playback } from "./playback.ts";

/** Whether the item's lines are spoken by the cloned voice instead of the original sound. */
export interface DubControl {
  on: boolean;
  toggle(): void;
}

const dubPlay = switchPreference("dub.play", false);

/** Null for items without a dubbed track. */
export function useDubTrack(playback: Playback, item: LibraryItem): DubControl | null {
  const on = dubPlay.use();
  const { id, dubPath } = item;
  // By its id, since another item has another media element.
  useEffect(() => {
    const { media } = playback;
    if (!media || !dubPath || !on) return;
    return keepInStep(media, new Audio(mediaSrc(toMediaUrl(dubPath))));
  }, [playback, id, dubPath, on]);
  return dubPath ? { on, toggle: () => dubPlay.set(!on) } : null;
}

/** Seconds that the two may be apart before it can be heard. */
const LARGEST_DRIFT = 0.3;

/** Lets the dub speak in place of the media's own sound, until the answered function is called. */
function keepInStep(media: HTMLMediaElement, dub: HTMLMediaElement): () => void {
  const takeTime = () => {
    dub.currentTime = media.currentTime;
  };
  const takeRate = () => {
    dub.playbackRate = media.playbackRate;
  };
  const takeVolume = () => {
    dub.volume = media.volume;
  };
  const play = () => {
    takeTime();
    // Where it has nothing more to say, it would begin again.
    if (media.currentTime >= dub.duration) return;
    // Refused when a pause comes before it has started, or without a readable file.
    dub.play().catch(() => {});
  };

  const events = new AbortController();
  const on = (name: string, listener: () => void) =>
    media.addEventListener(name, listener, { signal: events.signal });
  on("play", play);
  on("pause", () => dub.pause());
  on("seeking", takeTime);
  // Where the dub is over before the media, a jump back makes it speak again.
  on("seeked", () => (media.paused ? takeTime() : play()));
  on("ratechange", takeRate);
  on("volumechange", takeVolume);
  on("timeupdate", () => {
    if (Math.abs(dub.currentTime - media.currentTime) > LARGEST_DRIFT) takeTime();
  });

  media.muted = true;
  takeTime();
  takeRate();
  takeVolume();
  if (!media.paused) play();

  return () => {
    events.abort();
    media.muted = false;
    dub.pause();
    // Lets go of the file.
    dub.removeAttribute("src");
    dub.load();
  };
}
