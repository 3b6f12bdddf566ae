/*
 * Keeps a local record of where a window stands and changes the real window through DevTools
 * calls. The browser's reports enter by moved() and our own moves by setBounds(); both go through
 * #place, which stores the result, announces what differs and starts the limit check when the
 * bounds have changed. Two timers hold this together: one keeps late reports from undoing a move
 * of our own, the other corrects the size once it has come to rest. end() stops both.
 */
import type { Protocol } from "devtools-protocol";
import type { DevTools } from "./devtools.ts";
import type { Limits, Rect, WindowState } from "./shell.ts";

/** Where a window stands on the screen. */
export interface Placement {
  bounds: Rect;
  state: WindowState;
}

/** How long the browser may still tell of places that a window has left since. */
const settlingTime = 100;
/** A size is set back when the user's dragging pauses this long. */
const draggingPause = 100;

/** A window's place, size and state. */
export class WindowFrame {
  readonly #devtools: DevTools;
  readonly #windowId: number;
  readonly #changed: (what: "bounds" | "state") => void;
  #placement: Placement;
  #limits: Limits = {};
  /**
   * Doubles as a flag: while it is set, moved() ignores the browser's reports.
   */
  #settling: NodeJS.Timeout | undefined;
  #limitCheck: NodeJS.Timeout | undefined;

  constructor(
    devtools: DevTools,
    windowId: number,
    placement: Placement,
    changed: (what: "bounds" | "state") => void,
  ) {
    this.#devtools = devtools;
    this.#windowId = windowId;
    this.#placement = placement;
    this.#changed = changed;
  }

  bounds(): Rect {
    return { ...this.#placement.bounds };
  }

  state(): WindowState {
    return this.#placement.state;
  }

  async setBounds(wanted: Partial<Rect>): Promise<void> {
    // A maximised, minimised or fullscreen window keeps its bounds, and the call resolves without
    // asking the browser.
    if (this.state() !== "normal") return;
    const before = this.#placement.bounds;
    const { x = before.x, y = before.y, width = before.width, height = before.height } = wanted;
    // Recorded before the browser is asked, so bounds() answers with the new place at once.
    this.#place({ bounds: { x, y, width, height }, state: "normal" });
    this.#settle();
    await this.#set({ left: x, top: y, width, height });
  }

  async setState(state: WindowState): Promise<void> {
    const before = this.state();
    if (state === before) return;
    // A minimised window goes through "normal" on its way to "maximized" or "fullscreen", so two
    // calls are sent. From "normal" to "fullscreen" it is one.
    const needsNormalFirst = before === "minimized" || (before === "fullscreen" && state === "maximized");
    if (state !== "normal" && needsNormalFirst) await this.#set({ windowState: "normal" });
    await this.#set({ windowState: state });
  }

  setLimits(limits: Limits): void {
    // Limits that aren't named stay in force. One passed as undefined is lifted, because
    // withinLimits then falls back to its default.
    this.#limits = { ...this.#limits, ...limits };
    this.#checkLimits();
  }

  /** Takes over where the browser says the window stands. */
  moved(placement: Placement): void {
    if (!this.#settling) this.#place(placement);
  }

  end(): void {
    clearTimeout(this.#settling);
    clearTimeout(this.#limitCheck);
  }

  #place({ bounds: now, state }: Placement): void {
    const before = this.#placement;
    // While a window is minimised, its place is where it comes back.
    const bounds = state === "minimized" ? before.bounds : now;
    // Stored before the callbacks run, so that a listener which asks for bounds() or state() gets
    // the new values.
    this.#placement = { bounds, state };
    if (!isSame(before.bounds, bounds)) {
      this.#checkLimits();
      this.#changed("bounds");
    }
    if (before.state !== state) this.#changed("state");
  }

  /** After a change of our own, asks the browser where the window came to stand. */
  #settle(): void {
    clearTimeout(this.#settling);
    this.#settling = setTimeout(async () => {
      this.#settling = undefined;
      const answer = await this.#devtools
        .call("Browser.getWindowBounds", { windowId: this.#windowId })
        .catch(() => null);
      // If setBounds ran again during the call, this answer is out of date and the newer timer
      // will ask once more.
      if (!answer || this.#settling) return;
      const { left: x = 0, top: y = 0, width = 0, height = 0, windowState = "normal" } = answer.bounds;
      this.#place({ bounds: { x, y, width, height }, state: windowState });
    }, settlingTime);
  }

  #checkLimits(): void {
    clearTimeout(this.#limitCheck);
    this.#limitCheck = setTimeout(() => {
      const now = this.#placement.bounds;
      const wanted = withinLimits(now, this.#limits);
      // This ends after one correction, since a size that withinLimits has adjusted comes out of
      // it unchanged.
      if (!isSame(now, wanted)) this.setBounds(wanted).catch(() => {});
    }, draggingPause);
  }

  async #set(bounds: Protocol.Browser.Bounds): Promise<void> {
    await this.#devtools.call("Browser.setWindowBounds", { windowId: this.#windowId, bounds });
  }
}

function withinLimits(bounds: Rect, { minWidth = 0, minHeight = 0, aspect }: Limits): Rect {
  const width = Math.max(bounds.width, minWidth);
  const height = Math.max(bounds.height, minHeight);
  // The width leads. With an aspect of 2, 800 by 600 becomes 800 by 400, while 800 by 401 stays,
  // as 2 pixels of difference are tolerated.
  if (!aspect || Math.abs(width / aspect - height) <= 2) return { ...bounds, width, height };
  return { ...bounds, width, height: Math.round(width / aspect) };
}

function isSame(a: Rect, b: Rect): boolean {
  return a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;
}
