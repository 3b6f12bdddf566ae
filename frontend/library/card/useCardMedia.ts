import { useEffect, useEffectEvent, useState } from "react";
import { talvo } from "../../../bridge/talvo.ts";
import type { LibraryItem } from "../../../common/library.ts";
import { formatDurationLabel } from "../../shell/format.ts";
import { mediaSrc, toMediaUrl } from "../../shell/mediaAddress.ts";
import { isAudio, isLocal, isUnavailable } from "../itemKind.ts";
import { probeMediaDuration } from "./mediaDuration.ts";
import { captureThumbnail } from "./thumbnails.ts";

/**
 * The address of an item's picture, or null. Where none is stored, or the stored one is gone, a local video
 * is asked for one: its cover, else a frame. Put `onError` on the image.
 */
export function useCardPicture(
  item: LibraryItem,
  onThumbnail?: (id: string, picture: string) => void,
): { picture: string | null; onError: () => void } {
  const { id, videoPath, posterUrl, thumbnailPath } = item;
  const stored = posterUrl || (thumbnailPath ? mediaSrc(toMediaUrl(thumbnailPath)) : null);
  const [storedFails, setStoredFails] = useState(false);
  /** Undefined until one was found; null when that can't be shown either. */
  const [found, setFound] = useState<string | null>();

  const report = useEffectEvent((picture: string) => {
    if (!posterUrl) onThumbnail?.(id, picture);
  });
  const wanted = found === undefined && (storedFails || !stored);
  const path = wanted && isLocal(item) && !isAudio(item) && !isUnavailable(item) ? videoPath : undefined;
  useEffect(() => {
    if (!path) return;
    const search = new AbortController();
    void findPicture(path, search.signal).then((picture) => {
      if (!picture || search.signal.aborted) return;
      setFound(picture);
      report(picture);
    });
    return () => search.abort();
  }, [path]);

  return {
    picture: found !== undefined ? found : storedFails ? null : stored,
    onError: () => (found ? setFound(null) : setStoredFails(true)),
  };
}

/** How long an item lasts, measured once where the library doesn't know it yet. */
export function useCardDuration(
  item: LibraryItem,
  onDuration?: (id: string, label: string) => void,
): string | undefined {
  const { id, videoPath, durationLabel } = item;
  const [measured, setMeasured] = useState<string>();

  const report = useEffectEvent((label: string) => onDuration?.(id, label));
  const path = !durationLabel && isLocal(item) && !isUnavailable(item) ? videoPath : undefined;
  useEffect(() => {
    if (!path) return;
    const search = new AbortController();
    void findDuration(path, search.signal).then((seconds) => {
      if (!seconds || search.signal.aborted) return;
      const label = formatDurationLabel(seconds);
      setMeasured(label);
      report(label);
    });
    return () => search.abort();
  }, [path]);

  return durationLabel ?? measured;
}

async function findPicture(path: string, signal: AbortSignal): Promise<string | null> {
  const cover = await talvo.library.extractPoster(path).catch(() => null);
  if (cover || !(await isWanted(path, signal))) return cover;
  return captureThumbnail(toMediaUrl(path), { signal });
}

async function findDuration(path: string, signal: AbortSignal): Promise<number | null> {
  return (await isWanted(path, signal)) ? probeMediaDuration(toMediaUrl(path), signal) : null;
}

/** The browser complains on the console when it is given a file that has gone. */
async function isWanted(path: string, signal: AbortSignal): Promise<boolean> {
  return (await talvo.library.fileExists(path).catch(() => false)) && !signal.aborted;
}
