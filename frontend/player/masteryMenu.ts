import type { Translate } from "../shell/i18n.ts";
import type { MenuItems } from "./NestedMenu.tsx";
import { nextIn } from "./nextIn.ts";
import { type SubListPrefs, setSubListPrefs } from "./subListPrefs.ts";

/** Replays after which a line can be marked; 0 is never. */
const REP_YELLOW = [0, 2, 3, 4] as const;
const REP_RED = [0, 2, 3, 4, 5] as const;

/** When lines are marked by themselves: entries of the players' menus. */
export function masteryAutoItems(prefs: SubListPrefs, t: Translate): MenuItems {
  const { masteryAutoOk, masteryAutoHard, masteryReplayN, masteryReplayHardN } = prefs;
  return [
    {
      kind: "action",
      label: t("player.turnOffAutoMark"),
      onClick: () => setSubListPrefs({ masteryAuto: false }),
      back: true,
    },
    { kind: "title", label: t("player.mOk"), dot: "ok" },
    {
      kind: "toggle",
      label: t("player.masteryAutoOk"),
      on: masteryAutoOk,
      onToggle: () => setSubListPrefs({ masteryAutoOk: !masteryAutoOk }),
    },
    { kind: "title", label: t("player.mRep"), dot: "rep" },
    {
      kind: "cycle",
      label: t("player.masteryReplayN"),
      value: repVal(masteryReplayN, t),
      onClick: () => setYellow(prefs, nextIn<number>(REP_YELLOW, masteryReplayN)),
    },
    { kind: "title", label: t("player.mHard"), dot: "hard" },
    {
      kind: "toggle",
      label: t("player.masteryAutoHard"),
      on: masteryAutoHard,
      onToggle: () => setSubListPrefs({ masteryAutoHard: !masteryAutoHard }),
    },
    {
      kind: "cycle",
      label: t("player.masteryReplayN"),
      value: repVal(masteryReplayHardN, t),
      onClick: () => setRed(prefs, nextIn<number>(REP_RED, masteryReplayHardN)),
    },
  ];
}

/** Replays for "shaky". "Didn't get it" always takes more of them and moves up where it has to. */
export function setYellow({ masteryReplayHardN: red }: SubListPrefs, n: number): void {
  const collides = n > 0 && red > 0 && red <= n;
  setSubListPrefs({ masteryReplayN: n, ...(collides && { masteryReplayHardN: n + 1 }) });
}

/** Replays for "didn't get it". "Shaky" moves down where it has to, and off where nothing is left below. */
export function setRed({ masteryReplayN: yellow }: SubListPrefs, n: number): void {
  const collides = n > 0 && yellow > 0 && yellow >= n;
  setSubListPrefs({ masteryReplayHardN: n, ...(collides && { masteryReplayN: n > 2 ? n - 1 : 0 }) });
}

function repVal(n: number, t: Translate): string {
  return n > 0 ? t("player.times", { n }) : t("player.off");
}
