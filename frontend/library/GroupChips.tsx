/*
 * Draws the row of filter chips above the library grid, with a count on each: one for everything,
 * then groups, then sources. Which rows appear depends on the view's group mode, the learner's
 * display settings and the counts. A click hands the chip's filter to the view, which also tells
 * which chip is pressed. A right click on a group's chip opens a menu whose entries pass that
 * group to the parent for renaming or deleting.
 */
import { type ReactNode, useState } from "react";
import type { LibraryGroup } from "../../common/library.ts";
import { ContextMenu } from "../shell/controls/ContextMenu.tsx";
import { Icon } from "../shell/controls/Icon.tsx";
import { useI18n } from "../shell/i18n.ts";
import type { TextKey } from "../texts/tables.ts";
import styles from "./GroupChips.module.css";
import { ALL, DEFAULT_SOURCE_ORDER, type LibraryFilter, loadOrder, sameFilter } from "./grouping.ts";
import type { LibraryView } from "./useLibraryView.ts";
import { useShowManualInAuto, useShowUngrouped } from "./viewPrefs.ts";

interface GroupChipsProps {
  view: LibraryView;
  total: number;
  groups: LibraryGroup[];
  onRename: (group: LibraryGroup) => void;
  onDelete: (group: LibraryGroup) => void;
}

/**
 * A source that has no entry here is shown by its raw name.
 */
const SOURCE_LABELS: Record<string, TextKey> = {
  local: "library.sourceLocal",
  download: "library.sourceDownload",
  cloud: "library.sourceCloud",
  tts: "library.sourceTts",
};

/** Narrows the grid to a group, or to what came from one source. */
export function GroupChips({ view, total, groups, onRename, onDelete }: GroupChipsProps) {
  const { t } = useI18n();
  const { counts, groupMode } = view;
  // The hook stands before the && so that it runs on each render; behind it, a count of 0 would
  // skip the call and break React's order of hooks. The same goes for the || below.
  const showUngrouped = useShowUngrouped() && counts.ungrouped > 0;
  const showGroups = useShowManualInAuto() || groupMode === "manual";
  // Read once when the component mounts, so an order stored later shows only after it mounts
  // again.
  const [sourceOrder] = useState(() => loadOrder("lib.sourceOrder", DEFAULT_SOURCE_ORDER));
  // The group whose menu is open and where the pointer was, or null while no menu is open.
  const [menu, setMenu] = useState<{ group: LibraryGroup; x: number; y: number } | null>(null);

  // Builds one chip. The filter written out as text serves as its key, since filter objects are
  // made anew on each render while their text stays the same. Only group chips pass the last
  // argument.
  const chip = (filter: LibraryFilter, label: string, count: number, group?: LibraryGroup) => (
    <button
      key={JSON.stringify(filter)}
      type="button"
      className={styles.chip}
      aria-pressed={sameFilter(filter, view.filter)}
      onClick={() => view.setFilter(filter)}
      onContextMenu={(event) => {
        // Holds back the browser's own menu on each chip, even on those that have no menu to show
        // instead.
        event.preventDefault();
        if (group) setMenu({ group, x: event.clientX, y: event.clientY });
      }}
    >
      <span className={styles.label}>{label}</span>
      <span className={styles.count}>{count}</span>
    </button>
  );

  // The chip for ungrouped items belongs to this row, so it is absent as long as there are no
  // groups, whatever its count. When it is switched off, the array holds false in its place, which
  // React draws as nothing.
  const groupChips: ReactNode[] =
    showGroups && groups.length > 0
      ? [
          showUngrouped && chip({ kind: "ungrouped" }, t("library.ungrouped"), counts.ungrouped),
          ...groups.map((group) =>
            chip({ kind: "group", id: group.id }, group.name, counts.groups.get(group.id) ?? 0, group),
          ),
        ]
      : [];
  // A source needs both a place in the order and an entry in the counts to get a chip; the order
  // alone decides the sequence.
  const sourceChips =
    groupMode === "source"
      ? sourceOrder
          .filter((source) => counts.sources.has(source))
          .map((source) => {
            const label = SOURCE_LABELS[source];
            const count = counts.sources.get(source) ?? 0;
            return chip({ kind: "auto", value: source }, label ? t(label) : source, count);
          })
      : [];

  return (
    <div className={styles.chips}>
      {chip(ALL, t("library.all"), total)}
      {groupChips.length > 0 && <hr />}
      {groupChips}
      {sourceChips.length > 0 && <hr />}
      {sourceChips}
      {menu && (
        <ContextMenu
          x={menu.x}
          y={menu.y}
          onClose={() => setMenu(null)}
          items={[
            {
              label: t("library.rename"),
              icon: <Icon name="pencil" />,
              onClick: () => onRename(menu.group),
            },
            {
              label: t("library.deleteGroup"),
              icon: <Icon name="trash" />,
              danger: true,
              separatorBefore: true,
              onClick: () => onDelete(menu.group),
            },
          ]}
        />
      )}
    </div>
  );
}
