/*
 * Runs the menu's replay thresholds and list text size against the shared preference store: each
 * test chooses or clicks, then reads back what was stored. The threshold tests guard one rule:
 * masteryReplayN stays below masteryReplayHardN unless one of them is 0, which means never.
 */
import { expect, test } from "vitest";
import { translate } from "../shell/i18n.ts";
import { listFontSizeItem } from "./listMenu.tsx";
import { masteryAutoItems, setRed, setYellow } from "./masteryMenu.ts";
import { DEFAULT_SUBLIST_PREFS, getSubListPrefs, setSubListPrefs } from "./subListPrefs.ts";

const t = (key: Parameters<typeof translate>[1], vars?: Parameters<typeof translate>[2]) =>
  translate("en", key, vars);

// The threshold just chosen wins and the other gives way: hard set to 3 pushes rep from 3 to 2,
// hard set to 2 turns rep off, and rep set to 4 lifts a hard 4 to 5. A hard 0 stays 0.
test.each([
  // rep and hard before, the choice, rep and hard after
  [3, 5, setRed, 2, [0, 2]],
  [3, 5, setRed, 3, [2, 3]],
  [3, 5, setRed, 0, [3, 0]],
  [0, 5, setRed, 2, [0, 2]],
  [3, 4, setYellow, 4, [4, 5]],
  [3, 5, setYellow, 4, [4, 5]],
  [3, 0, setYellow, 4, [4, 0]],
  [3, 2, setYellow, 0, [0, 2]],
])("rep %i, hard %i: %o with %i", (masteryReplayN, masteryReplayHardN, choose, n, after) => {
  setSubListPrefs({ masteryReplayN, masteryReplayHardN });
  choose(getSubListPrefs(), n);
  expect([getSubListPrefs().masteryReplayN, getSubListPrefs().masteryReplayHardN]).toEqual(after);
});

test("repeated clicks go through every threshold and never let the two marks meet", () => {
  setSubListPrefs(DEFAULT_SUBLIST_PREFS);
  const seen = new Set<number>();
  for (let click = 0; click < 10; click++) {
    // Fetched anew for each click, so that the item starts from the thresholds which the click
    // before has stored.
    const hard = masteryAutoItems(getSubListPrefs(), t).at(-1);
    if (hard && hard.kind === "cycle") hard.onClick();
    const { masteryReplayN, masteryReplayHardN } = getSubListPrefs();
    seen.add(masteryReplayHardN);
    if (masteryReplayN && masteryReplayHardN) expect(masteryReplayN).toBeLessThan(masteryReplayHardN);
  }
  expect([...seen].sort()).toEqual([0, 2, 3, 4, 5]);
});

test.each([
  [0.88, "Small", 1],
  [1.1, "Large", 0.88],
  [1.32, "Extra large", 0.88],
])("list text at %d is %s and steps to %d", (listFontScale, value, next) => {
  const item = listFontSizeItem({ ...DEFAULT_SUBLIST_PREFS, listFontScale }, t);
  expect(item).toMatchObject({ kind: "cycle", value });
  if (item.kind === "cycle") item.onClick();
  expect(getSubListPrefs().listFontScale).toBe(next);
});
