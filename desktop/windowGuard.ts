import type { KeyPress } from "./shell.ts";

/** What the guard tells the layer. */
export type GuardNotice = ({ kind: "key" } & KeyPress) | { kind: "leave"; url: string };

export interface WindowGuardOptions {
  /** The name under which the guard finds the function that tells the layer something. */
  tell: string;
  origin: string;
  /** Leaves the browser's own shortcuts and context menu in place. */
  devTools: boolean;
  mac: boolean;
}

/**
 * Makes a browser's page behave as an application's window: takes keys before the page sees them, keeps the
 * browser's shortcuts and menus away, hands outside addresses to the layer, and holds the window back when
 * it is closed, so that the layer can ask first. It runs in a world of its own beside the page's code.
 * It reaches the page as source text, so it may use nothing that stands outside its braces.
 */
export function guardWindow({ tell, origin, devTools, mac }: WindowGuardOptions): void {
  if (location.origin !== origin || window !== window.top) return;
  const world = globalThis as unknown as { takenKeys?: string[] } & Record<string, (text: string) => void>;
  const notify = (notice: GuardNotice) => world[tell]?.(JSON.stringify(notice));
  let moving = false;

  listen("keydown", (event) => {
    if (!event.repeat && world.takenKeys?.includes(event.key)) {
      event.preventDefault();
      event.stopImmediatePropagation();
      const { key, code, ctrlKey: ctrl, metaKey: meta, altKey: alt, shiftKey: shift } = event;
      notify({ kind: "key", key, code, ctrl, meta, alt, shift });
    } else if (!devTools && isBrowserShortcut(event)) {
      event.preventDefault();
    }
  });
  if (!devTools) listen("contextmenu", (event) => event.preventDefault());

  listen("click", keepInWindow);
  listen("auxclick", keepInWindow);
  window.navigation.addEventListener("navigate", (event) => {
    if (event.destination.sameDocument) return;
    if (isOurs(event.destination.url)) {
      moving = true;
      setTimeout(() => {
        moving = false;
      }, 1000);
    } else if (event.cancelable) {
      event.preventDefault();
      notify({ kind: "leave", url: event.destination.url });
    }
  });
  addEventListener("beforeunload", (event) => {
    if (!moving) event.preventDefault();
  });

  // A browser would open what is dropped where the page doesn't take it.
  addEventListener("dragover", refuseDrop);
  addEventListener("drop", refuseDrop);

  function listen<E extends keyof WindowEventMap>(
    type: E,
    listener: (event: WindowEventMap[E]) => void,
  ): void {
    addEventListener(type, listener, { capture: true });
  }

  function isOurs(url: string): boolean {
    return URL.canParse(url) && new URL(url).origin === origin;
  }

  function isBrowserShortcut(event: KeyboardEvent): boolean {
    const key = event.key.toLowerCase();
    // Shift and F10 open the page's own context menu.
    if (/^f\d+$/.test(key)) return !event.altKey && !(event.shiftKey && key === "f10");
    // Ctrl and Alt together type characters on some keyboards.
    if (mac ? event.metaKey : event.ctrlKey && !event.altKey) {
      const editing = event.shiftKey ? "vz" : "acvxyz";
      const system = mac ? "qhm`" : "";
      return key.length === 1 && !(editing + system).includes(key) && !event.isComposing;
    }
    return !mac && event.altKey && ["arrowleft", "arrowright", "home"].includes(key);
  }

  /** A link that would open a window of its own. */
  function keepInWindow(event: MouseEvent): void {
    const [target] = event.composedPath();
    const link = target instanceof Element ? target.closest<HTMLAnchorElement>("a[href]") : null;
    const opensWindow =
      event.button === 1 || event.ctrlKey || event.metaKey || event.shiftKey || link?.target === "_blank";
    if (!link || !opensWindow || event.button === 2) return;
    event.preventDefault();
    if (!isOurs(link.href)) notify({ kind: "leave", url: link.href });
  }

  function refuseDrop(event: DragEvent): void {
    const [target] = event.composedPath();
    const editable = target instanceof HTMLElement && target.matches("input, textarea, [contenteditable]");
    const files = event.dataTransfer?.types.includes("Files");
    if (event.defaultPrevented || (editable && !files)) return;
    event.preventDefault();
    if (event.dataTransfer) event.dataTransfer.dropEffect = "none";
  }
}

/** In the page's own world: an outside address goes the way of any link, and no window opens. */
export function refuseNewWindows(): void {
  window.open = (address) => {
    const url = new URL(address ?? "", location.href);
    if (url.host !== location.host) location.assign(url);
    return null;
  };
}
