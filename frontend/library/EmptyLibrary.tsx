import { EmptyState } from "../shell/controls/EmptyState.tsx";
import { useI18n } from "../shell/i18n.ts";
import styles from "./EmptyLibrary.module.css";
import { ImportButton } from "./ImportButton.tsx";

/** The first thing that a new learner sees: the way to bring material in. */
export function EmptyLibrary({ onImport }: { onImport: () => void }) {
  const { t } = useI18n();
  return (
    <div className={styles.place}>
      <EmptyState icon="books" title={t("library.emptyLibraryTitle")}>
        <p>{t("library.emptyLibraryHint1")}</p>
        <p>{t("library.emptyLibraryHint2")}</p>
        <ImportButton size="l" onClick={onImport} />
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
