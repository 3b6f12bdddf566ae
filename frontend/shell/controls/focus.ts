import { type KeyboardEvent, type MouseEvent, type RefObject, useLayoutEffect, useState } from "react";

/**
 * Brings the focus into a dialog's panel (to its `autoFocus` control, else to the panel, which needs
 * `tabIndex={-1}`) and gives it back to where it was when the dialog goes away. Put `keepFocusInside` on the
 * panel's `onKeyDown`.
 */
export function useDialogFocus(panel: RefObject<HTMLElement | null>): void {
  const [opener] = useState(() => document.activeElement);
  useLayoutEffect(() => {
    const element = panel.current;
    if (!element?.contains(document.activeElement)) element?.focus();
    return () => {
      const focused = document.activeElement;
      if (focused === document.body || element?.contains(focused)) giveFocusBack(opener);
    };
  }, [panel, opener]);
}

/** Makes Tab go round among the panel's controls. */
export function keepFocusInside(event: KeyboardEvent<HTMLElement>): void {
  if (event.key !== "Tab") return;
  const panel = event.currentTarget;
  const stops = tabStops(panel);
  const [from, to] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]];
  const focused = document.activeElement;
  if (focused !== from && focused !== panel && stops.length > 0) return;
  event.preventDefault();
  to?.focus();
}

/** What Tab can reach inside an element, in order. */
export function tabStops(element: HTMLElement): HTMLElement[] {
  return [...element.querySelectorAll<HTMLElement>(TAB_STOPS)].filter(
    (stop) => stop.tabIndex >= 0 && stop.checkVisibility({ visibilityProperty: true }),
  );
}

export function giveFocusBack(element: Element | null): void {
  if (element instanceof HTMLElement && element.isConnected) element.focus({ preventScroll: true });
}

/**
 * For `onMouseDown`: a press on a button leaves the focus where it is, and with it the keys or the cursor. List
 * boxes take it, since they have keys of their own.
 */
export function leaveFocus(event: MouseEvent): void {
  const button = event.target instanceof Element && event.target.closest("button");
  // The middle button scrolls.
  if (button && button.role !== "combobox" && event.button !== 1) event.preventDefault();
}

const TAB_STOPS = ":is(a[href], button, input, select, textarea, iframe, [tabindex]):not(:disabled)";
