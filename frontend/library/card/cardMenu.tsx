/*
 * Builds the entries of an item's context menu. `cardMenu` pushes them onto one array in the order
 * in which they appear: studying, subtitles, level, removal. The state of the item holds some back
 * even when their action is given. Later separators depend on what is already in the array, so
 * moving a block changes the lines as well as the order.
 */
import type { LibraryItem } from "../../../common/library.ts";
import type { ContextMenuItem } from "../../shell/controls/ContextMenu.tsx";
import { Icon, type IconName } from "../../shell/controls/Icon.tsx";
import { useI18n } from "../../shell/i18n.ts";
import type { TextKey } from "../../texts/tables.ts";
import { isUnavailable } from "../itemKind.ts";
import styles from "./cardMenu.module.css";
import { LEVEL_VALUES } from "./levels.ts";

/** What can be done with an item. An entry shows only where its action is given. */
export interface CardActions {
  onTraining: (item: LibraryItem) => void;
  onImitation: (item: LibraryItem) => void;
  onArticle?: (item: LibraryItem) => void;
  onWordbook?: (item: LibraryItem) => void;
  onImportSubtitle?: (item: LibraryItem) => void;
  onDeleteSubtitle?: (item: LibraryItem) => void;
  /** The empty text clears the level. */
  onSetLevel?: (item: LibraryItem, level: string) => void;
  onRemove?: (item: LibraryItem) => void;
}

export function cardMenu(
  item: LibraryItem,
  actions: CardActions,
  t: (key: TextKey) => string,
): ContextMenuItem[] {
  const { onSetLevel, onRemove } = actions;
  const entries: ContextMenuItem[] = [];
  // `more` is spread last, so it can add to the defaults or replace them, as the separators and
  // the `danger` mark do.
  const add = (key: TextKey, icon: IconName, run: (item: LibraryItem) => void, more?: ContextMenuItem) =>
    entries.push({ label: t(key), icon: <Icon name={icon} />, onClick: () => run(item), ...more });

  // An item that cannot be opened, such as an online video whose download failed, skips this whole
  // block and keeps at most the level row and removal.
  if (!isUnavailable(item)) {
    const { onTraining, onImitation, onWordbook, onDeleteSubtitle } = actions;
    // Dropping the action for an item without subtitles does two things: it leaves out the article
    // entry, and it tells the import entry below that no article stands before it.
    const onArticle = item.subtitlePath ? actions.onArticle : undefined;
    const takesSubtitles = item.source === "local" || item.source === "embed";
    const onImportSubtitle = takesSubtitles ? actions.onImportSubtitle : undefined;

    add("library.menuTraining", "headphones", onTraining);
    add("library.menuImitation", "bubble", onImitation);
    if (onWordbook) add("library.menuWordbook", "star", onWordbook);
    if (onArticle) add("library.menuArticle", "note", onArticle, { separatorBefore: true });
    // The separator belongs to whichever of the two entries comes first. After an article entry
    // the import follows without a line, and without one it carries the line itself.
    if (onImportSubtitle) {
      add("library.menuImportSubtitle", "doc", onImportSubtitle, { separatorBefore: !onArticle });
    }
    if (onDeleteSubtitle && item.subtitlePath) add("library.menuDeleteSubtitle", "trash", onDeleteSubtitle);
  }
  if (onSetLevel) {
    entries.push({
      separatorBefore: entries.length > 0,
      // The row is a node of its own with several buttons in place of one `onClick`, so it is
      // given `close` and ends the menu itself after a pick.
      node: (close) => (
        <LevelRow
          level={item.level}
          onPick={(level) => {
            onSetLevel(item, level);
            close();
          }}
        />
      ),
    });
  }
  if (onRemove) {
    // False only when nothing stands above, so a menu that holds just the removal does not begin
    // with a line.
    const separatorBefore = entries.length > 0;
    add("library.menuRemove", "remove", onRemove, { separatorBefore, danger: true });
  }
  return entries;
}

/** Pressing the current level again clears it. */
function LevelRow({ level, onPick }: { level?: string; onPick: (level: string) => void }) {
  const { t } = useI18n();
  return (
    <div className={styles.levels}>
      <span>{t("library.menuLevel")}</span>
      {LEVEL_VALUES.map((value) => {
        // The key is put together from the value, so each entry of `LEVEL_VALUES` needs a text of
        // its own under `cloud.level.`.
        const text = t(`cloud.level.${value}`);
        return (
          <button
            key={value}
            type="button"
            role="menuitemradio"
            aria-label={`${t("library.menuLevel")} ${text}`}
            aria-checked={value === level}
            onClick={() => onPick(value === level ? "" : value)}
          >
            {text}
          </button>
        );
      })}
    </div>
  );
}
