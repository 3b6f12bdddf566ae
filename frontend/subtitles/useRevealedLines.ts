/*
 * Decides for each line of a masked list whether its text is hidden. Revealed line indexes gather
 * in one set, filled by the caller or by playback, and the current line can show without being in
 * it.
 */
import { useEffect, useState } from "react";
import type { Cue } from "../../common/cue.ts";
import type { SubListPrefs } from "../player/subListPrefs.ts";

interface Listener {
  cues: Cue[];
  activeIndex: number;
  paused: boolean;
  keyPeek: boolean;
}

const NONE: ReadonlySet<number> = new Set();

/** Which lines of a masked list can be read, and the way to reveal one. */
export function useRevealedLines(prefs: SubListPrefs, { cues, activeIndex, paused, keyPeek }: Listener) {
  const { mask, autoReveal, captionRevealOnPause, keepRevealed } = prefs;
  const showsCurrent = autoReveal || (captionRevealOnPause ? paused : keyPeek);

  const [revealed, setRevealed] = useState(NONE);
  const [seen, setSeen] = useState({ cues, activeIndex, keepRevealed });
  // Resetting during render makes React render again at once, so new cues never appear with old
  // indexes revealed.
  if (seen.cues !== cues || seen.activeIndex !== activeIndex || seen.keepRevealed !== keepRevealed) {
    setSeen({ cues, activeIndex, keepRevealed });
    if (seen.cues !== cues || !keepRevealed) setRevealed(NONE);
  }

  const keepsCurrent = keepRevealed && showsCurrent && activeIndex >= 0;
  useEffect(() => {
    if (keepsCurrent) setRevealed((lines) => withLine(lines, activeIndex));
  }, [keepsCurrent, activeIndex, cues]); // other cues start with none revealed

  const isMasked = (line: number) => mask && !revealed.has(line) && !(showsCurrent && line === activeIndex);
  return { isMasked, setRevealed };
}

export function withLine(lines: ReadonlySet<number>, line: number): ReadonlySet<number> {
  // Returning the same set lets React skip a needless render.
  return lines.has(line) ? lines : new Set([...lines, line]);
}
