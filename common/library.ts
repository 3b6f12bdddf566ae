import type { PracticeStats } from "./review.ts";

/** One video or audio item of the library, as the library database stores it. */
export interface LibraryItem {
  id: string;
  title: string;
  /** Milliseconds since the epoch, like every time of this record. */
  addedAt: number;
  source?: "local" | "download" | "cloud" | "embed" | "tts";
  /** Download state of a cloud item; "cloud" means that its file was deleted to save space. */
  state?: "downloading" | "failed" | "local" | "cloud";
  mediaType?: "audio" | "video";
  /** A local path, an http(s) address, or "" while there is no local file. */
  videoPath?: string;
  /** The path that was picked, when `videoPath` is the application's own copy of it. */
  importPath?: string;
  subtitlePath?: string;
  subtitlePath2?: string;
  /** When a job finished the track; 0 or absent when no notice is pending. */
  subtitleReadyAt?: number;
  translateReadyAt?: number;
  subtitleSource?: string;
  subsNeedAlign?: boolean;
  subsNoCC?: number;
  subGenFail?: string;
  subGenFailAt?: number;
  captureState?: string;
  thumbnailPath?: string;
  posterUrl?: string;
  durationLabel?: string;
  level?: string;
  category?: string;
  sourceUrl?: string;
  embedUrl?: string;
  embedSite?: "bilibili" | "youtube";
  embedId?: string;
  embedKind?: string;
  failCode?: string;
  failReason?: string;
  cachedAt?: number;
  lastPlayedAt?: number;
  dubPath?: string;
  dubVoice?: string;
  practice?: PracticeStats;
  groupId?: string;
}

/** Whether it plays from the web, or came from there. */
export function isOnline({ source }: LibraryItem): boolean {
  return source === "embed" || source === "cloud";
}

/** A named group of library items. */
export interface LibraryGroup {
  id: string;
  name: string;
  order: number;
}

/**
 * Changes to a stored record. A field named without a value (undefined) is removed from the record;
 * null is stored as null.
 */
export type Patch<T> = { [K in keyof T]?: T[K] | null | undefined };
