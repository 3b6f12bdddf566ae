import type { Protocol } from "devtools-protocol";
import { type PageSetup, PageWindow } from "./appWindow.ts";
import { type DevTools, evaluate, type Session } from "./devtools.ts";
import type { AppWindow, Rect, WindowOptions, WindowState } from "./shell.ts";
import type { Placement } from "./windowFrame.ts";
import { applyHints } from "./x11.ts";

export interface WindowsOptions {
  devtools: DevTools;
  /** The extension's worker: it alone can open windows without a browser's furniture. */
  worker: Session;
  pageSetup(window: AppWindow, fragment: string): PageSetup;
  /** Resolves when what a closed window's page said last has been heard. */
  lastWords(window: AppWindow): Promise<void>;
  allClosed(): void;
  /** The user has opened the application again by way of the browser. */
  launched(): void;
}

/** A window as the browser's extension interface describes it. */
interface ChromeWindow {
  id: number;
  left: number;
  top: number;
  width: number;
  height: number;
  state: WindowState;
}

/** The blank page of a new window. */
interface NewPage {
  sessionId: string;
  target: Protocol.Target.TargetInfo;
}

const blank = "about:blank";
const movedBinding = "windowMoved";

/** The application's windows. */
export class Windows {
  readonly #options: WindowsOptions;
  /** By the DevTools session of their page. */
  readonly #open = new Map<string, PageWindow>();
  #lastOpening: Promise<unknown> = Promise.resolve();
  #expectPage: ((page: NewPage) => void) | undefined;

  constructor(options: WindowsOptions) {
    this.#options = options;
  }

  async listen(): Promise<void> {
    const { devtools, worker } = this.#options;
    devtools.on("Target.attachedToTarget", ({ sessionId, targetInfo: target }) => {
      if (target.type === "page") this.#arrived({ sessionId, target });
    });
    devtools.on("Target.detachedFromTarget", ({ sessionId }) => void this.#gone(sessionId));
    worker.on("Runtime.bindingCalled", ({ payload }) => {
      const moved = JSON.parse(payload) as ChromeWindow;
      this.byId(moved.id)?.moved(placementOf(moved));
    });
    await worker.call("Runtime.addBinding", { name: movedBinding });
    await evaluate(
      worker,
      // The event itself can still tell the state from before.
      `chrome.windows.onBoundsChanged.addListener(({ id }) => {
        chrome.windows.get(id).then((window) => ${movedBinding}(JSON.stringify(window)), () => {});
      })`,
    );
  }

  all(): PageWindow[] {
    return [...this.#open.values()];
  }

  byId(id: number): PageWindow | undefined {
    return this.all().find((window) => window.id === id);
  }

  /** One after another, so that each new page is known to be the one that was asked for. */
  open(options: WindowOptions): Promise<AppWindow> {
    const opening = this.#lastOpening.then(() => this.#openNow(options));
    this.#lastOpening = opening.catch(() => {});
    return opening;
  }

  /** Without the browser no window is left. */
  browserGone(): void {
    for (const window of this.#open.values()) window.gone();
    this.#open.clear();
  }

  async #openNow(options: WindowOptions): Promise<AppWindow> {
    const { devtools, pageSetup } = this.#options;
    const arrival = new Promise<NewPage>((resolve) => {
      this.#expectPage = resolve;
    });
    const created = await this.#create(options.bounds ?? {});
    const { sessionId, target } = await arrival;
    const ids = { window: created.id, target: target.targetId };
    const window = new PageWindow(devtools, devtools.session(sessionId), ids, placementOf(created));
    this.#open.set(sessionId, window);
    window.setLimits(options);
    const ownerLeft = options.owner?.on("closed", () => void window.closeNow());
    window.on("closed", () => ownerLeft?.());
    await window.prepare(pageSetup(window, options.fragment));
    if (options.frameless || options.onTop || options.owner) {
      await applyHints(window, options, async (of, expression) => this.byId(of.id)?.run(expression)).catch(
        (error) => console.error("The window manager could not be told about a window:", error),
      );
    }
    // A moment later, so that whoever opens the window can listen to it first.
    setImmediate(() => window.load().catch(() => {}));
    return window;
  }

  /**
   * The window starts blank: a page that the browser loads by itself can't be held back for long enough to
   * prepare it.
   */
  async #create({ x, y, width, height }: Partial<Rect>): Promise<ChromeWindow> {
    const { devtools, worker } = this.#options;
    const create = (bounds: object) => {
      const options = JSON.stringify({ type: "popup", url: blank, ...bounds });
      return evaluate<ChromeWindow>(worker, `chrome.windows.create(${options})`);
    };
    try {
      return await create({ left: x, top: y, width, height });
    } catch {
      // The browser refuses to create a window that is half off the screen, yet moves one there.
      const created = await create({ width, height });
      const bounds = { left: x ?? created.left, top: y ?? created.top };
      await devtools.call("Browser.setWindowBounds", { windowId: created.id, bounds });
      return { ...created, ...bounds };
    }
  }

  #arrived(page: NewPage): void {
    const { targetId, url, openerId } = page.target;
    if (url.startsWith("devtools:")) return;
    if (this.#expectPage && url === blank) {
      this.#expectPage(page);
      this.#expectPage = undefined;
      return;
    }
    // Every other window is the browser's own: it opens one when its icon in the dock is clicked.
    this.#options.devtools.call("Target.closeTarget", { targetId }).catch(() => {});
    if (!openerId) this.#options.launched();
  }

  async #gone(sessionId: string): Promise<void> {
    const window = this.#open.get(sessionId);
    if (!window) return;
    this.#open.delete(sessionId);
    await this.#options.lastWords(window);
    window.gone();
    if (this.#open.size === 0) this.#options.allClosed();
  }
}

function placementOf({ left, top, width, height, state }: ChromeWindow): Placement {
  return { bounds: { x: left, y: top, width, height }, state };
}
