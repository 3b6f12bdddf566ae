import type { HardMask } from "./hardMaskStore.ts";

/** What the band is held by: itself, or one of its handles. */
export type Grip = "band" | "right" | "bottom" | "corner";

const LEAST_WIDTH = 8;
const LEAST_HEIGHT = 6;

/** The band after it was pulled at a grip by some percent of the picture. It stays within the picture. */
export function pulled(band: HardMask, grip: Grip, right: number, down: number): HardMask {
  const { left, top, w, h } = band;
  if (grip === "band") {
    return { ...band, left: clamp(left + right, 0, 100 - w), top: clamp(top + down, 0, 100 - h) };
  }
  return {
    ...band,
    w: grip === "bottom" ? w : clamp(w + right, LEAST_WIDTH, 100 - left),
    h: grip === "right" ? h : clamp(h + down, LEAST_HEIGHT, 100 - top),
  };
}

function clamp(value: number, least: number, most: number): number {
  return Math.max(least, Math.min(value, most));
}
