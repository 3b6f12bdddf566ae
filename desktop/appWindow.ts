/*
 * Drives one browser window over the DevTools protocol, with the page's session for its content
 * and a `WindowFrame` for its place and state. `prepare` has to come before `load` and `send`,
 * because it stores the setup, attaches the listeners and registers the scripts that run in each
 * new document. A guard script in a separate world reports back through a binding, and its notices
 * go to the key handler or to the opener of outside addresses. Closing passes through the window's
 * question, if there is one, and is complete when `gone` is called.
 */
import { EventEmitter } from "node:events";
import { setTimeout as sleep } from "node:timers/promises";
import type { Protocol } from "devtools-protocol";
import { type DevTools, evaluate, type Session } from "./devtools.ts";
import type { AppWindow, ConsoleMessage, Limits, Off, Rect, WindowState } from "./shell.ts";
import { type Placement, WindowFrame } from "./windowFrame.ts";
import { type GuardNotice, guardWindow, refuseNewWindows, type WindowGuardOptions } from "./windowGuard.ts";

/**
 * The guard runs in an isolated world of this name. The binding is limited to that world, so the
 * page's own scripts don't find it among their globals.
 */
const guardWorld = "desktop";
const guardBinding = "tellDesktop";

export interface PageSetup {
  url: string;
  /** Of our pages. */
  origin: string;
  /** Runs in the page before its own code. */
  script: string;
  devTools: boolean;
  send(window: AppWindow, channel: string, payload: unknown[]): void;
  openExternal(url: string): void;
}

/** A window over its page's DevTools session. */
export class PageWindow implements AppWindow {
  readonly id: number;
  /**
   * Still true while "closing" is emitted, and false by the time of "closed".
   */
  alive = true;
  canClose: AppWindow["canClose"];
  onKey: AppWindow["onKey"];

  readonly #devtools: DevTools;
  readonly #page: Session;
  readonly #targetId: string;
  readonly #frame: WindowFrame;
  readonly #events = new EventEmitter();
  /**
   * Set by `prepare`; `load`, `send` and notices about outside addresses rely on it.
   */
  #setup!: PageSetup;
  #takenKeys: string[] = [];
  /**
   * Belongs to the current document; each new document brings another context and replaces it.
   */
  #guardContext: number | undefined;
  #question: Promise<boolean> | undefined;
  /**
   * Set once closing is decided, so that the page's "beforeunload" dialog is accepted without
   * asking again.
   */
  #mayGo = false;

  constructor(devtools: DevTools, page: Session, ids: { window: number; target: string }, at: Placement) {
    this.#devtools = devtools;
    this.#page = page;
    this.id = ids.window;
    this.#targetId = ids.target;
    this.#frame = new WindowFrame(devtools, ids.window, at, (what) => this.#events.emit(what));
  }

  /** Prepares the blank page of a new window for the application's own. */
  async prepare(setup: PageSetup): Promise<void> {
    this.#setup = setup;
    // Listeners come before "Runtime.enable", which at once reports the contexts that already
    // exist.
    this.#hearPage();
    const page = this.#page;
    const guard: WindowGuardOptions = {
      tell: guardBinding,
      origin: setup.origin,
      devTools: setup.devTools,
      mac: process.platform === "darwin",
    };
    // Without a world name the source runs among the page's own scripts. Functions are sent as
    // their source text, so they can't use anything from this module; the guard gets its options
    // as JSON.
    const inject = (source: string, worldName?: string) =>
      page.call("Page.addScriptToEvaluateOnNewDocument", { source, worldName });
    await Promise.all([
      page.call("Page.enable"),
      page.call("Runtime.enable"),
      page.call("Runtime.addBinding", { name: guardBinding, executionContextName: guardWorld }),
      inject(`if (location.protocol !== "about:") { ${setup.script}; (${refuseNewWindows})(); }`),
      inject(`(${guardWindow})(${JSON.stringify(guard)})`, guardWorld),
      // The keyboard belongs to the page; over a blank one the browser keeps it.
      page.call("Page.bringToFront"),
    ]);
  }

