import { useEffectEvent, useLayoutEffect } from "react";

/** What Escape would close, from bottom to top. */
const open: object[] = [];

/**
 * Calls back on Escape wherever the focus is, and keeps the key from everything else on the page. Of several
 * open things only the topmost hears it: a list in a dialog closes before the dialog does.
 */
export function useEscape(onEscape: () => void, active = true): void {
  const close = useEffectEvent(onEscape);
  useLayoutEffect(() => {
    if (!active) return;
    const self = {};
    open.push(self);
    const onKeyDown = (event: KeyboardEvent) => {
      // While an input method composes, Escape belongs to it.
      if (event.key !== "Escape" || event.isComposing || open.at(-1) !== self) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      close();
    };
    window.addEventListener("keydown", onKeyDown, true);
    return () => {
      open.splice(open.indexOf(self), 1);
      window.removeEventListener("keydown", onKeyDown, true);
    };
  }, [active]);
}
