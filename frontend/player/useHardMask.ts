/*
 * Holds the band of the current item in state and stores each change under that item's id, so that
 * it is there on the next visit.
 */
import { useState } from "react";
import { type HardMask, loadHardMask, saveHardMask } from "./hardMaskStore.ts";

/** An item's band over subtitles in the picture, and how to change it. */
export interface HardMaskControl {
  on: boolean;
  toggle(): void;
  band: HardMask;
  change(band: HardMask): void;
}

export function useHardMask(itemId: string): HardMaskControl {
  const [held, setHeld] = useState(() => ({ itemId, band: loadHardMask(itemId) }));
  // The component may stay while the item changes; setting state during the render makes React
  // start over with the new item's band before it draws the old one.
  if (held.itemId !== itemId) setHeld({ itemId, band: loadHardMask(itemId) });
  const { band } = held;
  const change = (changed: HardMask) => {
    saveHardMask(itemId, changed);
    setHeld({ itemId, band: changed });
  };
  return { on: band.on, toggle: () => change({ ...band, on: !band.on }), band, change };
}
