/*
 * Keeps one mask per item as JSON text among the stored preferences and reads it back field by
 * field, so that an entry lacking some fields still gives a complete mask.
 */
import { storedRecord, storedText, storeText } from "../shell/preference.ts";

/** The band that hides subtitles burned into an item's picture. Lengths are percent of the picture's box. */
export interface HardMask {
  on: boolean;
  top: number;
  left: number;
  w: number;
  h: number;
}

const DEFAULT_HARD_MASK: HardMask = { on: false, top: 74, left: 6, w: 88, h: 20 };

export function loadHardMask(itemId: string): HardMask {
  const { on, top, left, w, h } = storedRecord<HardMask>(storedText(keyOf(itemId)));
  // Without a numeric top and height the rest of the entry is dropped too. The copy keeps a
  // caller's changes out of the shared default.
  if (typeof top !== "number" || typeof h !== "number") return { ...DEFAULT_HARD_MASK };
  return {
    on: Boolean(on),
    top,
    left: typeof left === "number" ? left : DEFAULT_HARD_MASK.left,
    w: typeof w === "number" ? w : DEFAULT_HARD_MASK.w,
    h,
  };
}

export function saveHardMask(itemId: string, mask: HardMask): void {
  storeText(keyOf(itemId), JSON.stringify(mask));
}

function keyOf(itemId: string): string {
  return `player.hardmask.${itemId}`;
}
