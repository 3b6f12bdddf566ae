/*
 * Declares dictionary lookups, a cache for sentence analyses and AI language help. Most answers
 * are typed unknown, so a page has to narrow them before use. Installing and downloading are
 * requests, while their progress arrives through separate events.
 */
import { event, namespace, request } from "./member.ts";

/**
 * The event name loses its "on" and starts in lower case, so onDownloadProgress listens on
 * mdict:downloadProgress. Requests keep their key, as in mdict:getRoot.
 */
export const mdict = namespace("mdict", {
  available: request<() => unknown>(),
  setBackend: request<(url: string) => true>(),
  list: request<() => unknown>(),
  probe: request<(word: string) => unknown>(),
  entry: request<(dictId: string, word: string) => unknown>(),
  getRoot: request<() => unknown>(),
  setRoot: request<(dir: string) => unknown>(),
  download: request<(id: string, backendUrl: string) => unknown>(),
  onDownloadProgress: event<unknown>(),
});

/**
 * pickFile names its own channel under dialog, and namespace() leaves such a channel alone; the
 * other members get the dict prefix.
 */
export const dict = namespace("dict", {
  status: request<() => unknown>(),
  lookup: request<(word: string) => unknown>(),
  lookupAi: request<(word: string, config: unknown) => unknown>(),
  install: request<(backendUrl: string) => unknown>(),
  importCsv: request<(path: string) => unknown>(),
  importDb: request<(path: string) => unknown>(),
  pickFile: request<() => string | null>("dialog:pickDictFile"),
  onProgress: event<unknown>(),
});

/** Cache of sentence-structure analyses. */
export const nvna = namespace("nvna", {
  cacheGet: request<(key: string) => unknown>(),
  cachePut: request<(key: string, v: unknown) => unknown>(),
});

export const ai = namespace("ai", {
  article: request<(text: string, style: string, cfg: unknown, bilingual?: boolean) => unknown>(),
  coach: request<(input: unknown, cfg: unknown) => unknown>(),
  chunkGloss: request<(input: unknown, cfg: unknown) => unknown>(),
  nvnaReparse: request<(sentence: string, cfg: unknown) => unknown>(),
});
