import type { HardMaskControl } from "./useHardMask.ts";

/** A band over subtitles that are part of the picture. It fills its positioned parent by percentages. */
export function HardMask(_props: { control: HardMaskControl }) {
  return null;
}
