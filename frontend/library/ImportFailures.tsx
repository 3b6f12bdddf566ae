/*
 * Lists the first few failed imports from the store in an error notice, which goes away when the
 * store's list is empty.
 */
import { Notice } from "../shell/controls/Notice.tsx";
import { useI18n } from "../shell/i18n.ts";
import { useStoreFields } from "../shell/store.tsx";

const SHOWN = 5;

/** Which files could not be imported, and why, until the learner has seen it. */
export function ImportFailures() {
  const { t } = useI18n();
  const { importFailures, dismissImportFailures } = useStoreFields("importFailures", "dismissImportFailures");
  // Stands after the hooks, which must run on each render.
  if (!importFailures.length) return null;
  // With 7 failures five are listed and 2 are summed up; with five or fewer this is 0 or less and
  // the extra line is left out.
  const rest = importFailures.length - SHOWN;
  return (
    <Notice kind="error" action={t("library.gotIt")} onAction={dismissImportFailures}>
      {t("materials.notImported", { n: importFailures.length })}
      <ul>
        {importFailures.slice(0, SHOWN).map(({ file, reason }, at) => (
          <li key={at}>
            {file} – {reason}
          </li>
        ))}
        {rest > 0 && <li>{t("materials.moreFiles", { n: rest })}</li>}
      </ul>
    </Notice>
  );
}
