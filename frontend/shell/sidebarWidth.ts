import { type KeyboardEvent, type PointerEvent, useRef, useState } from "react";
import { storedText, storeText } from "./preference.ts";

export const SIDEBAR_MIN = 150;
export const SIDEBAR_MAX = 230;
export const SIDEBAR_DEFAULT = 200;
export const SIDEBAR_MIN_NAV = 72;
/** A narrower navigation is drawn as a rail of icons. */
export const SIDEBAR_RAIL_MAX = 128;
const SIDEBAR_LIST_DEFAULT = 300;
const LIST_MAX_FRACTION = 0.6;
/** How far an arrow key moves the edge. */
const KEY_STEP = 10;

/** Where the navigation's width is stored. */
export const NAV_WIDTH_KEY = "ui.sidebarWidth";
const LIST_FRACTION_KEY = "ui.sidebarListFrac";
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

  /** Takes the distance between the window's edge and the sidebar's inner one, and answers what to store. */
  const resize = (distance: number): number => {
    if (!listMode) {
      const width = clampNav(Math.round(distance));
      setNavWidth(width);
      return width;
    }
    const windowWidth = window.innerWidth || 1;
    const width = Math.min(windowWidth * LIST_MAX_FRACTION, Math.max(SIDEBAR_MIN, distance));
    setListFraction(width / windowWidth);
    return width / windowWidth;
  };
  const store = (value: number) => storeText(listMode ? LIST_FRACTION_KEY : NAV_WIDTH_KEY, String(value));

  const handle = {
    onPointerDown: (event: PointerEvent) => {
      event.preventDefault();
      event.currentTarget.setPointerCapture(event.pointerId);
      dragged.current = listMode ? listFraction : navWidth;
    },
    onPointerMove: (event: PointerEvent) => {
      if (dragged.current === null) return;
      dragged.current = resize(onRight ? window.innerWidth - event.clientX : event.clientX);
    },
    onPointerUp: () => {
      if (dragged.current !== null) store(dragged.current);
      dragged.current = null;
    },
    onPointerCancel: () => {
      dragged.current = null;
    },
    onKeyDown: (event: KeyboardEvent) => {
      const step = { ArrowLeft: -KEY_STEP, ArrowRight: KEY_STEP }[event.key];
      const sidebar = event.currentTarget.parentElement;
      if (!step || !sidebar) return;
      event.preventDefault();
      event.stopPropagation();
      store(resize(sidebar.offsetWidth + (onRight ? -step : step)));
    },
  };

  const width = listMode
    ? `clamp(${SIDEBAR_MIN}px, ${(listFraction * 100).toFixed(3)}vw, ${LIST_MAX_FRACTION * 100}vw)`
    : `${navWidth}px`;
  /** For people who don't see it. */
  const percent = Math.round(100 * (listMode ? listFraction : navWidth / SIDEBAR_MAX));
  return { width, percent, rail: !listMode && navWidth < SIDEBAR_RAIL_MAX, handle };
}

function storedNavWidth(): number {
  const width = Number.parseInt(storedText(NAV_WIDTH_KEY) ?? "", 10);
  return Number.isFinite(width) ? clampNav(width) : SIDEBAR_DEFAULT;
}

function storedListFraction(): number {
  const fraction = Number.parseFloat(storedText(LIST_FRACTION_KEY) ?? "");
  if (fraction > 0 && fraction < 1) return fraction;
  const oldWidth = Number.parseInt(storedText(OLD_LIST_KEY) ?? "", 10);
  return (oldWidth > 0 ? oldWidth : SIDEBAR_LIST_DEFAULT) / (window.innerWidth || 1280);
}

function clampNav(width: number): number {
  return Math.min(SIDEBAR_MAX, Math.max(SIDEBAR_MIN_NAV, width));
}
