/*
 * Shows the toolbar for working on several library items at once. It keeps no selection of its
 * own: the count comes from the selection it is given, and selecting, clearing and ending go
 * straight back to that object. Moving, cleaning and deleting are left to the parent's callbacks,
 * which don't receive the ids and so have to know the selection themselves. The move button opens
 * a menu of target groups, drawn only while the menu has a place.
 */
import type { LibraryGroup } from "../../common/library.ts";
import { Button } from "../shell/controls/Button.tsx";
import { ContextMenu, type ContextMenuItem } from "../shell/controls/ContextMenu.tsx";
import { Icon } from "../shell/controls/Icon.tsx";
import { useI18n } from "../shell/i18n.ts";
import styles from "./BatchBar.module.css";
import type { LibraryView } from "./useLibraryView.ts";
import { useMenu } from "./useMenu.ts";
import type { Selection } from "./useSelection.ts";

interface BatchBarProps {
  view: LibraryView;
  selection: Selection;
  groups: LibraryGroup[];
  /**
   * Undefined stands for no group; the menu's first entry passes it.
   */
  onMove: (groupId: string | undefined) => void;
  onClean: () => void;
  onDelete: () => void;
}

/** What can be done with the selected items. */
export function BatchBar({ view, selection, groups, onMove, onClean, onDelete }: BatchBarProps) {
  const { t } = useI18n();
  const moveMenu = useMenu();
  // CardGrid cuts its pages from this same list, so selecting all also takes in items on pages
  // that aren't on screen.
  const { visible, filter, groupMode } = view;
  // Turns off the buttons that need at least one item. Selecting all and ending the selection stay
  // possible.
  const none = selection.ids.length === 0;
  // Cleaning is offered only while the grid is narrowed to the cloud source. The check of kind has
  // to come before value, since it narrows the filter's type.
  const showsDownloads = groupMode === "source" && filter.kind === "auto" && filter.value === "cloud";
  // The separator belongs to the first group, so without groups the menu is a single entry with no
  // line.
  const targets: ContextMenuItem[] = [
    { label: t("library.menuUngrouped"), icon: <span />, onClick: () => onMove(undefined) },
    ...groups.map((group, at) => ({
      label: group.name,
      icon: <Icon name="folder" />,
      separatorBefore: at === 0,
      onClick: () => onMove(group.id),
    })),
  ];
  return (
    <div className={styles.bar}>
      <output className={styles.count}>{t("library.selectedCount", { n: selection.ids.length })}</output>
      <Button kind="quiet" size="s" onClick={() => selection.selectAll(visible)}>
        {t("library.selectAll", { n: visible.length })}
      </Button>
      <Button kind="quiet" size="s" disabled={none} onClick={selection.clear}>
        {t("library.deselect")}
      </Button>
      <span className={styles.spacer} />
      <Button size="s" disabled={none} {...moveMenu.opener}>
        {t("library.moveToGroup")}
      </Button>
      {showsDownloads && (
        <Button size="s" disabled={none} title={t("library.cleanVideoHint")} onClick={onClean}>
          {t("library.cleanVideo")}
        </Button>
      )}
      <Button kind="danger" size="s" disabled={none} onClick={onDelete}>
        {t("library.delete")}
      </Button>
      <Button size="s" onClick={selection.stop}>
        {t("library.done")}
      </Button>
      {moveMenu.place && <ContextMenu {...moveMenu.place} items={targets} onClose={moveMenu.close} />}
    </div>
  );
}
