/*
 * Declares the video library, its groups, WebDAV access and the splitting and merging of videos.
 * Pages send ids or paths and get the changed records, a count or a plain result back; only
 * workshop also has an event.
 */
import type { LibraryGroup, LibraryItem, Patch } from "../common/library.ts";
import type { OpResult } from "../common/result.ts";
import { event, namespace, request } from "./member.ts";

/**
 * Single and bulk changes answer differently: update gives one item or null, updateMany a list,
 * and removeMany a number. A caller switching between them must adapt how it reads the answer.
 */
export const library = namespace("library", {
  list: request<() => LibraryItem[]>(),
  add: request<(item: Partial<LibraryItem> & { title: string }) => LibraryItem>(),
  remove: request<(id: string) => true>(),
  removeMany: request<(ids: string[]) => number>(),
  update: request<(id: string, patch: Patch<LibraryItem>) => LibraryItem | null>(),
  updateMany: request<(ids: string[], patch: Patch<LibraryItem>) => LibraryItem[]>(),
  saveThumbnail: request<(id: string, dataUrl: string) => string | null>(),
  extractPoster: request<(videoPath: string) => string | null>(),
  copyToCache: request<(paths: string[]) => Record<string, string>>(),
  externalPaths: request<(paths: string[]) => string[]>(),
  fileExists: request<(path: string) => boolean>(),
});

export const groups = namespace("groups", {
  list: request<() => LibraryGroup[]>(),
  create: request<(name?: string) => LibraryGroup>(),
  rename: request<(id: string, name: string) => LibraryGroup[]>(),
  remove: request<(id: string) => true>(),
});

/**
 * Travels with each list and download request, so neither call refers to a connection opened
 * earlier.
 */
export interface WebDavConfig {
  url: string;
  user: string;
  pass: string;
}

export interface WebDavEntry {
  name: string;
  path: string;
  isDir: boolean;
  size: number;
}

/**
 * list reports failure in its answer: entries can be read only after checking that ok is true, and
 * error only when it is false. download has no such branch, just a list of strings.
 */
export const webdav = namespace("webdav", {
  encrypt: request<(plain: string) => string>(),
  decrypt: request<(enc: string) => string>(),
  list: request<
    (
      config: WebDavConfig,
      remotePath: string,
    ) => { ok: true; entries: WebDavEntry[] } | { ok: false; error: string }
  >(),
  download: request<(config: WebDavConfig, remotePaths: string[]) => string[]>(),
});

/**
 * onProgress carries a bare string without a video id, so a listener can't tell from it which
 * split or merge it belongs to.
 */
export const workshop = namespace("workshop", {
  split:
    request<(videoId: string, segments: { start: number; end: number }[]) => OpResult & { count?: number }>(),
  merge: request<(videoIds: string[], title: string) => OpResult>(),
  onProgress: event<string>(),
});
