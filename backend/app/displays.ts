import type { Rect } from "../../desktop/shell.ts";

/** As much of a window must show that it can be seen and taken hold of. */
const HANDLE = 40;

/** The display on which most of a rectangle lies; the first where it lies on none. */
export function displayOf(rect: Rect, displays: Rect[]): Rect {
  return displays.reduce((best, display) => (area(rect, display) > area(rect, best) ? display : best));
}

export function isInView(rect: Rect, displays: Rect[]): boolean {
  return displays.some((display) => {
    const { width, height } = overlap(rect, display);
    return width >= HANDLE && height >= HANDLE;
  });
}

/** Moves a rectangle onto a display, and makes it smaller where it is too large for that. */
export function fitOnto(display: Rect, rect: Rect): Rect {
  const width = Math.min(rect.width, display.width);
  const height = Math.min(rect.height, display.height);
  const x = Math.max(display.x, Math.min(rect.x, display.x + display.width - width));
  const y = Math.max(display.y, Math.min(rect.y, display.y + display.height - height));
  return { x, y, width, height };
}

function area(a: Rect, b: Rect): number {
  const { width, height } = overlap(a, b);
  return width * height;
}

function overlap(a: Rect, b: Rect): { width: number; height: number } {
  const width = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const height = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  return { width: Math.max(0, width), height: Math.max(0, height) };
}
