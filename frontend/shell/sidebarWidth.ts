import { type PointerEvent, useRef, useState } from "react";
import { storedText, storeText } from "./preference.ts";

export const SIDEBAR_MIN = 150;
export const SIDEBAR_MAX = 230;
export const SIDEBAR_DEFAULT = 200;
export const SIDEBAR_MIN_NAV = 72;
/** A narrower navigation is drawn as a rail of icons. */
export const SIDEBAR_RAIL_MAX = 128;
const SIDEBAR_LIST_DEFAULT = 300;
const LIST_MAX_FRACTION = 0.6;

const NAV_KEY = "ui.sidebarWidth";
const LIST_KEY = "ui.sidebarListFrac";
/** Written by earlier releases, in pixels. */
const OLD_LIST_KEY = "ui.sidebarListWidth";

/**
 * The sidebar's width: the navigation's in pixels, a side list's as a fraction of the window, so
 * that it follows the window's size.
 */
export function useSidebarWidth(listMode: boolean, onRight: boolean) {
  const [navWidth, setNavWidth] = useState(storedNavWidth);
  const [listFraction, setListFraction] = useState(storedListFraction);
  const dragged = useRef<number | null>(null);

  const handle = {
    onPointerDown: (event: PointerEvent) => {
      event.preventDefault();
      event.currentTarget.setPointerCapture(event.pointerId);
      dragged.current = listMode ? listFraction : navWidth;
    },
    onPointerMove: (event: PointerEvent) => {
      if (dragged.current === null) return;
      if (listMode) {
        const windowWidth = window.innerWidth || 1;
        const pointer = onRight ? windowWidth - event.clientX : event.clientX;
        const width = Math.min(windowWidth * LIST_MAX_FRACTION, Math.max(SIDEBAR_MIN, pointer));
        dragged.current = width / windowWidth;
        setListFraction(dragged.current);
      } else {
        dragged.current = clampNav(Math.round(event.clientX));
        setNavWidth(dragged.current);
      }
    },
    onPointerUp: () => {
      if (dragged.current !== null) storeText(listMode ? LIST_KEY : NAV_KEY, String(dragged.current));
      dragged.current = null;
    },
    onPointerCancel: () => {
      dragged.current = null;
    },
  };

  const width = listMode
    ? `clamp(${SIDEBAR_MIN}px, ${(listFraction * 100).toFixed(3)}vw, ${LIST_MAX_FRACTION * 100}vw)`
    : `${navWidth}px`;
  return { width, rail: !listMode && navWidth < SIDEBAR_RAIL_MAX, handle };
}

function storedNavWidth(): number {
  const width = Number.parseInt(storedText(NAV_KEY) ?? "", 10);
  return Number.isFinite(width) ? clampNav(width) : SIDEBAR_DEFAULT;
}

function storedListFraction(): number {
  const fraction = Number.parseFloat(storedText(LIST_KEY) ?? "");
  if (fraction > 0 && fraction < 1) return fraction;
  const oldWidth = Number.parseInt(storedText(OLD_LIST_KEY) ?? "", 10);
  return (oldWidth > 0 ? oldWidth : SIDEBAR_LIST_DEFAULT) / (window.innerWidth || 1280);
}

function clampNav(width: number): number {
  return Math.min(SIDEBAR_MAX, Math.max(SIDEBAR_MIN_NAV, width));
}
