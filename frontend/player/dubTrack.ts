import type { LibraryItem } from "../../common/library.ts";
import type { Playback } from "./playback.ts";

/** Whether the item's lines are spoken by the cloned voice instead of the original sound. */
export interface DubControl {
  on: boolean;
  toggle(): void;
}

/** Null for items without a dubbed track. */
export function useDubTrack(_playback: Playback, _item: LibraryItem): DubControl | null {
  return null;
}
