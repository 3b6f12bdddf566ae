/*
 * Draws a movable, resizable band over the picture. Pointer drags and arrow keys both become
 * distances in percent of the picture, which pulled applies to a band according to the grip; the
 * result goes to the control's change, and the band comes back from there.
 */
import { type KeyboardEvent, type PointerEvent, useRef } from "react";
import { useI18n } from "../shell/i18n.ts";
import styles from "./HardMask.module.css";
import { type Grip, pulled } from "./hardMaskGeometry.ts";
import type { HardMask as Band } from "./hardMaskStore.ts";
import type { HardMaskControl } from "./useHardMask.ts";

/** Percent of the picture for each press of an arrow key. */
const KEY_STEP = 1;

const ARROWS: Partial<Record<string, [right: number, down: number]>> = {
  ArrowLeft: [-KEY_STEP, 0],
  ArrowRight: [KEY_STEP, 0],
  ArrowUp: [0, -KEY_STEP],
  ArrowDown: [0, KEY_STEP],
};

/**
 * A band over subtitles that are part of the picture. It fills its positioned parent by percentages. Arrow keys
 * move it, with Shift they size it.
 */
export function HardMask({ control }: { control: HardMaskControl }) {
  const { t } = useI18n();
  const { band, change } = control;
  // Kept in a ref, as starting or ending a drag needs no redraw by itself.
  const drag = useRef<{ grip: Grip; x: number; y: number; band: Band } | null>(null);
  if (!band.on) return null;

  const onPointerDown = (event: PointerEvent<HTMLElement>) => {
    if (event.button !== 0) return;
    // Capture keeps the moves coming to this grip when the pointer leaves it.
    event.currentTarget.setPointerCapture(event.pointerId);
    const grip = event.currentTarget.dataset.grip as Grip;
    drag.current = { grip, x: event.clientX, y: event.clientY, band };
  };

  const onPointerMove = (event: PointerEvent<HTMLElement>) => {
    // The grip's parent is the band, and the band's offsetParent is the box that its percentages
    // refer to.
    const picture = event.currentTarget.parentElement?.offsetParent;
    if (!drag.current || !picture) return;
    const { grip, x, y, band: start } = drag.current;
    // 40 pixels on a picture 800 wide make 5 percent. The fallback of 1 avoids dividing by a width
    // of 0.
    const right = ((event.clientX - x) / (picture.clientWidth || 1)) * 100;
    const down = ((event.clientY - y) / (picture.clientHeight || 1)) * 100;
    // The distances count from the pointer's start, so they apply to the band as it was then; on
    // the current band they would add up with each move.
    change(pulled(start, grip, right, down));
  };

  const onKeyDown = (event: KeyboardEvent) => {
    const arrow = ARROWS[event.key];
    if (!arrow) return;
    // The arrows are the player's otherwise.
    event.stopPropagation();
    event.preventDefault();
    change(pulled(band, event.shiftKey ? "corner" : "band", ...arrow));
  };

  const grip = (name: Grip) => ({
    type: "button" as const,
    "data-grip": name,
    onPointerDown,
    onPointerMove,
    // Runs on release and on a cancelled pointer alike, so later moves without a press change
    // nothing.
    onLostPointerCapture() {
      drag.current = null;
    },
  });

  return (
    <div
      className={styles.band}
      style={{ left: `${band.left}%`, top: `${band.top}%`, width: `${band.w}%`, height: `${band.h}%` }}
    >
      <button {...grip("band")} title={t("player.hardMaskDrag")} onKeyDown={onKeyDown}>
        <span>{t("player.hardMaskDragShort")}</span>
      </button>
      <button {...grip("right")} tabIndex={-1} aria-hidden="true" />
      <button {...grip("bottom")} tabIndex={-1} aria-hidden="true" />
      <button {...grip("corner")} tabIndex={-1} aria-hidden="true" />
    </div>
  );
}
