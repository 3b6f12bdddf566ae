/*
 * Stands in for a player page as long as no item has been chosen: a heading, an optional line
 * below it, a hint, and one button that leads to the library. The texts about the page come in as
 * props; the only state it touches is the view and the tab in the shared store.
 */
import { Button } from "../shell/controls/Button.tsx";
import { EmptyState } from "../shell/controls/EmptyState.tsx";
import { useI18n } from "../shell/i18n.ts";
import { useStoreFields } from "../shell/store.tsx";
import styles from "./PlayerEmpty.module.css";

interface PlayerEmptyProps {
  title: string;
  sub?: string;
  /** How an item gets here. */
  hint: string;
}

/** A page that plays an item, while none has been chosen. */
export function PlayerEmpty({ title, sub, hint }: PlayerEmptyProps) {
  const { t } = useI18n();
  const { setView, setPrepareTab } = useStoreFields("setView", "setPrepareTab");
  return (
    <section className={styles.page}>
      <header>
        <h1>{title}</h1>
        {sub && <p>{sub}</p>}
      </header>
      <div className={styles.middle}>
        <EmptyState icon="play" title={t("player.emptyNoVideo")}>
          <p>{hint}</p>
          <Button
            kind="primary"
            onClick={() => {
              // The tab is chosen first, so the prepare view is already on the library when it
              // shows.
              setPrepareTab("library");
              setView("prepare");
            }}
          >
            {t("player.emptyGoLibrary")}
          </Button>
        </EmptyState>
      </div>
    </section>
  );
}
