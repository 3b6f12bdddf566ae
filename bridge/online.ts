/*
 * Declares the online side of the bridge: catalogue and downloads, subtitles and sound of online
 * videos, the browsing window and sound capture. Many members name a channel outside their
 * namespace's prefix, so the channel can't always be read off the member's name. In browser,
 * onInit listens on browse:init and passes on just the url of its payload, while onCaptured keeps
 * the derived browser:captured.
 */
import type { LibraryItem } from "../common/library.ts";
import { event, namespace, request } from "./member.ts";

/**
 * Both the argument of browser.capture and the payload of browser.onCaptured, so a change here
 * affects the sending and the receiving page.
 */
export interface CapturedPage {
  url: string;
  title?: string;
}

/**
 * Links captureDone and onDone in the same way. Their channels differ in more than kind: the
 * request uses browser:captureDone, the event browse:captureDone.
 */
export interface CaptureAnswer {
  ok: boolean;
  title?: string;
}

/**
 * start and retry answer just true; what follows comes through onProgress and onState. All
 * downloads share these two events, so a listener must compare the id in the payload with the item
 * it shows. The bili members and onDeepAlignProgress set their channels explicitly: without that,
 * biliStatus would become cloud:biliStatus instead of bili:status.
 */
export const cloud = namespace("cloud", {
  catalog: request<(url?: string) => unknown>(),
  catalogLocal: request<() => unknown>(),
  externReachable: request<() => boolean>(),
  getCatalogUrl: request<() => unknown>(),
  setCatalogUrl: request<(url: string) => unknown>(),
  getCookies: request<() => unknown>(),
  setCookies: request<(browser: string) => unknown>(),
  biliStatus: request<() => unknown>("bili:status"),
  biliLogin: request<() => unknown>("bili:login"),
  biliLogout: request<() => unknown>("bili:logout"),
  biliPgcInfo: request<(epId: string) => unknown>("bili:pgcInfo"),
  biliSubJson: request<(url: string) => unknown>("bili:subJson"),
  biliFetchAudio: request<(url: string, key: string) => unknown>("bili:fetchAudio"),
  biliFetchSubs: request<(sourceUrl: string, key: string, seg?: unknown) => unknown>("bili:fetchSubs"),
  biliCleanupAudio: request<(key: string) => unknown>("bili:cleanupAudio"),
  autoAlignSubtitle: request<(sourceUrl: string, opts: unknown) => unknown>(),
  deepAlignSubtitle: request<(sourceUrl: string, opts: unknown) => unknown>(),
  cloudAlignSubtitle: request<(opts: unknown) => unknown>(),
  cloudTranscribe: request<(opts: unknown) => unknown>(),
  onDeepAlignProgress: event<unknown>("deepalign:progress"),
  probe: request<(urls: string[]) => unknown>(),
  cacheInfo: request<() => unknown>(),
  setCap: request<(bytes: number) => unknown>(),
  storageInfo: request<() => unknown>(),
  evict: request<(ids: string[]) => unknown>(),
  getCacheDir: request<() => unknown>(),
  chooseCacheDir: request<() => unknown>(),
  resetCacheDir: request<() => unknown>(),
  start: request<(id: string, url: string, opts?: unknown) => true>(),
  retry: request<(id: string, url: string, opts?: unknown) => true>(),
  onProgress: event<{ id: string; pct: number }>(),
  onState: event<LibraryItem>(),
});

/**
 * Only the two fetch requests take the yt prefix. Saving, deleting and partial streams go to embed
 * channels, so renaming this namespace would move yt:fetchSubs but not embed:saveSubs.
 */
export const yt = namespace("yt", {
  fetchSubs: request<(url: string, key: string, officialOnly?: boolean, seg?: unknown) => unknown>(),
  fetchAudio: request<(url: string, key: string) => unknown>(),
  saveSubs: request<(key: string, en: unknown, zh?: unknown) => unknown>("embed:saveSubs"),
  deleteSubs: request<(key: string) => unknown>("embed:deleteSubs"),
  savePartialStream: request<(key: string, data: unknown) => unknown>("embed:savePartialStream"),
  loadPartialStream: request<(key: string) => unknown>("embed:loadPartialStream"),
  clearPartialStream: request<(key: string) => unknown>("embed:clearPartialStream"),
});

/** The window in which the learner browses online video sites. */
export const browser = namespace("browser", {
  open: request<(url?: string) => true>(),
  capture: request<(payload: CapturedPage) => true>(),
  onInit: event<{ url: string }, string>("browse:init", (opened) => opened.url),
  onCaptured: event<CapturedPage>(),
  captureDone: request<(payload: CaptureAnswer) => true>(),
  onDone: event<CaptureAnswer>("browse:captureDone"),
});

/** Recording the sound of online videos. */
export const test = namespace("test", {
  saveCapture: request<(base64: string, key: string) => unknown>(),
  cleanupCapture: request<(key: string) => unknown>(),
  setCaptureTarget: request<(id: number | null) => true>(),
  getSystemVolume: request<() => number | null>(),
  setSystemVolume: request<(vol: number) => boolean>(),
  getIdleState: request<(thresholdSec: number) => "active" | "idle" | "locked" | "unknown">(),
});
