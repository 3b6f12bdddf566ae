import { useState } from "react";
import type { Cue } from "../../common/cue.ts";
import type { Playback } from "./playback.ts";
import { getSubListPrefs } from "./subListPrefs.ts";
import { useOnNewLine } from "./usePlayback.ts";

/** The peek key: shows a masked line until the next one comes, or the key is pressed again. */
export function usePeek(playback: Playback, cues: Cue[]): { peek: boolean; togglePeek: () => void } {
  const [peek, setPeek] = useState(false);
  useOnNewLine(playback, cues, () => setPeek(false));
  const togglePeek = () => {
    const { mask, captionKeyPeek, autoReveal, captionRevealOnPause } = getSubListPrefs();
    if (mask && captionKeyPeek && !autoReveal && !captionRevealOnPause) setPeek(!peek);
  };
  return { peek, togglePeek };
}
