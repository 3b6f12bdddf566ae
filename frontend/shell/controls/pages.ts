/** A page's number counted from 1, or a gap left or right of the run around the current page. */
export type PageEntry = number | "gapL" | "gapR";

/** Which pages a page bar shows: all of up to 9, else always 9 entries, so that the bar keeps its width. */
export function buildPages(current: number, count: number): PageEntry[] {
  if (count <= 9) return range(1, count);
  if (current <= 5) return [...range(1, 7), "gapR", count];
  if (current >= count - 4) return [1, "gapL", ...range(count - 6, count)];
  return [1, "gapL", ...range(current - 2, current + 2), "gapR", count];
}

function range(first: number, last: number): number[] {
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}
