/*
 * Turns the parent's choice of dialog into the matching name form or confirmation, and runs the
 * store or bridge action once the learner agrees. The parent owns which dialog is open, and
 * closing goes back to it through a callback. The result of each action is handed to the parent's
 * attempt function instead of being awaited here. Dialogs about a group or one item carry their
 * subject with them, while the two for several items work on the current selection.
 */
import { talvo } from "../../bridge/talvo.ts";
import type { LibraryGroup, LibraryItem } from "../../common/library.ts";
import { ConfirmDialog } from "../shell/controls/ConfirmDialog.tsx";
import { basename } from "../shell/format.ts";
import { useI18n } from "../shell/i18n.ts";
import { useStoreFields } from "../shell/store.tsx";
import { GroupNameDialog } from "./GroupNameDialog.tsx";
import type { Counts } from "./grouping.ts";
import { deleteSubtitles } from "./itemSubtitles.ts";
import type { Feedback } from "./useNote.ts";
import type { Selection } from "./useSelection.ts";

/**
 * The last two kinds carry no items: they act on whatever is selected, so the selection has to
 * last until the learner confirms.
 */
export type LibraryDialog =
  | { kind: "nameGroup"; group: LibraryGroup }
  | { kind: "deleteGroup"; group: LibraryGroup }
  | { kind: "deleteSubtitles"; item: LibraryItem; files: string[] }
  | { kind: "deleteItems" }
  | { kind: "cleanVideos" };

interface LibraryDialogsProps {
  dialog: LibraryDialog | null;
  counts: Counts;
  selection: Selection;
  attempt: Feedback["attempt"];
  onClose: () => void;
}

/** The one dialog of the library that is open, if any. */
export function LibraryDialogs({ dialog, counts, selection, attempt, onClose }: LibraryDialogsProps) {
  const { t } = useI18n();
  const { updateLibrary, removeManyFromLibrary, reloadLibrary, renameGroup, removeGroup } = useStoreFields(
    "updateLibrary",
    "removeManyFromLibrary",
    "reloadLibrary",
    "renameGroup",
    "removeGroup",
  );
  const { ids } = selection;

  // Without a dialog the kind is undefined, which falls to the default and draws nothing.
  switch (dialog?.kind) {
    // The name that arrives here is already trimmed and not empty, because GroupNameDialog holds
    // back anything else.
    case "nameGroup":
      return (
        <GroupNameDialog
          name={dialog.group.name}
          onSave={(name) => attempt(renameGroup(dialog.group.id, name))}
          onClose={onClose}
        />
      );
    // A group with no entry in the counts is shown as having 0 items.
    case "deleteGroup":
      return (
        <ConfirmDialog
          title={t("library.deleteGroupTitle")}
          body={t("library.deleteGroupBody", {
            name: dialog.group.name,
            n: counts.groups.get(dialog.group.id) ?? 0,
          })}
          action={t("library.delete")}
          onConfirm={() => attempt(removeGroup(dialog.group.id))}
          onClose={onClose}
        />
      );
    // The list of files only fills the dialog, cut down to base names. The deletion gets the item
    // instead, so changing this list wouldn't change what is deleted.
    case "deleteSubtitles":
      return (
        <ConfirmDialog
          title={t("library.menuDeleteSubtitle")}
          body={t("materials.deleteSubtitlesBody")}
          files={dialog.files.map(basename)}
          action={t("library.delete")}
          onConfirm={() => attempt(deleteSubtitles(dialog.item, updateLibrary))}
          onClose={onClose}
        />
      );
    case "deleteItems":
      return (
        <ConfirmDialog
          title={t("library.deleteMaterialTitle")}
          body={t("library.deleteMaterialBody", { n: ids.length })}
          action={t("library.delete")}
          onConfirm={() => {
            // The ids are handed over first, then the selection ends at once. It doesn't wait for
            // the removal, so the selection is gone even if that fails.
            attempt(removeManyFromLibrary(ids));
            selection.stop();
          }}
          onClose={onClose}
        />
      );
    case "cleanVideos":
      return (
        <ConfirmDialog
          title={t("library.cleanVideoTitle")}
          body={t("library.cleanVideoBody", { n: ids.length })}
          action={t("library.cleanVideoOk")}
          onConfirm={() => {
            // The library is reloaded only after the eviction has succeeded; if it is rejected,
            // the reload is skipped and the rejection reaches attempt. The selection ends right
            // away in both cases.
            attempt(talvo.cloud.evict(ids).then(reloadLibrary));
            selection.stop();
          }}
          onClose={onClose}
        />
      );
    default:
      return null;
  }
}
