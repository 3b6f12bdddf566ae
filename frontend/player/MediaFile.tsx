import { useEffect, useEffectEvent, useState } from "react";
import type { LibraryItem } from "../../common/library.ts";
import { MissingFile } from "./MissingFile.tsx";
import type { Playback } from "./playback.ts";
import { getPlaybackPrefs, usePlaybackPrefs } from "./playbackPrefs.ts";
import styles from "./Stage.module.css";
import { useMediaSource } from "./useMediaSource.ts";
import { usePlayback } from "./usePlayback.ts";
import { clearVideoPos, getVideoPos } from "./videoPosition.ts";

interface MediaFileProps {
  playback: Playback;
  item: LibraryItem;
  seekTo?: number | null;
  onSeekTaken?: () => void;
  /** A click on the picture. */
  onTap?: () => void;
  onBack?: () => void;
}

/**
 * Plays the item's own file, from where the learner left it, and helps to find the file again when it was
 * moved. Give it the item's id as its key: nothing of one item reaches the next.
 */
export function MediaFile({ playback, item, seekTo, onSeekTaken, onTap, onBack }: MediaFileProps) {
  const [found, setFound] = useState<string | null>(null);
  const [missing, setMissing] = useState(false);
  const { videoBrightness } = usePlaybackPrefs();
  useMediaSource(playback, item.id, found ?? item.videoPath ?? "", () => setMissing(true));
  useJump(playback, seekTo ?? null, onSeekTaken);

  const onLoaded = (duration: number) => {
    setMissing(false);
    const place = getPlaybackPrefs().rememberProgress ? getVideoPos(item.id) : 0;
    if (seekTo == null && place > 1 && place < duration - 5) playback.seek(place);
  };

  return (
    <>
      {/* biome-ignore lint/a11y/useMediaCaption: the captions are drawn beside it */}
      <video
        ref={playback.attach}
        className={styles.media}
        style={videoBrightness < 1 ? { filter: `brightness(${videoBrightness})` } : undefined}
        // So that its sound can be analysed too.
        crossOrigin="anonymous"
        preload="auto"
        playsInline
        onLoadedMetadata={(event) => onLoaded(event.currentTarget.duration)}
        onError={() => setMissing(true)}
        onEnded={() => clearVideoPos(item.id)}
        onClick={onTap}
      />
      {missing && (
        <MissingFile
          item={item}
          onFound={(path) => {
            setFound(path);
            setMissing(false);
          }}
          onBack={onBack}
        />
      )}
    </>
  );
}

/** Follows each request to play from a time, once the media can. */
function useJump(playback: Playback, seekTo: number | null, onSeekTaken?: () => void): void {
  const ready = usePlayback(playback, ({ duration }) => duration > 0);
  const jump = useEffectEvent((time: number) => {
    playback.seek(time);
    playback.play();
    onSeekTaken?.();
  });
  useEffect(() => {
    if (ready && seekTo !== null) jump(seekTo);
  }, [ready, seekTo]);
}
