import { Button } from "../shell/controls/Button.tsx";
import { SearchField } from "../shell/controls/SearchField.tsx";
import { useI18n } from "../shell/i18n.ts";
import { HeaderTools } from "./HeaderTools.tsx";
import styles from "./LibraryHeader.module.css";

interface LibraryHeaderProps {
  search: string;
  onSearch: (text: string) => void;
  importing: boolean;
  onImport: () => void;
}

/** Finding material and bringing it in. */
export function LibraryHeader({ search, onSearch, importing, onImport }: LibraryHeaderProps) {
  const { t } = useI18n();
  return (
    <HeaderTools>
      <SearchField
        className={styles.search}
        value={search}
        onChange={onSearch}
        placeholder={t("library.searchPlaceholder")}
      />
      <Button
        kind="primary"
        icon="download"
        busy={importing}
        title={t(importing ? "library.importing" : "library.importTitle")}
        onClick={onImport}
      >
        {t(importing ? "library.importing" : "library.import")}
      </Button>
    </HeaderTools>
  );
}
