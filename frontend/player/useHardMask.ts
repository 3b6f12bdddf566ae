/** An item's band over subtitles in the picture, and how to change it. */
export interface HardMaskControl {
  on: boolean;
  toggle(): void;
}

export function useHardMask(_itemId: string): HardMaskControl {
  return { on: false, toggle() {} };
}
