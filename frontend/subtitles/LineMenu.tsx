/*
 * Builds and shows the context menu of one subtitle line. The items are the marks, if mastery is
 * on, followed by clearing the looked-up words and toggling a segment break where these apply. The
 * list panel calls the same item builder before it opens the menu, to learn whether there is
 * anything to show.
 */
import { useEffect, useEffectEvent } from "react";
import { clearLookups } from "../player/lookups.ts";
import { type Mark, setMark } from "../player/mastery.ts";
import type { SubListPrefs } from "../player/subListPrefs.ts";
import { ContextMenu, type ContextMenuItem } from "../shell/controls/ContextMenu.tsx";
import { Icon } from "../shell/controls/Icon.tsx";
import { type Translate, useI18n } from "../shell/i18n.ts";
import styles from "./LineMenu.module.css";
import { toggleSegBreak } from "./segmentBreaks.ts";

/** What the menu of a line has to do with. */
export interface MenuLine {
  itemId: string;
  index: number;
  mark: Mark | null;
  hasNewWords: boolean;
  beginsSegment: boolean;
}

interface LineMenuProps {
  x: number;
  y: number;
  line: MenuLine;
  prefs: SubListPrefs;
  onClose: () => void;
}

export function LineMenu({ x, y, line, prefs, onClose }: LineMenuProps) {
  const { t } = useI18n();
  // Lets the listener below call the latest onClose without being added again on each draw.
  const close = useEffectEvent(onClose);
  useEffect(() => {
    // Scroll events of inner elements don't bubble, so they are caught in the capture phase. The
    // menu stands at fixed coordinates and would stay behind while its line moves away.
    window.addEventListener("scroll", close, true);
    return () => window.removeEventListener("scroll", close, true);
  }, []);
  return <ContextMenu x={x} y={y} items={lineMenuItems(line, prefs, t)} onClose={onClose} />;
}

const CTX_OPTS: readonly (Mark | null)[] = [null, "hard", "rep", "ok"];

/** Empty for a line with which nothing can be done now. */
export function lineMenuItems(line: MenuLine, prefs: SubListPrefs, t: Translate): ContextMenuItem[] {
  const { itemId, index } = line;
  const marks = CTX_OPTS.map((mark) => ({
    icon: <i className={styles.dot} data-mark={mark} />,
    label: (
      <span className={styles.mark} data-chosen={mark === line.mark || undefined}>
        {t(`sublist.mark.${mark ?? "none"}`)}
        {mark === line.mark && <Icon name="check" size={14} />}
      </span>
    ),
    onClick: () => setMark(itemId, index, mark),
  }));
  const others: ContextMenuItem[] = [];
  if (line.hasNewWords) {
    others.push({ label: t("sublist.clearWords"), onClick: () => clearLookups(itemId, index) });
  }
  // The first line has no line before it from which a break could part it.
  if (prefs.segments && prefs.segMode === "custom" && index > 0) {
    others.push({
      label: t(line.beginsSegment ? "sublist.unsegHere" : "sublist.segHere"),
      onClick: () => toggleSegBreak(itemId, index),
    });
  }
  if (!prefs.mastery) return others;
  // The separator stands before the first item after the marks; without marks there is nothing to
  // separate.
  return [...marks, ...others.map((item, i) => ({ ...item, separatorBefore: i === 0 }))];
}
