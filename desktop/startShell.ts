/*
 * Builds a Shell from a browser that it starts, a page server and a set of windows, and ties their
 * lives together. startShell claims the user's folder, launches the browser, loads the pages as an
 * extension and then connects server and windows through callbacks. Questions about displays,
 * idleness and power go to the extension's worker, reading the clipboard to the pages. However the
 * browser ends, one handler clears up and sends the last event.
 */
import { EventEmitter } from "node:events";
import { mkdir } from "node:fs/promises";
import path from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { type Browser, launchBrowser } from "./browser.ts";
import { type DevTools, evaluate, type Session } from "./devtools.ts";
import { createDialogs } from "./dialogs.ts";
import { startPageServer } from "./pageServer.ts";
import { systemSecrets } from "./secrets.ts";
import type { AppWindow, Shell, ShellOptions } from "./shell.ts";
import { claimInstance } from "./singleInstance.ts";
import { openExternal, showInFolder } from "./system.ts";
import { Windows } from "./windows.ts";

/** Starts the browser and everything around it. Answers null when the application runs already. */
export async function startShell(options: ShellOptions): Promise<Shell | null> {
  const events = new EventEmitter();
  // The claim's socket may lie in this folder, so the folder has to exist first.
  await mkdir(options.userData, { recursive: true });
  const claim = await claimInstance(options.userData, () => events.emit("secondLaunch"));
  if (!claim) return null;
  const { release } = claim;

  const browser = await launchBrowser({
    name: options.name,
    profile: path.join(options.userData, "browser"),
    program: options.browser,
    headless: options.headless,
    debugPort: options.debugPort,
    switches: options.browserSwitches,
  }).catch((error) => {
    // Without this, the claim would outlive the failed start, and a new attempt would be taken for
    // a second launch.
    release();
    throw error;
  });
  const { devtools } = browser;
  const { origin, worker } = await loadExtension(devtools, options.pages);
  const pages = options.devServer ?? `${origin}/index.html`;
  // With a development server the pages have its origin, but the extension is loaded all the same:
  // its worker is needed for the browser's interfaces.
  const pagesOrigin = options.devServer ? new URL(options.devServer).origin : origin;
  await devtools.call("Browser.grantPermissions", { origin: pagesOrigin, permissions: ["audioCapture"] });

  // Server and windows need each other. The server comes first because the windows take its
  // functions; its own callbacks name `windows` before that is declared, which works as long as
  // they run later.
  const server = await startPageServer({
    origins: [pagesOrigin],
    windowById: (id) => windows.byId(id),
    // The ticket is a key of the page's `desktopFiles`. JSON.stringify turns it into a quoted
    // literal, so that quotes inside it can't end the expression's string. A window that is gone
    // gives an empty list.
    filePaths: async (window, ticket) =>
      (await windows.byId(window.id)?.filePaths(`desktopFiles[${JSON.stringify(ticket)}]`)) ?? [],
  });
  const windows = new Windows({
    devtools,
    worker,
    pageSetup: (window, fragment) => ({
      url: fragment ? `${pages}#${fragment}` : pages,
      origin: pagesOrigin,
      script: server.script(window, options.values()),
      devTools: options.devTools ?? false,
      send: server.send,
      openExternal,
    }),
    launched: () => events.emit("secondLaunch"),
    lastWords: server.lastWords,
    // During `quit` the last window's closing is part of the end and isn't reported.
    allClosed: () => quitting || events.emit("allClosed"),
  });
  await windows.listen();

  let quitting: Promise<void> | undefined;
  // The end is in order after `quit`, or when the browser exits with code 0 and no window is left.
  // Anything else counts as `browserGone`. After `quit` the claim is released a second time here,
  // which does nothing more.
  void browser.ended.then(async (reason) => {
    const inOrder = quitting || (reason === "exit code 0" && windows.all().length === 0);
    windows.browserGone();
    await server.close();
    release();
    events.emit(inOrder ? "quit" : "browserGone");
  });

  async function run(window: AppWindow, expression: string): Promise<unknown> {
    return windows.byId(window.id)?.run(expression);
  }

  async function quit(): Promise<void> {
    // Windows are asked one after another, and the first refusal calls everything off. The promise
    // resolves then too, so a caller has to look at `windows()` to learn whether the application
    // ended.
    for (const window of windows.all()) if (!(await window.mayClose())) return;
    if (!quitting) {
      // Whoever starts the application from now on gets a new one, which waits for this browser's end.
      release();
      // Kept for good, so that further calls wait for the same end instead of starting another.
      quitting = endBrowser(browser, windows);
    }
    await quitting;
  }

  return {
    openWindow: (window) => windows.open(window),
    windows: () => windows.all(),
    async workAreas() {
      const displays = await evaluate<Display[]>(worker, "chrome.system.display.getInfo()");
      // Puts the primary display first; the others keep the browser's order, as the sort is
      // stable.
      displays.sort((a, b) => Number(b.isPrimary) - Number(a.isPrimary));
      return displays.map(({ workArea: { left, top, width, height } }) => ({
        x: left,
        y: top,
        width,
        height,
      }));
    },
    handle: server.handle,
    handleSync: server.handleSync,
    receive: server.receive,
    serveMedia: server.serveMedia,
    mediaSource: server.mediaSource,
    keepAwake(on) {
      const call = on ? 'chrome.power.requestKeepAwake("system")' : "chrome.power.releaseKeepAwake()";
      evaluate(worker, call).catch((error) => console.error("Keeping the computer awake failed:", error));
    },
    dialogs: createDialogs(run),
    secrets: options.secrets ?? systemSecrets(options.name),
    // The browser refuses to look at less than 15 seconds.
    idle: (seconds) => evaluate(worker, `chrome.idle.queryState(${Math.max(15, Math.round(seconds))})`),
    async readClipboard() {
      // Only the page that has the focus may read it.
      const reads = windows.all().map((window) => window.run<string>("navigator.clipboard.readText()"));
      // The first read that succeeds wins. When all fail, or there is no window, the answer is
      // empty text.
      return Promise.any(reads).catch(() => "");
    },
    openExternal,
    showInFolder,
    quit,
    on(event, listener) {
      events.on(event, listener);
      return () => events.off(event, listener);
    },
  };
}