  /**
   * Finishes before the page has loaded, which "loaded" reports. A failed navigation is logged and
   * doesn't throw.
   */
  async load(): Promise<void> {
    const { errorText } = await this.#page.call("Page.navigate", { url: this.#setup.url });
    if (errorText) console.error(`${this.#setup.url} can't be shown: ${errorText}`);
  }

  bounds(): Rect {
    return this.#frame.bounds();
  }

  async setBounds(bounds: Partial<Rect>): Promise<void> {
    if (this.alive) await this.#frame.setBounds(bounds);
  }

  state(): WindowState {
    return this.#frame.state();
  }

  async setState(state: WindowState): Promise<void> {
    if (this.alive) await this.#frame.setState(state);
  }

  setLimits(limits: Limits): void {
    this.#frame.setLimits(limits);
  }

  async focus(): Promise<void> {
    if (!this.alive) return;
    if (this.state() === "minimized") await this.setState("normal");
    await this.#page.call("Page.bringToFront");
  }

  async close(): Promise<void> {
    if (await this.mayClose()) await this.closeNow();
  }

  /** Asks the window's question, if it has one now. */
  async mayClose(): Promise<boolean> {
    if (!this.alive || !this.canClose?.mayRefuse()) return true;
    // Callers that come while the question is open share its answer, so it is asked once. Clearing
    // it afterwards lets a later attempt ask anew.
    this.#question ??= this.canClose.ask().finally(() => {
      this.#question = undefined;
    });
    return this.#question;
  }

  async closeNow(): Promise<void> {
    if (!this.alive) return;
    this.#mayGo = true;
    // Listens before the call, since the window may be gone before the browser's answer arrives.
    // `gone` ends the wait, not that answer.
    const closed = new Promise<void>((resolve) => this.#events.once("closed", resolve));
    await this.#devtools.call("Target.closeTarget", { targetId: this.#targetId }).catch(() => {});
    await closed;
  }

  send(channel: string, ...payload: unknown[]): void {
    if (this.alive) this.#setup.send(this, channel, payload);
  }

  /**
   * A minimized window gives an empty buffer, which callers must expect.
   */
  async capture({ quality, maxWidth }: { quality: number; maxWidth: number }): Promise<Buffer> {
    // The browser would answer only once the window is back.
    if (this.state() === "minimized") return Buffer.alloc(0);
    const view = await evaluate<{ width: number; height: number; density: number }>(
      this.#page,
      "({ width: innerWidth, height: innerHeight, density: devicePixelRatio })",
    );
    const { width, height, density } = view;
    // Page sizes are in CSS pixels, the picture in device pixels: 1600 wide at density 2 with
    // `maxWidth` 800 gives 800 / 3200 = 0.25. Smaller pages aren't enlarged.
    const scale = Math.min(1, maxWidth / (width * density));
    const { data } = await this.#page.call("Page.captureScreenshot", {
      format: "jpeg",
      quality,
      clip: { x: 0, y: 0, width, height, scale },
    });
    return Buffer.from(data, "base64");
  }

  /**
   * Replaces the earlier list. It is kept here because the guard of each new document has to be
   * told again.
   */
  takeKeys(keys: string[]): void {
    this.#takenKeys = keys;
    this.#tellGuard();
  }

  /**
   * `never` as the parameter type lets handlers of any message type be passed.
   */
  on(event: string, handler: (message: never) => void): Off {
    const listener = handler as () => void;
    this.#events.on(event, listener);
    return () => this.#events.off(event, listener);
  }

  /** Evaluates an expression in the page. */
  run<T>(expression: string): Promise<T> {
    return evaluate<T>(this.#page, expression);
  }

  /** The paths of File objects that the page keeps in an array. */
  async filePaths(arrayExpression: string): Promise<string[]> {
    const page = this.#page;
    // A missing array becomes an empty one, so there is an object to ask for properties.
    const { result } = await page.call("Runtime.evaluate", { expression: `(${arrayExpression}) ?? []` });
    const objectId = result.objectId ?? "";
    const properties = await page.call("Runtime.getProperties", { objectId, ownProperties: true });
    // An array's own properties include "length"; only the numbered ones are files.
    const files = properties.result.filter(({ name }) => /^\d+$/.test(name));
    const found = await Promise.all(
      files.map(({ value }) => page.call("DOM.getFileInfo", { objectId: value?.objectId ?? "" })),
    );
    // Until it is released, the browser keeps the array in memory for this session.
    void page.call("Runtime.releaseObject", { objectId }).catch(() => {});
    return found.map(({ path }) => path);
  }

  moved(placement: Placement): void {
    this.#frame.moved(placement);
  }

  /**
   * The order matters: "closing" listeners still find a living window, and "closed" lets
   * `closeNow` finish. A second call does nothing.
   */
  gone(): void {
    if (!this.alive) return;
    this.#frame.end();
    this.#events.emit("closing");
    this.alive = false;
    this.#events.emit("closed");
  }

  #hearPage(): void {
    const page = this.#page;
    // Keeps the load of the initial blank page from counting as "loaded". Frames inside the page
    // have a parent and don't change it.
    let blank = true;
    page.on("Page.frameNavigated", ({ frame }) => {
      if (!frame.parentId) blank = frame.url === "about:blank";
    });
    page.on("Page.loadEventFired", () => {
      if (blank) return;
      // Nothing to go back to.
      void page.call("Page.resetNavigationHistory").catch(() => {});
      // Sizes on the page and on the screen stay the same. This also counts as a sign of the user, without
      // which a page may not hold its window back.
      void this.run('chrome.tabs?.setZoomSettings({ mode: "disabled" })').catch(() => {});
      // Comes again after each reload, such as the one that follows a crash.
      this.#events.emit("loaded");
    });
    page.on("Page.javascriptDialogOpening", ({ type }) => void this.#answerDialog(type));
    page.on("Inspector.targetCrashed", () => void this.#reload());
    page.on("Runtime.consoleAPICalled", (call) => this.#events.emit("console", consoleMessage(call)));
    page.on("Runtime.exceptionThrown", ({ exceptionDetails: { exception, text } }) =>
      this.#events.emit("console", { level: "error", text: exception?.description ?? text }),
    );
    page.on("Runtime.executionContextCreated", ({ context }) => {
      if (context.name !== guardWorld) return;
      this.#guardContext = context.id;
      this.#tellGuard();
    });
    page.on("Runtime.bindingCalled", ({ name, payload }) => {
      if (name === guardBinding) this.#hearGuard(JSON.parse(payload) as GuardNotice);
    });
  }

  #hearGuard(notice: GuardNotice): void {
    if (notice.kind === "leave") this.#setup.openExternal(notice.url);
    else this.onKey?.(notice);
  }

  /**
   * Does nothing before the first guard context exists; its creation calls this again. A failure
   * can be ignored when the document is being replaced, as the next one is told anew.
   */
  #tellGuard(): void {
    if (this.#guardContext === undefined) return;
    const expression = `globalThis.takenKeys = ${JSON.stringify(this.#takenKeys)}`;
    evaluate(this.#page, expression, this.#guardContext).catch(() => {});
  }

  /** The page holds its window back each time, so that the question can be asked here. */
  async #answerDialog(type: Protocol.Page.DialogType): Promise<void> {
    const leaving = type === "beforeunload";
    // Dialogs other than "beforeunload" are dismissed, so a `confirm` in the page gives false.
    const accept = leaving && (this.#mayGo || !this.canClose?.mayRefuse());
    await this.#page.call("Page.handleJavaScriptDialog", { accept }).catch(() => {});
    // The dialog is answered first because an open one halts the page's scripts. If the question
    // then allows it, `closeNow` sets `#mayGo` and the next dialog is accepted.
    if (leaving && !accept) await this.close();
  }

  async #reload(): Promise<void> {
    // A page that crashes at once would otherwise keep the computer busy.
    await sleep(500);
    await this.#page.call("Page.reload").catch(() => {});
  }
}

function consoleMessage({ type, args }: Protocol.Runtime.ConsoleAPICalledEvent): ConsoleMessage {
  const level = type === "error" || type === "assert" ? "error" : type === "warning" ? "warning" : null;
  // Plain values come as `value`, objects as a description; undefined has neither, so its type is
  // written: "a" and undefined give "a undefined".
  const text = args.map((arg) => String(arg.value ?? arg.description ?? arg.type)).join(" ");
  return { level: level ?? (type === "debug" ? "debug" : "info"), text };
}
