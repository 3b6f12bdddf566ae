import { talvo } from "../../bridge/talvo.ts";
import { useI18n } from "../shell/i18n.ts";
import { useStoreFields } from "../shell/store.tsx";
import { readDrop } from "./droppedFiles.ts";
import type { Feedback } from "./useNote.ts";

/** The ways in which files come into the library; a group takes in what is imported while it shows. */
export function useImports(groupId: string | undefined, { tell, attempt }: Feedback) {
  const { t } = useI18n();
  const { importFiles, reportRefused } = useStoreFields("importFiles", "reportRefused");
  const run = async (paths: string[]) => {
    const skipped = await importFiles(paths, groupId);
    if (skipped > 0) tell(t("library.importSkipped", { n: skipped }));
  };
  const takeDrop = async (transfer: DataTransfer) => {
    const { paths, refused } = await readDrop(transfer);
    reportRefused(refused);
    await run(paths);
  };
  return {
    pick: () => attempt(talvo.dialog.pickImport().then(run)),
    drop: (transfer: DataTransfer) => attempt(takeDrop(transfer)),
  };
}
