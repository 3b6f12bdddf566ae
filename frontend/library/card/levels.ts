import type { TextKey } from "../../texts/tables.ts";

/** Beginner, intermediate and advanced, as items store them. */
export const LEVEL_VALUES = ["初级", "中级", "高级"] as const;

/** The text that shows a level; undefined for one that came with the item and is shown as it stands. */
export function levelKey(level: string | undefined): TextKey | undefined {
  const known = LEVEL_VALUES.find((value) => value === level);
  return known && `cloud.level.${known}`;
}
