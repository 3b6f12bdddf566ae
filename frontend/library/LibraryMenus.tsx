/*
 * Small controls for the bar above the cards: two buttons that render nothing until there is
 * something behind them, and two menus that open from a button. The buttons fetch what they need
 * from the store or the bridge, while the menus get callbacks and report choices to them. Both
 * menus take the same path: `useMenu` supplies the opener's props and a place, and the
 * `ContextMenu` exists only while that place is set.
 */
import { useEffect, useState } from "react";
import { talvo } from "../../bridge/talvo.ts";
import { Button } from "../shell/controls/Button.tsx";
import { ContextMenu } from "../shell/controls/ContextMenu.tsx";
import { Icon } from "../shell/controls/Icon.tsx";
import { IconButton } from "../shell/controls/IconButton.tsx";
import { useI18n } from "../shell/i18n.ts";
import { useStore } from "../shell/store.tsx";
import type { TextKey } from "../texts/tables.ts";
import styles from "./LibraryMenus.module.css";
import { SIMPLE_SORTS, type SortKey } from "./sorting.ts";
import { useMenu } from "./useMenu.ts";
import type { Feedback } from "./useNote.ts";

/**
 * Typed over the whole of `SortKey`, so a sort key that is added there without a label here fails
 * to compile.
 */
const SORT_LABELS: Record<SortKey, TextKey> = {
  added: "library.sortAdded",
  studied: "library.sortStudied",
  title: "library.sortTitleAZ",
  manual: "library.sortManual",
};

/** Takes the cards of online videos that could not be downloaded out of the way. */
export function ClearFailedButton({ attempt }: { attempt: Feedback["attempt"] }) {
  const { t } = useI18n();
  const clearFailedDownloads = useStore((state) => state.clearFailedDownloads);
  // The selector gives the count and not the filtered list, since a list would be a new array on
  // each run and never compare equal to the one before.
  const count = useStore((state) => state.library.filter((item) => item.state === "failed").length);
  if (count === 0) return null;
  return (
    <Button size="s" title={t("library.clearFailedTitle")} onClick={() => attempt(clearFailedDownloads())}>
      {t("library.clearFailed", { n: count })}
    </Button>
  );
}

/** The way to the words that the learner saved, once there are some. */
export function SavedWordsButton() {
  const { t } = useI18n();
  const openGlobalWordbook = useStore((state) => state.openGlobalWordbook);
  const [hasWords, setHasWords] = useState(false);
  useEffect(() => {
    // The cleanup sets this to false, so an answer that arrives after the button is gone no longer
    // sets state.
    let shown = true;
    // Asked once per mount, so words saved while the button stays mounted do not bring it out. A
    // failed request is swallowed and `hasWords` stays false: the button is then hidden just as it
    // is for an empty wordbook.
    talvo.wordbook.listAll().then(
      (words) => shown && setHasWords(words.length > 0),
      () => {},
    );
    return () => {
      shown = false;
    };
  }, []);
  if (!hasWords) return null;
  const label = t("library.globalWordbook");
  return (
    <Button kind="quiet" size="s" icon="star" title={label} aria-label={label} onClick={openGlobalWordbook}>
      <span className={styles.wide}>{label}</span>
    </Button>
  );
}

export function SortMenu({ current, onChoose }: { current: SortKey; onChoose: (key: SortKey) => void }) {
  const { t } = useI18n();
  const menu = useMenu();
  return (
    <>
      <Button kind="quiet" size="s" icon="sort" title={t("library.sortTitle")} {...menu.opener}>
        {t(SORT_LABELS[current])}
      </Button>
      {menu.place && (
        <ContextMenu
          {...menu.place}
          onClose={menu.close}
          items={SIMPLE_SORTS.map((key) => ({
            label: t(SORT_LABELS[key]),
            // Without its mark, a row keeps the room for it.
            icon: key === current ? <Icon name="check" /> : <span />,
            keepOpen: true,
            separatorBefore: key === "manual",
            // With `keepOpen` the menu outlives the choice. The check mark moves once the parent
            // passes the new key back as `current`, because the menu does not remember the choice
            // itself.
            onClick: () => onChoose(key),
          }))}
        />
      )}
    </>
  );
}

export function MoreMenu({ onCreateGroup, onManage }: { onCreateGroup: () => void; onManage: () => void }) {
  const { t } = useI18n();
  const menu = useMenu();
  return (
    <>
      <IconButton icon="more" size="s" label={t("tab.more")} {...menu.opener} />
      {menu.place && (
        <ContextMenu
          {...menu.place}
          onClose={menu.close}
          items={[
            { label: t("library.createGroup"), icon: <Icon name="folder" />, onClick: onCreateGroup },
            {
              label: t("library.batchManage"),
              icon: <Icon name="list" />,
              separatorBefore: true,
              onClick: onManage,
            },
          ]}
        />
      )}
    </>
  );
}
