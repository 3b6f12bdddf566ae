import { preference } from "../shell/preference.ts";

/** Width of the picture in theater mode, as a fraction of the window's width. */
const width = preference<number>("talvo.theaterWidth", (stored) => {
  const fraction = Number.parseFloat(stored ?? "");
  return Number.isFinite(fraction) ? clamp(fraction) : 1;
});

export const getTheaterWidth = width.get;
export const useTheaterWidth = width.use;

export function setTheaterWidth(fraction: number): void {
  if (clamp(fraction) !== width.get()) width.set(clamp(fraction));
}

function clamp(fraction: number): number {
  return Math.min(1, Math.max(0.3, fraction));
}
