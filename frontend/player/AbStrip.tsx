/*
 * Draws an A–B loop as a strip, with a mark at each end, a span between them and a playhead, all
 * placed as percentages of the duration. The playhead selects the time itself, so the strip need
 * not follow every tick.
 */
import type { CSSProperties } from "react";
import styles from "./AbStrip.module.css";
import type { Playback } from "./playback.ts";
import { usePlayback } from "./usePlayback.ts";

/** Where the loop lies in the item, and where in it playback is. */
export function AbStrip({ playback }: { playback: Playback }) {
  const loop = usePlayback(playback, (state) => state.loop);
  const duration = usePlayback(playback, (state) => state.duration);
  // The duration divides below, so nothing is drawn while it is 0.
  if (!loop || !duration) return null;
  // While b is null, only the mark at a and the playhead appear.
  const { a, b } = loop;
  return (
    <div className={styles.strip} aria-hidden="true">
      {b !== null && (
        <i className={styles.span} style={{ ...at(a / duration), width: percent((b - a) / duration) }} />
      )}
      <i className={styles.end} style={at(a / duration)} />
      {b !== null && <i className={styles.end} style={at(b / duration)} />}
      <Playhead playback={playback} />
    </div>
  );
}

function Playhead({ playback }: { playback: Playback }) {
  // Capped at the right end; 30 of 120 seconds gives 0.25, so left is 25%.
  const share = usePlayback(playback, ({ time, duration }) => Math.min(1, time / duration));
  return <i className={styles.playhead} style={at(share)} />;
}

function at(share: number): CSSProperties {
  return { left: percent(share) };
}

function percent(share: number): string {
  return `${share * 100}%`;
}
