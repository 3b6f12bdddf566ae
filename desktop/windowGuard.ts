/** What the guard tells the layer. */
export type GuardNotice =
  | { kind: "key"; key: string; code: string; ctrl: boolean; meta: boolean; alt: boolean; shift: boolean }
  | { kind: "leave"; url: string };

export interface WindowGuardOptions {
  /** The name under which the guard finds the function that tells the layer something. */
  tell: string;
  origin: string;
  /** Leaves the browser's own shortcuts and context menu in place. */
  devTools: boolean;
  mac: boolean;
}

/** The guard's globals in its own world of the page. */
export interface WindowGuardWorld {
  takenKeys: string[];
}

/**
 * Makes a browser's page behave as an application's window: takes keys before the page sees them, keeps the
 * browser's shortcuts and menus away, lets the page go nowhere else and has closing confirmed by the layer.
 * It reaches the page as source text, so it may use nothing that stands outside its braces.
 */
export function guardWindow({ tell, origin, devTools, mac }: WindowGuardOptions): void {
  if (location.origin !== origin || window !== window.top) return;
  const world = globalThis as unknown as WindowGuardWorld & Record<string, (text: string) => void>;
  const notify = (notice: GuardNotice) => world[tell]?.(JSON.stringify(notice));
  const editing = ["a", "c", "v", "x", "y", "z", "backspace", "delete", "enter", "home", "end"];
  const system = ["q", "h", "m", "`", ","];
  let reloading = false;

  addEventListener("keydown", onKeyDown, { capture: true });
  if (!devTools) addEventListener("contextmenu", (event) => event.preventDefault(), { capture: true });
  window.navigation.addEventListener("navigate", onNavigate);
  addEventListener("beforeunload", (event) => {
    if (!reloading) event.preventDefault();
  });

  function onKeyDown(event: KeyboardEvent): void {
    if (!event.repeat && world.takenKeys?.includes(event.key)) {
      event.preventDefault();
      event.stopImmediatePropagation();
      const { key, code, ctrlKey: ctrl, metaKey: meta, altKey: alt, shiftKey: shift } = event;
      notify({ kind: "key", key, code, ctrl, meta, alt, shift });
    } else if (!devTools && isBrowserShortcut(event)) {
      event.preventDefault();
    }
  }

  function isBrowserShortcut(event: KeyboardEvent): boolean {
    const key = event.key.toLowerCase();
    if (/^f\d+$/.test(key)) return !(event.altKey && key === "f4");
    if (mac ? event.metaKey : event.ctrlKey) {
      return !editing.includes(key) && !key.startsWith("arrow") && !(mac && system.includes(key));
    }
    return !mac && event.altKey && ["arrowleft", "arrowright", "home"].includes(key);
  }

  function onNavigate(event: NavigateEvent): void {
    const { url } = event.destination;
    if (URL.canParse(url) && new URL(url).origin === origin) {
      if (event.destination.sameDocument) return;
      reloading = true;
      setTimeout(() => {
        reloading = false;
      }, 1000);
    } else if (event.cancelable) {
      event.preventDefault();
      notify({ kind: "leave", url });
    }
  }
}
