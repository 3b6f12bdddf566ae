/*
 * Draws the picture area of a card with its badges on top. The picture comes first, then a sound
 * wave for audio without one, then a plain play icon. The hooks for picture and duration work out
 * the two values and receive the callbacks, so what remains here is the choice of what to show.
 */
import type { LibraryItem } from "../../../common/library.ts";
import { isVideoDue, useSrsPrefs } from "../../books/srsPrefs.ts";
import { Badge } from "../../shell/controls/Badge.tsx";
import { Icon } from "../../shell/controls/Icon.tsx";
import { useI18n } from "../../shell/i18n.ts";
import { isAudio } from "../itemKind.ts";
import styles from "./CardPicture.module.css";
import { SoundWave } from "./SoundWave.tsx";
import { useCardDuration, useCardPicture } from "./useCardMedia.ts";

interface CardPictureProps {
  item: LibraryItem;
  onThumbnail?: (id: string, picture: string) => void;
  onDuration?: (id: string, label: string) => void;
}

/** What an item looks like, how long it lasts, what subtitles it has and whether it is due for review. */
export function CardPicture({ item, onThumbnail, onDuration }: CardPictureProps) {
  const { t } = useI18n();
  const { picture, onError } = useCardPicture(item, onThumbnail);
  // While this is empty and there are no subtitles either, the badge of facts is left out. The dot
  // inside it needs both.
  const duration = useCardDuration(item, onDuration);
  // Called as a hook and not for a value: `isVideoDue` below is handed no preferences, so a change
  // to them shows only if something renders the card again.
  useSrsPrefs();
  // The first path decides whether there is a label at all, and the second only which one. An item
  // with just `subtitlePath2` set therefore shows none.
  const subtitles =
    item.subtitlePath && t(item.subtitlePath2 ? "library.subBadgeBi" : "library.subBadgeMono");

  return (
    <span className={styles.picture}>
      {picture ? (
        <img
          src={picture}
          alt=""
          draggable={false}
          decoding="async"
          referrerPolicy="no-referrer"
          onError={onError}
        />
      ) : isAudio(item) ? (
        <SoundWave seed={item.id} />
      ) : (
        <span className={styles.blank}>
          <Icon name="play" size={24} />
        </span>
      )}
      {isVideoDue(item, Date.now()) && (
        <span className={styles.ribbon} title={t("library.dueBadgeTitle")}>
          {t("library.dueBadge")}
        </span>
      )}
      {item.captureState && (
        <span className={styles.capture} title={t("library.captureTitle")}>
          <Badge kind="picture">
            {t(item.captureState === "recording" ? "library.captureRecording" : "library.captureQueued")}
          </Badge>
        </span>
      )}
      {(subtitles || duration) && (
        <Badge kind="picture" className={styles.facts}>
          {subtitles}
          {subtitles && duration && <i className={styles.dot} />}
          {duration}
        </Badge>
      )}
    </span>
  );
}
