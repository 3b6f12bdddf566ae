/*
 * Stands in for the desktop layer in memory, so that code which expects a shell can run without
 * real windows or dialogs. That code registers its handlers through `shell`, and `ask` later looks
 * them up by kind and channel and calls them, as a page would. A test sets fields such as `answer`
 * beforehand and reads `calls`, `opened` or a window's `told` afterwards. Events reach their
 * listeners synchronously, before `emit` returns.
 */
import { EventEmitter } from "node:events";
import type { AnyMessage, Request, SyncRequest } from "../bridge/member.ts";
import type { AppWindow, Rect, Shell, WindowOptions, WindowState } from "../desktop/shell.ts";

/** A window that exists only in memory and does at once what it is told. */
export class FakeWindow implements AppWindow {
  readonly id = 1;
  alive = true;
  canClose: AppWindow["canClose"];
  onKey: AppWindow["onKey"];
  limits: Parameters<AppWindow["setLimits"]>[0] = {};
  takenKeys: string[] = [];
  told: unknown[][] = [];
  focused = 0;
  picture = Buffer.from("jpeg");
  readonly options: WindowOptions;
  private place: Rect;
  private current: WindowState = "normal";
  private readonly events = new EventEmitter();

  constructor(options: WindowOptions = { fragment: "" }) {
    this.options = options;
    // The given bounds come last and win one by one: `{ width: 500 }` leaves x at 100, y at 50 and
    // height at 780.
    this.place = { x: 100, y: 50, width: 1080, height: 780, ...options.bounds };
  }

  /**
   * A copy, so a caller that changes the answer doesn't move the window.
   */
  bounds = () => ({ ...this.place });
  state = () => this.current;
  async setBounds(bounds: Partial<Rect>) {
    // Puts the change off until the caller's synchronous code has run, so reading `bounds()`
    // without awaiting this call still gives the old place.
    await Promise.resolve();
    Object.assign(this.place, bounds);
    this.events.emit("bounds");
  }
  async setState(state: WindowState) {
    this.current = state;
    this.events.emit("state");
  }
  setLimits(limits: FakeWindow["limits"]) {
    this.limits = limits;
  }
  async focus() {
    this.focused++;
  }
  async close() {
    // The question is put only when `mayRefuse()` says that a refusal is possible. A refusal
    // leaves the window alive and emits nothing.
    if (this.canClose?.mayRefuse() && !(await this.canClose.ask())) return;
    // Looked at after the question, because another `close` may have finished during the wait.
    // Without it, "closing" and "closed" would be emitted twice.
    if (!this.alive) return;
    // Listeners of "closing" still find the window alive and among `shell.windows()`; those of
    // "closed" no longer do.
    this.events.emit("closing");
    this.alive = false;
    this.events.emit("closed");
  }
  send(channel: string, ...payload: unknown[]) {
    this.told.push([channel, ...payload]);
  }
  capture = async () => this.picture;
  takeKeys(keys: string[]) {
    this.takenKeys = keys;
  }
  on(event: string, handler: (message: never) => void) {
    // `emit` passes on nothing but the event's name, so a handler gets no message here.
    const listener = handler as () => void;
    this.events.on(event, listener);
    return () => this.events.off(event, listener);
  }
  emit = (event: string) => this.events.emit(event);

  /** True when the window takes the key, so that its page never sees it. */
  press(key: string): boolean {
    if (!this.takenKeys.includes(key)) return false;
    this.onKey?.({ key, code: key, ctrl: false, meta: false, alt: false, shift: false });
    return true;
  }
}

type Handler = (from: AppWindow, ...args: unknown[]) => unknown;

/** A desktop layer without a browser: what it is asked for is remembered or answered from its fields. */
export class FakeShell {
  readonly opened: FakeWindow[] = [];
  /** What answers each channel, under "request", "sync" or "message" and its name. */
  readonly handlers = new Map<string, Handler>();
  /** What the user chooses in the next dialogs. */
  chosenFiles: string[] = [];
  savedAs: string | null = null;
  answer = 0;
  clipboard = "";
  displays: Rect[] = [{ x: 0, y: 0, width: 1920, height: 1040 }];
  readonly calls: unknown[][] = [];
  private readonly events = new EventEmitter();

  readonly shell = {
    openWindow: async (options: WindowOptions) => {
      await Promise.resolve();
      const window = new FakeWindow(options);
      this.opened.push(window);
      return window;
    },
    // `opened` keeps closed windows too, so that tests can still look at them; only the living
    // ones are listed here.
    windows: () => this.opened.filter((window) => window.alive),
    handle: (channel: string, handler: Handler) => this.handlers.set(`request ${channel}`, handler),
    handleSync: (channel: string, handler: Handler) => this.handlers.set(`sync ${channel}`, handler),
    receive: (channel: string, handler: Handler) => this.handlers.set(`message ${channel}`, handler),
    workAreas: async () => this.displays,
    serveMedia: () => {},
    dialogs: {
      // `note` returns undefined, so `??` always goes on to the field. The field is read at the
      // time of the call, so a test can change it between two dialogs.
      open: async (options: unknown) => this.note("open", options) ?? this.chosenFiles,
      save: async (options: unknown) => this.note("save", options) ?? this.savedAs,
      ask: async (_window: AppWindow, question: unknown) => this.note("ask", question) ?? this.answer,
    },
    secrets: {
      encrypt: (text: string) => Buffer.from(text).toString("base64"),
      decrypt: (sealed: string) => Buffer.from(sealed, "base64").toString(),
    },
    keepAwake: (on: boolean) => this.note("keepAwake", on),
    idle: async (seconds: number) => this.note("idle", seconds) ?? "active",
    readClipboard: async () => this.clipboard,
    openExternal: (url: string) => this.note("openExternal", url),
    quit: async () => this.note("quit"),
    on: (event: string, listener: () => void) => {
      this.events.on(event, listener);
      return () => this.events.off(event, listener);
    },
  } as unknown as Shell;

  emit = (event: string) => this.events.emit(event);

  /** Asks as a page does. */
  async ask<F extends (...args: never[]) => unknown>(
    member: Request<F> | AnyMessage | SyncRequest,
    ...args: unknown[]
  ): Promise<Awaited<ReturnType<F>>> {
    // Must be built just as `handle`, `handleSync` and `receive` build their keys: the kind, a
    // space, the channel.
    const handler = this.handlers.get(`${member.kind} ${member.channel}`);
    if (!handler) throw new Error(`Nothing answers ${member.channel}`);
    // The sender is the first window ever opened, even if it has been closed since. With none
    // opened, a new one is made for this call and isn't added to `opened`.
    return (await handler(this.opened[0] ?? new FakeWindow(), ...args)) as Awaited<ReturnType<F>>;
  }

  private note(...call: unknown[]): undefined {
    this.calls.push(call);
  }
}