interface Display {
  isPrimary: boolean;
  workArea: { left: number; top: number; width: number; height: number };
}

/** Our pages live in an extension: it has a fixed origin and may do more than a web page. */
async function loadExtension(
  devtools: DevTools,
  folder: string,
): Promise<{ origin: string; worker: Session }> {
  let found: (worker: Session) => void;
  const attached = new Promise<Session>((resolve) => {
    found = resolve;
  });
  // Listens before attaching begins, so the worker can't be missed. It may attach before
  // `loadUnpacked` has answered, hence the wait for `origin`; workers of other extensions don't
  // match it.
  devtools.on("Target.attachedToTarget", async ({ sessionId, targetInfo: { type, url } }) => {
    if (type === "service_worker" && url.startsWith(await origin)) found(devtools.session(sessionId));
  });
  const origin = devtools
    .call("Target.setAutoAttach", {
      autoAttach: true,
      waitForDebuggerOnStart: false,
      flatten: true,
      filter: [{ type: "page" }, { type: "service_worker" }],
    })
    .then(() => devtools.call("Extensions.loadUnpacked", { path: path.resolve(folder) }))
    .then(({ id }) => `chrome-extension://${id}`);
  // Waiting for both lets a failed loading reject here. `attached` alone would then stay pending
  // forever.
  const worker = await Promise.all([attached, origin]).then(([session]) => session);
  // The browser's interfaces reach the worker a moment after its start.
  while (!(await evaluate(worker, "Boolean(globalThis.chrome?.windows)"))) await sleep(5);
  return { origin: await origin, worker };
}

/**
 * Closes the windows without asking, since `quit` has done that. If the browser hasn't ended 5
 * seconds after the request to close, it is killed, so `ended` is reached either way.
 */
async function endBrowser(browser: Browser, windows: Windows): Promise<void> {
  await Promise.all(windows.all().map((window) => window.closeNow()));
  // Ending in order writes the pages' storage to disk.
  await browser.devtools.call("Browser.close").catch(() => {});
  const timeout = setTimeout(() => browser.process.kill("SIGKILL"), 5000);
  await browser.ended;
  clearTimeout(timeout);
}
