import { talvo } from "../../bridge/talvo.ts";
import type { LibraryItem } from "../../common/library.ts";
import { useI18n } from "../shell/i18n.ts";
import { useStoreFields } from "../shell/store.tsx";
import { deleteSubtitles, importSubtitles } from "./itemSubtitles.ts";
import type { Feedback } from "./useNote.ts";

/** What a card can ask for, whichever item it shows. */
export function useCardActions({ tell, attempt }: Feedback) {
  const { t } = useI18n();
  const { openTraining, openImitation, openArticle, openWordbook, setOnboardSpotlight } = useStoreFields(
    "openTraining",
    "openImitation",
    "openArticle",
    "openWordbook",
    "setOnboardSpotlight",
  );
  const { updateLibrary, removeFromLibrary } = useStoreFields("updateLibrary", "removeFromLibrary");

  const opener = (open: (item: LibraryItem) => void) => (item: LibraryItem) => {
    setOnboardSpotlight(null);
    open(item);
  };
  const pickSubtitles = async (item: LibraryItem) => {
    const outcome = await importSubtitles(item, updateLibrary);
    if (outcome) tell(t(outcome));
  };
  const saveThumbnail = async (id: string, picture: string) => {
    const thumbnailPath = await talvo.library.saveThumbnail(id, picture);
    if (thumbnailPath) await updateLibrary(id, { thumbnailPath });
  };

  return {
    onTraining: opener(openTraining),
    onImitation: opener(openImitation),
    onArticle: openArticle,
    onWordbook: openWordbook,
    onRemove: (item: LibraryItem) => attempt(removeFromLibrary(item.id)),
    onImportSubtitle: (item: LibraryItem) => attempt(pickSubtitles(item)),
    onDeleteSubtitle: (item: LibraryItem) => attempt(deleteSubtitles(item, updateLibrary)),
    onSetLevel: (item: LibraryItem, level: string) =>
      attempt(updateLibrary(item.id, { level: level || undefined })),
    // What isn't saved is found again the next time the card shows.
    onThumbnail: (id: string, picture: string) => void saveThumbnail(id, picture).catch(() => {}),
    onDuration: (id: string, durationLabel: string) =>
      void updateLibrary(id, { durationLabel }).catch(() => {}),
  };
}
