import { Button } from "../shell/controls/Button.tsx";
import { EmptyState } from "../shell/controls/EmptyState.tsx";
import { useI18n } from "../shell/i18n.ts";
import styles from "./EmptyLibrary.module.css";

/** The first thing that a new learner sees: the way to bring material in. */
export function EmptyLibrary({ importing, onImport }: { importing: boolean; onImport: () => void }) {
  const { t } = useI18n();
  return (
    <div className={styles.place}>
      <EmptyState icon="books" title={t("library.emptyLibraryTitle")}>
        <p>{t("library.emptyLibraryHint1")}</p>
        <p>{t("library.emptyLibraryHint2")}</p>
        <Button kind="primary" size="l" icon="download" busy={importing} onClick={onImport}>
          {t(importing ? "library.importing" : "library.import")}
        </Button>
      </EmptyState>
    </div>
  );
}

/** There is material, but none that search and filter let through. */
export function NothingFound({ inEmptyGroup }: { inEmptyGroup: boolean }) {
  const { t } = useI18n();
  return (
    <div className={styles.place}>
      <EmptyState icon={inEmptyGroup ? "folder" : "search"} title={t("library.emptyNoMaterialTitle")}>
        <p>{t(inEmptyGroup ? "library.emptyGroupHint" : "library.emptyFilterHint")}</p>
      </EmptyState>
    </div>
  );
}
