import { useCallback, useEffect, useState } from "react";
import { talvo } from "../../bridge/talvo.ts";
import type { Cue } from "../../common/cue.ts";
import type { LibraryItem } from "../../common/library.ts";
import { parseSubtitles } from "../../common/subtitles/read.ts";

/** An item's two tracks: the language to learn, and its translation. Both are empty without a readable file. */
export interface SubtitleTracks {
  cues: Cue[];
  cues2: Cue[];
  loading: boolean;
  hasSubtitle: boolean;
  hasSecondary: boolean;
  /** The file of the first track, also when it was found beside the video. */
  primaryPath: string | null;
  secondaryPath: string | null;
  /** Reads the files again. Stays the same function. */
  reload: () => void;
}

type TrackPaths = Pick<LibraryItem, "videoPath" | "subtitlePath" | "subtitlePath2">;
type Loaded = Pick<SubtitleTracks, "cues" | "cues2" | "primaryPath">;

const NOTHING: Loaded = { cues: [], cues2: [], primaryPath: null };

/** While an item is being read, the tracks of the one before it stay. */
export function useSubtitles(item: LibraryItem | null): SubtitleTracks {
  const [loaded, setLoaded] = useState(NOTHING);
  const [loading, setLoading] = useState(false);
  const [reads, setReads] = useState(0);
  const reload = useCallback(() => setReads((count) => count + 1), []);

  useEffect(() => {
    let current = true;
    const take = (tracks: Loaded) => {
      if (!current) return;
      setLoaded(tracks);
      setLoading(false);
    };
    if (item) {
      setLoading(true);
      void loadTracks(item).then(take);
    } else take(NOTHING);
    return () => {
      current = false;
    };
  }, [item, reads]); // a raised counter asks for another read

  return {
    ...loaded,
    loading,
    hasSubtitle: loaded.cues.length > 0,
    hasSecondary: loaded.cues2.length > 0,
    secondaryPath: item?.subtitlePath2 || null,
    reload,
  };
}

/** Never rejects: what can't be found or read is an empty track. */
export async function loadTracks(item: TrackPaths): Promise<Loaded> {
  const primaryPath = item.subtitlePath || (await findBeside(item.videoPath));
  const [cues, cues2] = await Promise.all([readCues(primaryPath), readCues(item.subtitlePath2)]);
  return { cues, cues2, primaryPath };
}

async function findBeside(videoPath: string | undefined): Promise<string | null> {
  return videoPath ? talvo.subtitle.autoFind(videoPath).catch(() => null) : null;
}

async function readCues(path: string | null | undefined): Promise<Cue[]> {
  const text = path ? await talvo.subtitle.read(path).catch(() => null) : null;
  return text ? parseSubtitles(text) : [];
}
