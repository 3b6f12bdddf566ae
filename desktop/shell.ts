/**
 * What the desktop layer offers an application: pages of its own shown in windows of an installed
 * Chromium, Chrome or Edge. The layer knows nothing of the application that uses it.
 */

export type Off = () => void;

/** A rectangle on the screen, in whole pixels. */
export interface Rect {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type WindowState = "normal" | "minimized" | "maximized" | "fullscreen";

export interface Limits {
  minWidth?: number;
  minHeight?: number;
  /** Width divided by height; null lets go of it. */
  aspect?: number | null;
}

export interface WindowOptions {
  /** What follows "#" in the page's address; every window shows the same page. */
  fragment: string;
  bounds?: Partial<Rect>;
  minWidth?: number;
  minHeight?: number;
  /** Without a frame and above other windows, where the system lets us. */
  frameless?: boolean;
  onTop?: boolean;
  /** Closes with this window, and stays above it where the system lets us. */
  owner?: AppWindow;
}

export interface KeyPress {
  key: string;
  code: string;
  ctrl: boolean;
  meta: boolean;
  alt: boolean;
  shift: boolean;
}

export interface AppWindow {
  readonly id: number;
  /** False from the moment the window has closed. */
  readonly alive: boolean;
  bounds(): Rect;
  /** Nothing happens while the window is minimised or fills the screen. */
  setBounds(bounds: Partial<Rect>): Promise<void>;
  state(): WindowState;
  /** From full screen, "normal" leads back to a maximised window where it was one. */
  setState(state: WindowState): Promise<void>;
  /** Held by setting the size back after the user changed it. */
  setLimits(limits: Limits): void;
  focus(): Promise<void>;
  /** Asks `canClose` first. */
  close(): Promise<void>;
  /** Tells the page something; dropped when the window has closed. */
  send(channel: string, ...payload: unknown[]): void;
  /** A picture of the page as JPEG, at most `maxWidth` pixels wide; empty while the window is minimised. */
  capture(options: { quality: number; maxWidth: number }): Promise<Buffer>;
  /** The question asked before the window closes. Asked only while `mayRefuse` answers true. */
  canClose?: { mayRefuse: () => boolean; ask: () => Promise<boolean> };
  /** Keys that the window takes before its page sees them, and what they do. */
  onKey?: (press: KeyPress) => void;
  takeKeys(keys: string[]): void;
  on(event: "bounds" | "state" | "loaded" | "closing" | "closed", listener: () => void): Off;
  on(event: "console", listener: (message: ConsoleMessage) => void): Off;
}

export interface ConsoleMessage {
  level: "debug" | "info" | "warning" | "error";
  text: string;
}

export interface FileFilter {
  name: string;
  /** Without dots. */
  extensions: string[];
}

export interface Dialogs {
  open(options: {
    title?: string;
    filters?: FileFilter[];
    many?: boolean;
    folder?: boolean;
  }): Promise<string[]>;
  save(options: { title?: string; name?: string; filters?: FileFilter[] }): Promise<string | null>;
  /** Drawn in the window's page. Answers the chosen button's position; dismissing means the first. */
  ask(window: AppWindow, question: Question): Promise<number>;
}

export interface Question {
  title: string;
  message: string;
  detail?: string;
  buttons: string[];
}

/** Encryption with a key that the operating system's key store keeps. Throws where there is none. */
export interface Secrets {
  encrypt(text: string): string;
  decrypt(sealed: string): string;
}

export interface MediaRequest {
  /** The address as pages know it: "media://host/path?query". */
  url: URL;
  method: string;
  headers: Headers;
  /** Fires when the page no longer wants the answer. */
  signal: AbortSignal;
}

export interface MediaAnswer {
  status: number;
  headers?: Record<string, string>;
  body?: string | Buffer | NodeJS.ReadableStream;
}

export interface Shell {
  openWindow(options: WindowOptions): Promise<AppWindow>;
  windows(): AppWindow[];
  /** The usable part of every display, the primary one first. */
  workAreas(): Promise<Rect[]>;

  /** Answers a request of the pages. What the handler throws fails the page's call. */
  handle(channel: string, handler: (from: AppWindow, ...args: unknown[]) => unknown): void;
  /** Answers a request during which the page stands still. */
  handleSync(channel: string, handler: (from: AppWindow, ...args: unknown[]) => unknown): void;
  /** Hears a message that wants no answer. */
  receive(channel: string, handler: (from: AppWindow, ...args: unknown[]) => void): void;
  /** Answers every media address. */
  serveMedia(handler: (request: MediaRequest) => Promise<MediaAnswer>): void;
  /** The loopback address at which this run serves a media address, for programs we start. */
  mediaSource(address: string): string;

  dialogs: Dialogs;
  secrets: Secrets;
  keepAwake(on: boolean): void;
  idle(seconds: number): Promise<"active" | "idle" | "locked" | "unknown">;
  readClipboard(): Promise<string>;
  openExternal(url: string): void;
  /** In the system's file manager. When the file has gone, the nearest folder that is left. */
  showInFolder(path: string): void;
  /** Asks every window to close; when none refuses, the browser ends and "quit" is told. */
  quit(): Promise<void>;
  on(event: "secondLaunch" | "allClosed" | "quit" | "browserGone", listener: () => void): Off;
}

export interface ShellOptions {
  /** The application's name: the system's key store and Linux desktops know it by that. */
  name: string;
  /** The application's own folder: the browser's profile and the instance lock live there. */
  userData: string;
  /**
   * The folder of the built pages. The browser loads it as an extension, so besides "index.html" it holds a
   * "manifest.json" that names a background worker and a fixed key.
   */
  pages: string;
  /** Values that every page can read from its first line on. */
  values: () => Record<string, unknown>;
  headless?: boolean;
  /** Leaves the browser's developer tools, shortcuts and context menu within reach. */
  devTools?: boolean;
  /** The browser's program. Without it CHROME_PATH says it, else the usual places are searched. */
  browser?: string;
  /** Further switches for the browser's command line, for tests. */
  browserSwitches?: string[];
  /** The port on which the pages can be driven through the browser's developer tools. */
  debugPort?: number;
  /** A page server for development, in place of the built pages. */
  devServer?: string;
  /** In place of the operating system's key store. */
  secrets?: Secrets;
}
