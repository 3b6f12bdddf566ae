import { type RefObject, useLayoutEffect, useState } from "react";

/**
 * How many cards fill one page of a grid: whole rows, as many as are visible at once, at least three. The
 * room is that of the nearest element around the grid that is marked `data-scroll-area`, else of its parent.
 */
export function useGridPageSize(grid: RefObject<HTMLElement | null>, initial = 12): number {
  const [size, setSize] = useState(initial);
  useLayoutEffect(() => {
    const element = grid.current;
    const parent = element?.parentElement;
    if (!element || !parent) return;
    const area = parent.closest<HTMLElement>("[data-scroll-area]") ?? parent;

    const measure = () => setSize((before) => measuredPageSize(element, area) ?? before);
    measure();
    let frame = 0;
    const observer = new ResizeObserver(() => {
      cancelAnimationFrame(frame);
      frame = requestAnimationFrame(measure);
    });
    observer.observe(element);
    observer.observe(area);
    return () => {
      cancelAnimationFrame(frame);
      observer.disconnect();
    };
  }, [grid]);
  return size;
}

/** Undefined while there is nothing to measure: no cards yet, or the grid isn't laid out. */
function measuredPageSize(grid: HTMLElement, area: HTMLElement): number | undefined {
  const style = getComputedStyle(grid);
  const itemHeight = grid.firstElementChild?.getBoundingClientRect().height;
  if (style.gridTemplateColumns === "none" || !itemHeight) return undefined;
  const offset = grid.getBoundingClientRect().top - area.getBoundingClientRect().top + area.scrollTop;
  return pageSize({
    columns: style.gridTemplateColumns.split(" ").length,
    gap: Number.parseFloat(style.rowGap),
    itemHeight,
    room: area.clientHeight - offset - PAGER_ROOM,
  });
}

/** Kept free below the grid for the page bar. */
const PAGER_ROOM = 56;

interface GridMeasures {
  columns: number;
  /** Not a number when the grid leaves it to the browser. */
  gap: number;
  itemHeight: number;
  room: number;
}

export function pageSize({ columns, gap, itemHeight, room }: GridMeasures): number {
  const rowGap = Number.isNaN(gap) ? 16 : gap;
  return columns * Math.max(3, Math.floor((room + rowGap) / (itemHeight + rowGap)));
}
