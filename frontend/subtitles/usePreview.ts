import { useEffect, useRef } from "react";
import type { PlayerControls } from "../player/playerControls.ts";

const CHECK_MS = 30;
const TOLERANCE = 0.02;
/** Further from the piece than this, the learner has gone somewhere else. */
const AWAY = 0.5;
const SOON_MS = 250;

/** Plays pieces of a film, one at a time. */
export function usePreview(controls: PlayerControls | null) {
  const check = useRef(0);
  const start = useRef(0);
  const stop = () => {
    clearInterval(check.current);
    clearTimeout(start.current);
  };
  useEffect(() => stop, []);

  const play = (from: number, to: number) => {
    if (!controls || to <= from) return;
    stop();
    controls.seek(from);
    controls.play();
    check.current = window.setInterval(() => {
      const time = controls.getCurrentTime();
      const away = time < from - AWAY || time > to + AWAY;
      if (!away && time < to - TOLERANCE) return;
      clearInterval(check.current);
      if (!away) controls.pause();
    }, CHECK_MS);
  };

  return {
    play,
    /** After a moment, unless another piece comes first. */
    playSoon(from: number, to: number) {
      clearTimeout(start.current);
      start.current = window.setTimeout(() => play(from, to), SOON_MS);
    },
  };
}
