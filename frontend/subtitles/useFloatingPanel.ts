import { type PointerEvent, type RefObject, useEffect, useRef, useState } from "react";
import { preference, storedRecord } from "../shell/preference.ts";

/** From the middle of the window, in pixels. */
const place = preference("subtitleEditor.pos", readPlace, JSON.stringify);

const SIZE = { w: 560, h: 384 };
const size = preference("subtitleEditor.size", readSize, JSON.stringify);
const MARGIN = { w: 32, h: 24 };
/** As much of the panel always stays in the window. */
const GRIP = 80;
const STORE_AFTER_MS = 250;

/** A panel that the learner moves by its head and resizes at its corner, and finds again where it was. */
export function useFloatingPanel(panel: RefObject<HTMLElement | null>) {
  const [offset, setOffset] = useState(place.get);
  const [firstSize] = useState(sizeInWindow);
  /** Where the panel would be with the pointer at the window's corner; null while it isn't dragged. */
  const grip = useRef<{ x: number; y: number } | null>(null);
  useStoredSize(panel);

  const head = {
    onPointerDown(event: PointerEvent) {
      if (event.button !== 0 || (event.target as Element).closest("button")) return;
      event.currentTarget.setPointerCapture(event.pointerId);
      grip.current = { x: offset.x - event.clientX, y: offset.y - event.clientY };
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      if (grip.current) setOffset({ x: grip.current.x + clientX, y: grip.current.y + clientY });
    },
    onPointerUp() {
      if (grip.current) place.set(offset);
      grip.current = null;
    },
    onPointerCancel() {
      grip.current = null;
    },
  };

  const { w, h } = firstSize;
  const left = (window.innerWidth - w) / 2 + offset.x;
  const top = (window.innerHeight - h) / 2 + offset.y;
  const style = {
    width: w,
    height: h,
    left: Math.min(Math.max(left, GRIP - w), window.innerWidth - GRIP),
    top: Math.min(Math.max(top, 0), window.innerHeight - GRIP),
  };
  return { head, style };
}

function useStoredSize(panel: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const element = panel.current;
    if (!element) return;
    let timer = 0;
    let first = true;
    const observer = new ResizeObserver(() => {
      clearTimeout(timer);
      // Told once at the beginning: nobody has chosen that size.
      if (!first) timer = window.setTimeout(store, STORE_AFTER_MS);
      first = false;
    });
    const store = () => size.set({ w: Math.round(element.offsetWidth), h: Math.round(element.offsetHeight) });
    observer.observe(element);
    return () => {
      clearTimeout(timer);
      observer.disconnect();
    };
  }, [panel]);
}

function sizeInWindow() {
  const { w, h } = size.get();
  return {
    w: Math.min(w, window.innerWidth - MARGIN.w),
    h: Math.min(h, window.innerHeight - MARGIN.h),
  };
}

function readPlace(stored: string | null) {
  const { x, y } = storedRecord<{ x: number; y: number }>(stored);
  return typeof x === "number" && typeof y === "number" ? { x, y } : { x: 0, y: 0 };
}

function readSize(stored: string | null) {
  const { w, h } = storedRecord<typeof SIZE>(stored);
  return { w: typeof w === "number" ? w : SIZE.w, h: typeof h === "number" ? h : SIZE.h };
}
