/*
 * Builds menu entries from the subtitle list's preferences. The entries hold no state: they show
 * the values they were built from, and a click writes new ones through setSubListPrefs, so a menu
 * has to be built again to show the change.
 */
import type { Translate } from "../shell/i18n.ts";
import type { TextKey } from "../texts/tables.ts";
import type { MenuItem, MenuItems } from "./NestedMenu.tsx";
import { nextIn } from "./nextIn.ts";
import { type SubListPrefs, setSubListPrefs } from "./subListPrefs.ts";

const FS_STEPS = [0.88, 1, 1.15, 1.32] as const;

/** Text size of the subtitle list: an entry of the players' menus. */
export function listFontSizeItem({ listFontScale }: SubListPrefs, t: Translate): MenuItem {
  // Matches within 0.01, as a stored fraction need not equal a step exactly. A scale between
  // steps, such as 1.05, gives undefined; nextIn doesn't find that in the list, so the click goes
  // to the first step, 0.88.
  const step = FS_STEPS.find((each) => Math.abs(each - listFontScale) < 0.01);
  return {
    kind: "cycle",
    label: t("player.listFontSize"),
    value: t(fsKey(listFontScale)),
    onClick: () => setSubListPrefs({ listFontScale: nextIn<number | undefined>(FS_STEPS, step) }),
  };
}

function fsKey(scale: number): TextKey {
  if (scale < 0.95) return "player.fsSmall";
  if (scale < 1.08) return "player.fsNormal";
  return scale < 1.25 ? "player.fsLarge" : "player.fsXLarge";
}

/** Where the subtitle list is cut into segments: entries of the players' menus. */
export function segmentMenuItems({ segMode }: SubListPrefs, t: Translate): MenuItems {
  return [
    {
      kind: "action",
      label: t("player.turnOffSeg"),
      onClick: () => setSubListPrefs({ segments: false }),
      back: true,
    },
    {
      kind: "cycle",
      label: t("player.segMode"),
      value: t(segMode === "custom" ? "player.segCustom" : "player.segAuto"),
      onClick: () => setSubListPrefs({ segMode: segMode === "auto" ? "custom" : "auto" }),
    },
    segMode === "custom" && {
      kind: "custom",
      render: () => <small lang="zh-CN">右键句子 → 设为 / 取消段首</small>,
    },
  ];
}
