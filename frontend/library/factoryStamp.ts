import { useStore } from "zustand";
import { createStore } from "zustand/vanilla";
import type { LibraryItem } from "../../common/library.ts";
import type { IconName } from "../shell/controls/Icon.tsx";
import { jt } from "../shell/i18n.ts";

/** A station of the subtitle factory, armed like a stamp: every card that is clicked goes to it. */
export interface FactoryStamp {
  /** The station's kind: "gen", "align", "translate" or "nvna", which breaks subtitles down. */
  kind: string;
  /** In the current language. */
  name: string;
  icon: IconName;
}

type Apply = (kind: string, item: LibraryItem) => void;

const armed = createStore<FactoryStamp | null>(() => null);
let apply: Apply | null = null;

export const getStampFac = armed.getState;
export const setStampFac = (stamp: FactoryStamp | null) => armed.setState(stamp, true);
export const useStampFac = () => useStore(armed);

/** The factory says what happens to a stamped item. */
export function setFactoryApply(next: Apply | null): void {
  apply = next;
}

export function applyFactoryTo(kind: string, item: LibraryItem): void {
  apply?.(kind, item);
}

/** True, or why the station has no use for the item. */
export function facAccepts(kind: string, item: LibraryItem): true | string {
  const subtitled = Boolean(item.subtitlePath);
  switch (kind) {
    case "gen":
      return !subtitled || jt("factory.reason.hasSub");
    case "align":
      return subtitled || jt("factory.reason.noSubAlign");
    case "translate":
      return subtitled || jt("factory.reason.noSubTranslate");
    case "nvna":
      return subtitled || jt("factory.reason.noSubParse");
    default:
      return true;
  }
}
