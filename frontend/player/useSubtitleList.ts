import { useEffect } from "react";
import type { Cue } from "../../common/cue.ts";
import { useStoreFields } from "../shell/store.tsx";
import { cueIndexAtTime } from "../subtitles/cueAtTime.ts";
import type { PlayerControls } from "./playerControls.ts";
import { setSubListPrefs, useSubListPrefs } from "./subListPrefs.ts";

/** Lets the sidebar list the lines of what is playing, for as long as it plays. */
export function useSubtitleList(
  itemId: string,
  cues: Cue[],
  cues2: Cue[],
  showZh: boolean,
  controls: PlayerControls | null,
): void {
  const { setSubListSession, setSubListActiveIndex, subListOpen } = useStoreFields(
    "setSubListSession",
    "setSubListActiveIndex",
    "subListOpen",
  );

  useEffect(() => {
    if (!cues.length || !controls) return;
    setSubListSession({ itemId, cues, cues2, showZh, playCue: controls.replayCue });
    return () => setSubListSession(null);
  }, [itemId, cues, cues2, showZh, controls, setSubListSession]);

  // Other lines than before, and the player may stand still.
  useEffect(() => {
    const time = controls?.getCurrentTime() ?? 0;
    setSubListActiveIndex(time > 0 ? cueIndexAtTime(cues, time) : -1);
  }, [cues, controls, setSubListActiveIndex]);

  // The current line is revealed in the list: without the list there is nothing to turn it off with.
  const { autoReveal } = useSubListPrefs();
  useEffect(() => {
    if (!subListOpen && autoReveal) setSubListPrefs({ autoReveal: false });
  }, [subListOpen, autoReveal]);
}
