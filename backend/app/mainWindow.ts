import { win } from "../../bridge/app.ts";
import type { AppWindow, ConsoleMessage, Shell } from "../../desktop/shell.ts";
import { isDev } from "./development.ts";
import { serve, tell } from "./operations.ts";
import { isWorkRunning } from "./runningWork.ts";
import { MIN_HEIGHT, MIN_WIDTH, SidebarStrip } from "./sidebarStrip.ts";
import { text } from "./texts.ts";

/** Null before it is created and after it has closed. */
export let mainWindow: AppWindow | null = null;

/** Theater mode needs a transparent window, which no system gives us. */
export const theaterAvailable = false;

let opening: Promise<void> | null = null;
let sidebar: SidebarStrip | null = null;
/** Full screen is left for the state that the window had before. */
let maximizedBefore = false;

export const windowOperations = serve(win, {
  minimize: () => mainWindow?.setState("minimized"),
  maximizeToggle: () => mainWindow?.setState(mainWindow.state() === "maximized" ? "normal" : "maximized"),
  close: () => void mainWindow?.close(),
  setFullscreen: async (_from, on) => {
    if (!mainWindow) return false;
    await setFullscreen(mainWindow, on);
    return on;
  },
  isFullscreen: () => mainWindow?.state() === "fullscreen",
  setSidebarCollapsed: (_from, collapsed, sidebarWidth) => sidebar?.setCollapsed(collapsed, sidebarWidth),
  // Both need control over the system's own window buttons, which we don't have.
  setTheater: () => {},
  setTrafficLights: () => {},
});

/** Whoever asks again while the window opens gets the same one. */
export function createWindow(shell: Shell): Promise<void> {
  opening ??= openMainWindow(shell).finally(() => {
    opening = null;
  });
  return opening;
}

async function openMainWindow(shell: Shell): Promise<void> {
  const window = await shell.openWindow({
    fragment: "",
    bounds: { width: 1080, height: 780 },
    minWidth: MIN_WIDTH,
    minHeight: MIN_HEIGHT,
  });
  const strip = new SidebarStrip(window);
  mainWindow = window;
  sidebar = strip;
  maximizedBefore = false;

  window.on("loaded", () => void strip.pageLoaded());
  window.on("state", () => strip.windowChanged());
  window.on("bounds", () => strip.windowChanged());
  window.on("closed", () => {
    mainWindow = null;
    sidebar = null;
  });
  window.canClose = { mayRefuse: isWorkRunning, ask: () => askToClose(shell, window) };
  followFullscreen(window);
  if (isDev) window.on("console", relayToConsole);
}

/** Brings the main window to the front; nothing happens when there is none. */
export async function showMainWindow(): Promise<void> {
  if (mainWindow?.state() === "minimized") await mainWindow.setState("normal");
  await mainWindow?.focus();
}

/** F11 enters and leaves full screen. Escape leaves it, and is the page's key otherwise. */
function followFullscreen(window: AppWindow): void {
  let fullscreen = window.state() === "fullscreen";
  const takeKeys = () => window.takeKeys(fullscreen ? ["F11", "Escape"] : ["F11"]);
  takeKeys();
  window.onKey = ({ key }) => void setFullscreen(window, key === "F11" && window.state() !== "fullscreen");
  window.on("state", () => {
    const now = window.state() === "fullscreen";
    if (now !== fullscreen) {
      fullscreen = now;
      takeKeys();
      tell(window, win.onFullscreenChange, now);
    }
  });
}

async function setFullscreen(window: AppWindow, on: boolean): Promise<void> {
  const state = window.state();
  if (on === (state === "fullscreen")) return;
  if (on) maximizedBefore = state === "maximized";
  await window.setState(on ? "fullscreen" : maximizedBefore ? "maximized" : "normal");
}

async function askToClose(shell: Shell, window: AppWindow): Promise<boolean> {
  // A minimised window can be closed too, but its question wouldn't be seen.
  await window.focus();
  const answer = await shell.dialogs.ask(window, {
    title: text("closeTitle"),
    message: text("closeMessage"),
    detail: text("closeDetail"),
    buttons: [text("closeStay"), text("closeAnyway")],
  });
  return answer === 1;
}

/** Warnings, errors, and lines that begin with a tag such as "[player]". */
function relayToConsole({ level, text }: ConsoleMessage): void {
  if (!text) return;
  if (level === "warning" || level === "error" || /^\[[^\]]+\]/.test(text)) console.log("page:", text);
}
