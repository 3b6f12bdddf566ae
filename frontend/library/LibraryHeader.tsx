/*
 * Puts a search field and an import button into the header tools. It keeps no state of its own:
 * the field shows the `search` it is given, and typing changes that only through `onSearch`.
 */
import { SearchField } from "../shell/controls/SearchField.tsx";
import { useI18n } from "../shell/i18n.ts";
import { HeaderTools } from "./HeaderTools.tsx";
import { ImportButton } from "./ImportButton.tsx";
import styles from "./LibraryHeader.module.css";

interface LibraryHeaderProps {
  search: string;
  onSearch: (text: string) => void;
  onImport: () => void;
}

/** Finding material and bringing it in. */
export function LibraryHeader({ search, onSearch, onImport }: LibraryHeaderProps) {
  const { t } = useI18n();
  return (
    <HeaderTools>
      <SearchField
        className={styles.search}
        value={search}
        onChange={onSearch}
        placeholder={t("library.searchPlaceholder")}
      />
      <ImportButton onClick={onImport} />
    </HeaderTools>
  );
}
