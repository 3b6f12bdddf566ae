/*
 * Builds the handlers that a library card calls, each taking the item or its id, so one set serves
 * all cards. Actions that the learner starts and that change data go through `attempt`, which
 * shows a note if they fail. What a card finds out by itself, its picture and duration, is stored
 * without any message. Item changes go through the store's `updateLibrary`, so the page's list
 * follows the back end's answer.
 */
import { talvo } from "../../bridge/talvo.ts";
import type { LibraryItem } from "../../common/library.ts";
import { useI18n } from "../shell/i18n.ts";
import { useStoreFields } from "../shell/store.tsx";
import { deleteSubtitles, importSubtitles, subtitleFilesOf } from "./itemSubtitles.ts";
import type { LibraryDialog } from "./LibraryDialogs.tsx";
import type { Feedback } from "./useNote.ts";

/** What a card can ask for, whichever item it shows. */
export function useCardActions({ tell, attempt }: Feedback, openDialog: (dialog: LibraryDialog) => void) {
  const { t } = useI18n();
  const { openTraining, openImitation, openArticle, openWordbook, setOnboardSpotlight } = useStoreFields(
    "openTraining",
    "openImitation",
    "openArticle",
    "openWordbook",
    "setOnboardSpotlight",
  );
  const { updateLibrary, removeFromLibrary } = useStoreFields("updateLibrary", "removeFromLibrary");

  // Wraps an action so that the onboarding spotlight is cleared before the item opens.
  const opener = (open: (item: LibraryItem) => void) => (item: LibraryItem) => {
    setOnboardSpotlight(null);
    open(item);
  };
  const pickSubtitles = async (item: LibraryItem) => {
    const outcome = await importSubtitles(item, updateLibrary);
    // An outcome is a key for `t`; without one there is nothing to tell.
    if (outcome) tell(t(outcome));
  };
  const removeSubtitles = async (item: LibraryItem) => {
    const files = await subtitleFilesOf(item);
    // If files are found, a dialog opens with them and nothing is deleted here; otherwise
    // `deleteSubtitles` runs at once.
    if (files.length) openDialog({ kind: "deleteSubtitles", item, files });
    else await deleteSubtitles(item, updateLibrary);
  };
  const saveThumbnail = async (id: string, picture: string) => {
    const thumbnailPath = await talvo.library.saveThumbnail(id, picture);
    // The picture is stored first, because the item only records the path that this returns.
    // Without a path the item stays unchanged.
    if (thumbnailPath) await updateLibrary(id, { thumbnailPath });
  };

  return {
    onTraining: opener(openTraining),
    onImitation: opener(openImitation),
    onArticle: openArticle,
    onWordbook: openWordbook,
    onRemove: (item: LibraryItem) => attempt(removeFromLibrary(item.id)),
    onImportSubtitle: (item: LibraryItem) => attempt(pickSubtitles(item)),
    onDeleteSubtitle: (item: LibraryItem) => attempt(removeSubtitles(item)),
    onSetLevel: (item: LibraryItem, level: string) =>
      attempt(updateLibrary(item.id, { level: level || undefined })),
    // What isn't saved is found again the next time the card shows.
    onThumbnail: (id: string, picture: string) => void saveThumbnail(id, picture).catch(() => {}),
    onDuration: (id: string, durationLabel: string) =>
      void updateLibrary(id, { durationLabel }).catch(() => {}),
  };
}
