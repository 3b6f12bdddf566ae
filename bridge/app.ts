/*
 * Declares what pages can ask of the application itself and which events they can listen to.
 * Nothing is carried out here: each entry gives the types of its arguments and answer, and some
 * name their channel. The type arguments vanish at run time, so a handler's answer isn't checked
 * against them there.
 */
import { event, eventChoice, namespace, request, syncRequest, value } from "./member.ts";

/**
 * What a listener to `progress` receives while an update is downloaded.
 */
export interface UpdateProgress {
  /** Whole number from 0 to 100. */
  percent: number;
  bytesPerSecond: number;
}

/**
 * The fullscreen state can be asked for, and changes to it also arrive as an event.
 */
export const win = namespace("win", {
  setSidebarCollapsed: request<(collapsed: boolean, sidebarWidth: number, bg?: string) => void>(),
  minimize: request<() => void>(),
  maximizeToggle: request<() => void>(),
  close: request<() => void>(),
  setFullscreen: request<(on: boolean) => boolean>(),
  isFullscreen: request<() => boolean>(),
  onFullscreenChange: event<boolean>("win:fullscreen-changed"),
  setTheater: request<(on: boolean, bg?: string) => void>(),
  setTrafficLights: request<(visible: boolean) => void>(),
});

/**
 * The requests use channels that begin with "app:", the events ones that begin with "updater:".
 * The names differ from this namespace's, so they are written out.
 */
export const updater = namespace("updater", {
  check: request<() => { version: string } | null>("app:updateCheck"),
  download: request<() => boolean>("app:updateDownload"),
  install: request<() => void>("app:updateInstall"),
  on: eventChoice(
    {
      progress: event<UpdateProgress>("updater:progress"),
      downloaded: event<{ version: string }>("updater:downloaded"),
      error: event<string>("updater:error"),
    },
    "error",
  ),
});

/** Small durable values that survive a loss of the pages' local storage. */
export const appState = namespace("appState", {
  getAll: syncRequest<Record<string, string>>("state:getAll"),
  set: request<(key: string, val: unknown) => void>("state:set"),
});

export const app = namespace("app", {
  downloadsDir: request<() => string>(),
  readClipboard: request<() => string>(),
  capturePage: request<() => string | null>(),
});

/**
 * Pickers for several files answer with a list, those for a single path with the path or null, so
 * callers must handle both an empty list and null.
 */
export const dialog = namespace("dialog", {
  pickVideos: request<() => string[]>(),
  pickImport: request<() => string[]>(),
  pickImage: request<() => string | null>(),
  pickSubtitles: request<() => string[]>(),
  pickFolder: request<() => string | null>(),
  saveText: request<(defaultName: string, content: string) => string | null>(),
});

/**
 * Takes a value of any type and gives nothing back.
 */
export const dbg = namespace("dbg", {
  dump: request<(data: unknown) => void>(),
});

/** The members that stand on `talvo` itself. */
export const top = {
  theaterAvailable: value<boolean>(),
  platform: value<"darwin" | "win32" | "linux">(),
  appVersion: value<string>(),
  machineId: value<string>(),
  openExternal: request<(url: string) => void>("app:openExternal"),
  quit: request<() => void>("app:quit"),
  flushStorage: request<() => void>("app:flushStorage"),
  keepAwake: request<(on: boolean) => { ok: true; on: boolean }>("power:keepAwake"),
  systemSleep: request<() => { ok: boolean; error?: string }>("system:sleep"),
};
