import path from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { NoBrowser } from "../../desktop/browser.ts";
import { showMessage } from "../../desktop/message.ts";
import type { Secrets, Shell } from "../../desktop/shell.ts";
import { startShell } from "../../desktop/startShell.ts";
import { handleAppProtocol } from "../media/protocol.ts";
import type { ResolveHost } from "../media/publicHost.ts";
import { queuesSettled } from "../stores/inTurn.ts";
import { about } from "./appFiles.ts";
import { devServer, isDev } from "./development.ts";
import { machineId } from "./device.ts";
import { migrateLegacyUserData } from "./legacyData.ts";
import { createWindow, showMainWindow, theaterAvailable } from "./mainWindow.ts";
import { registerIpc } from "./registerIpc.ts";
import { text } from "./texts.ts";
import { userDataPath } from "./userData.ts";

/** What tests replace on machines that lack it. */
export interface Services {
  /** In place of the operating system's key store. */
  secrets?: Secrets;
  /** In place of looking up the hosts of remote media, and of refusing those that aren't public. */
  resolveHost?: ResolveHost;
}

export async function start(services: Services = {}): Promise<void> {
  // An oversight in one feature must not end the application.
  process.on("unhandledRejection", (error) => console.error("A failure was left unhandled:", error));

  const { TEMBLY_HEADLESS, TEMBLY_DEBUG_PORT } = process.env;
  const shell = await startShell({
    name: "Tembly",
    userData: userDataPath(),
    // Built beside the back end.
    pages: path.join(import.meta.dirname, "..", "pages"),
    values: () => ({
      theaterAvailable,
      // The browser's windows have the system's.
      ownTitleBar: false,
      platform: process.platform,
      appVersion: about.version,
      machineId: machineId(),
    }),
    headless: TEMBLY_HEADLESS === "1",
    debugPort: TEMBLY_DEBUG_PORT ? Number(TEMBLY_DEBUG_PORT) : undefined,
    devServer,
    devTools: isDev,
    secrets: services.secrets,
  }).catch(async (error: Error) => {
    console.error(`Tembly can't open its window. ${error.message}`);
    if (TEMBLY_HEADLESS !== "1" && !hasTerminal()) await showStartFailure(error);
    process.exit(1);
  });
  if (!shell) process.exit(0); // Tembly runs already and has been told to show itself.

  shell.on("quit", () => void end(0));
  shell.on("browserGone", () => {
    console.error("The browser that shows Tembly's windows has ended, and Tembly with it.");
    void end(1);
  });
  for (const signal of ["SIGINT", "SIGTERM"]) process.on(signal, () => void shell.quit());
  await onAppReady(shell, services);
}

/** The steps that lead to the first window. */
export async function onAppReady(shell: Shell, { resolveHost }: Services = {}): Promise<void> {
  shell.on("secondLaunch", () => void activate(shell));
  shell.on("allClosed", () => {
    if (process.platform !== "darwin") void shell.quit();
  });

  migrateLegacyUserData();
  // To come here: marking the downloads that the last run left unfinished as failed.
  const media = { mediaSource: shell.mediaSource, ...(resolveHost && { resolveHost }) };
  shell.serveMedia((request) => handleAppProtocol(request, media));
  registerIpc(shell);
  await createWindow(shell);
  // To come here, with nothing waiting for it: fetching or refreshing yt-dlp, and after 3 s cutting the cloud
  // cache to its cap.
}

/** Whether somebody reads the console. On Windows the launcher gives us a hidden one, which looks like any other. */
function hasTerminal(): boolean {
  return process.stderr.isTTY && process.platform !== "win32";
}

async function showStartFailure(error: Error): Promise<void> {
  const reason = error instanceof NoBrowser ? text("noBrowser") : error.message;
  // Without a desktop there is nowhere to show it.
  await showMessage(text("startFailed"), reason).catch(() => {});
}

/** Opening the application again brings its window to the front, or back where it runs without one. */
async function activate(shell: Shell): Promise<void> {
  if (shell.windows().length === 0) await createWindow(shell);
  else await showMainWindow();
}

async function end(code: number): Promise<void> {
  // To come here: stopping the Piper and F5 voice servers.
  // What the pages asked for just before the end still reaches the disk.
  await Promise.race([queuesSettled(), sleep(2000)]);
  process.exit(code);
}
