/*
 * Stacks what the viewer sees in the picture's place: the media file or a notice, then one layer
 * that depends on the item, then the caller's children, the A-B strip and the resize handle. The
 * data-stage attribute on the inner box is what the resize handle searches for among its
 * ancestors, so the handle has to stay inside it.
 */
import type { ReactNode } from "react";
import { isAudio, isLocal } from "../library/itemKind.ts";
import { Icon } from "../shell/controls/Icon.tsx";
import { useI18n } from "../shell/i18n.ts";
import { AbStrip } from "./AbStrip.tsx";
import { AudioBackdrop } from "./AudioBackdrop.tsx";
import { HardMask } from "./HardMask.tsx";
import { MediaFile } from "./MediaFile.tsx";
import type { Playback } from "./playback.ts";
import styles from "./Stage.module.css";
import { TheaterResizeHandle } from "./TheaterResizeHandle.tsx";
import type { HardMaskControl } from "./useHardMask.ts";
import type { VideoPlayerProps } from "./VideoPlayer.tsx";

interface StageProps {
  playback: Playback;
  player: VideoPlayerProps;
  hardMask: HardMaskControl;
  /** Drawn over the picture. */
  children: ReactNode;
}

/** The picture, and what lies on it. */
export function Stage({ playback, player, hardMask, children }: StageProps) {
  const { item, coverStage, disableTapToPlay } = player;
  // Only a local item gets a media file, and with it exactly one layer: BlindCover if coverStage
  // is set, else AudioBackdrop for audio, else HardMask for video. The media file stays mounted
  // under the cover. Its key is the item's id, so another item gets a fresh one.
  const local = isLocal(item);
  const onTap = disableTapToPlay ? undefined : playback.togglePlay;

  return (
    <div className={styles.fit}>
      <div data-stage className={styles.stage}>
        {local ? (
          <MediaFile
            key={item.id}
            playback={playback}
            item={item}
            seekTo={player.seekTo}
            onSeekTaken={player.onSeekTaken}
            onTap={onTap}
            onBack={player.onBack}
          />
        ) : (
          <OnlineNotice />
        )}
        {local && isAudio(item) && !coverStage && <AudioBackdrop onTap={onTap} />}
        {local && coverStage && <BlindCover />}
        {local && !isAudio(item) && !coverStage && <HardMask control={hardMask} />}
        {children}
        <AbStrip playback={playback} />
        <TheaterResizeHandle />
      </div>
    </div>
  );
}

function OnlineNotice() {
  const { t } = useI18n();
  return (
    <div className={styles.notice}>
      <Icon name="cloud" size={24} />
      <p>{t("player.onlineNotAdded")}</p>
      <p>{t("player.onlineAddHint")}</p>
    </div>
  );
}

function BlindCover() {
  const { t } = useI18n();
  return (
    <div className={styles.notice}>
      <Icon name="headphones" size={24} />
      <p>{t("player.blindHidden")}</p>
    </div>
  );
}
