/**
 * Replaces the browser's own wheel scrolling with an eased one. The wheel handler finds the
 * nearest scrollable ancestor, moves a goal kept within its range and requests a frame if none is
 * pending. Each frame covers part of the remaining way and requests the next until the goal is
 * reached. Both share the target, goal, position and pending frame through the closure.
 */
const EASE = 0.22;
const SNAP = 0.5;
const LINE_HEIGHT = 16;

/** Eases every turn of the wheel in the window. Answers how to stop. */
export function initForceWheelScroll(): () => void {
  let target: HTMLElement | null = null;
  let goal = 0;
  /** Kept apart from scrollTop, which the browser rounds to whole pixels. */
  let position = 0;
  let frame: number | null = null;

  const step = () => {
    frame = null;
    if (!target) return;
    // With 100 pixels left, one frame moves 22 and the next 17.16; below half a pixel it lands on
    // the goal.
    const remaining = goal - position;
    const arrived = Math.abs(remaining) < SNAP;
    position = arrived ? goal : position + remaining * EASE;
    target.scrollTop = position;
    if (!arrived) frame = requestAnimationFrame(step);
  };

  const onWheel = (event: WheelEvent) => {
    if (event.ctrlKey) return;
    const element = nearestScrollableY(event.target as Element | null);
    if (!element) return;
    // After a rest or on another element, start from where it really stands; during a run, turns
    // add up in the goal.
    if (element !== target || frame === null) {
      target = element;
      goal = position = element.scrollTop;
    }

    const bottom = element.scrollHeight - element.clientHeight;
    const next = Math.min(Math.max(goal + pixels(event, element), 0), bottom);
    const atEdge = event.deltaY < 0 ? element.scrollTop <= 0 : element.scrollTop >= bottom - 1;
    // Already at the edge: the event stays with the browser.
    if (next === goal && atEdge) return;
    goal = next;
    event.preventDefault();
    frame ??= requestAnimationFrame(step);
  };

  // preventDefault works only in a listener that isn't passive.
  window.addEventListener("wheel", onWheel, { capture: true, passive: false });
  return () => {
    window.removeEventListener("wheel", onWheel, { capture: true });
    if (frame !== null) cancelAnimationFrame(frame);
  };
}

export function nearestScrollableY(element: Element | null): HTMLElement | null {
  for (
    let at = element;
    at && at !== document.body && at !== document.documentElement;
    at = at.parentElement
  ) {
    if (!(at instanceof HTMLElement) || at.scrollHeight <= at.clientHeight + 1) continue;
    if (/^(auto|scroll)$/.test(getComputedStyle(at).overflowY)) return at;
  }
  return null;
}

function pixels(event: WheelEvent, element: HTMLElement): number {
  if (event.deltaMode === WheelEvent.DOM_DELTA_LINE) return event.deltaY * LINE_HEIGHT;
  if (event.deltaMode === WheelEvent.DOM_DELTA_PAGE) return event.deltaY * element.clientHeight;
  return event.deltaY;
}
