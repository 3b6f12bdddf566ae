/*
 * Ties a slider to playback: it follows the playing time until the user takes hold of it, then
 * shows the user's own target while seeking there.
 */
import { useState } from "react";
import { Slider } from "../shell/controls/Slider.tsx";
import { formatTime } from "../shell/format.ts";
import { useI18n } from "../shell/i18n.ts";
import type { Playback } from "./playback.ts";
import { giveKeysBack } from "./playerKeys.ts";
import styles from "./SeekBar.module.css";
import { usePlayback } from "./usePlayback.ts";

/** Shows where playback is, and seeks while it is dragged. */
export function SeekBar({ playback }: { playback: Playback }) {
  const { t } = useI18n();
  const time = usePlayback(playback, (state) => state.time);
  const duration = usePlayback(playback, (state) => state.duration);
  const [dragged, setDragged] = useState<number | null>(null);
  // During a drag the target wins over the clock. With playback at 40 and the thumb at 12.5 it
  // shows 12.5, and a target of 0 counts too, since only null falls through to time.
  const value = dragged ?? time;

  // Also runs on key up, because a change made by keyboard sets dragged as well.
  const drop = () => {
    setDragged(null);
    giveKeysBack();
  };

  return (
    <Slider
      className={styles.seek}
      max={duration}
      step={0.1}
      value={value}
      label={t("player.position")}
      valueText={formatTime(value)}
      onPointerDown={() => setDragged(time)}
      onChange={(target) => {
        setDragged(target);
        playback.seek(target);
      }}
      onPointerUp={drop}
      onPointerCancel={drop}
      onKeyUp={drop}
    />
  );
}
