/*
 * Shows the current line's number and the total, following the playback time.
 */
import type { Cue } from "../../common/cue.ts";
import styles from "./CueCounter.module.css";
import type { Playback } from "./playback.ts";
import { cuePosition } from "./playerCues.ts";
import { usePlayback } from "./usePlayback.ts";

/** Which line of how many. */
export function CueCounter({ playback, cues }: { playback: Playback; cues: Cue[] }) {
  // A negative position is raised to 0, so with 40 cues it reads 1/40, not 0/40.
  const position = usePlayback(playback, ({ time }) => Math.max(0, cuePosition(cues, time)));
  return (
    <span className={styles.counter}>
      {position + 1}/{cues.length}
    </span>
  );
}
