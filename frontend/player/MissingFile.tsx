import { useState } from "react";
import { talvo } from "../../bridge/talvo.ts";
import type { LibraryItem } from "../../common/library.ts";
import { Button } from "../shell/controls/Button.tsx";
import { Icon } from "../shell/controls/Icon.tsx";
import { useI18n } from "../shell/i18n.ts";
import { useStore } from "../shell/store.tsx";
import styles from "./MissingFile.module.css";

interface MissingFileProps {
  item: LibraryItem;
  /** The learner has chosen the file's new place, and the library knows it. */
  onFound: (path: string) => void;
  onBack?: () => void;
}

/** In place of the picture when the item's file is gone. */
export function MissingFile({ item, onFound, onBack }: MissingFileProps) {
  const { t } = useI18n();
  const updateLibrary = useStore((state) => state.updateLibrary);
  const [failed, setFailed] = useState(false);

  const relocate = async () => {
    try {
      const [path] = await talvo.dialog.pickVideos();
      if (!path) return;
      // Its import path marks the file as the learner's own, also for items that the application downloads.
      await updateLibrary(item.id, { videoPath: path, importPath: path });
      onFound(path);
    } catch {
      setFailed(true);
    }
  };

  return (
    <div role="alert" className={styles.missing}>
      <Icon name="warning" size={24} />
      <h2>{t("player.mediaMissingTitle")}</h2>
      <p>{t(failed ? "player.relocateFailed" : "player.mediaMissingBody")}</p>
      <code>{item.videoPath}</code>
      <div className={styles.buttons}>
        <Button onClick={onBack}>{t("player.backToStudio")}</Button>
        <Button kind="primary" onClick={() => void relocate()}>
          {t("player.relocate")}
        </Button>
      </div>
    </div>
  );
}
