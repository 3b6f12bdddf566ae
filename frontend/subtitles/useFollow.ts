import { type RefObject, useEffect } from "react";

/** Keeps the current line in the middle of its list, whenever it changes or a new reason is given. */
export function useFollow(list: RefObject<HTMLElement | null>, activeIndex: number, reason: string): void {
  useEffect(() => {
    const view = list.current;
    const line = view?.querySelector(`[data-line="${activeIndex}"]`);
    if (view && line) return glideToMiddle(view, line);
  }, [list, activeIndex, reason]); // a new reason asks to follow again
}

/** The time in which two thirds of the way are done. */
const GLIDE_MS = 70;
const prefersStillness = matchMedia("(prefers-reduced-motion: reduce)");

/**
 * Measures anew with every frame, since lines on the way change their height when they are drawn. Stops when
 * the learner scrolls. Answers how to stop it.
 */
function glideToMiddle(view: HTMLElement, line: Element): () => void {
  const scrolled = new AbortController();
  let last = performance.now();
  const step = (now: number) => {
    const distance = middleOf(line) - middleOf(view);
    if (Math.abs(distance) < 1) return scrolled.abort();
    const jumps = prefersStillness.matches || Math.abs(distance) > view.clientHeight;
    const share = jumps ? 1 : 1 - Math.exp((last - now) / GLIDE_MS);
    last = now;
    const before = view.scrollTop;
    view.scrollTop += Math.sign(distance) * Math.max(1, Math.abs(distance) * share);
    // Near either end of the list there is no way to the middle.
    if (view.scrollTop === before) scrolled.abort();
    else frame = requestAnimationFrame(step);
  };
  let frame = requestAnimationFrame(step);
  scrolled.signal.addEventListener("abort", () => cancelAnimationFrame(frame));
  for (const event of ["wheel", "pointerdown"]) {
    view.addEventListener(event, () => scrolled.abort(), { passive: true, signal: scrolled.signal });
  }
  return () => scrolled.abort();
}

function middleOf(element: Element): number {
  const { top, height } = element.getBoundingClientRect();
  return top + height / 2;
}
