import type { LibraryItem } from "../../common/library.ts";

export const SIMPLE_SORTS = ["added", "studied", "title", "manual"] as const;
export type SortKey = (typeof SIMPLE_SORTS)[number];

export interface Sorting {
  key: SortKey;
  /** When the sort was chosen. What came in since stands first, so that a new import is never lost in the list. */
  stamp: number;
  /** Ids in the order that the learner gave them. */
  manualOrder: string[];
}

export function sortItems(items: LibraryItem[], { key, stamp, manualOrder }: Sorting): LibraryItem[] {
  const newest = items.toSorted((a, b) => addedAt(b) - addedAt(a));
  switch (key) {
    case "added":
      return newest;
    case "studied":
      return recentFirst(newest, stamp, (a, b) => studiedAt(b) - studiedAt(a));
    case "title": {
      const ranks = titleRanks(items);
      const rankOf = ({ title }: LibraryItem) => ranks.get(title) ?? 0;
      return recentFirst(newest, stamp, (a, b) => rankOf(a) - rankOf(b));
    }
    case "manual": {
      const places = new Map(manualOrder.map((id, place) => [id, place]));
      const placeOf = ({ id }: LibraryItem) => places.get(id) ?? -1;
      return newest.toSorted((a, b) => placeOf(a) - placeOf(b));
    }
  }
}

interface Move {
  dragged: string;
  target: string;
  /** As they are shown. */
  visible: LibraryItem[];
  library: LibraryItem[];
  manualOrder: string[];
}

/** The new manual order once a card takes the place of another, or null when nothing moves. */
export function moveItem({ dragged, target, visible, library, manualOrder }: Move): string[] | null {
  const listed = sortItems(library, { key: "added", stamp: 0, manualOrder }).map(({ id }) => id);
  const existing = new Set(listed);
  const placed = new Set(manualOrder.filter((id) => existing.has(id)));
  const unplaced = [...visible.map(({ id }) => id), ...listed].filter((id) => !placed.has(id));
  const order = [...new Set([...unplaced, ...placed])];
  const from = order.indexOf(dragged);
  const to = order.indexOf(target);
  if (from < 0 || to < 0 || from === to) return null;
  return order.toSpliced(from, 1).toSpliced(to, 0, dragged);
}

/** One for every language of the interface. Numbers count as numbers: "Lesson 2" comes before "Lesson 10". */
const { compare } = new Intl.Collator("zh-CN", { numeric: true });

/** Comparing texts is slow, and the library changes with every picture that a card finds: titles don't. */
let knownRanks = new Map<string, number>();

function titleRanks(items: LibraryItem[]): Map<string, number> {
  if (!items.every(({ title }) => knownRanks.has(title))) {
    const titles = [...new Set(items.map(({ title }) => title))].sort(compare);
    knownRanks = new Map(titles.map((title, rank) => [title, rank]));
  }
  return knownRanks;
}

function recentFirst(
  newest: LibraryItem[],
  stamp: number,
  compare: (a: LibraryItem, b: LibraryItem) => number,
): LibraryItem[] {
  const isRecent = (item: LibraryItem) => addedAt(item) >= stamp;
  return [...newest.filter(isRecent), ...newest.filter((item) => !isRecent(item)).sort(compare)];
}

/** Items of older versions may lack the time. */
function addedAt(item: LibraryItem): number {
  return item.addedAt || 0;
}

function studiedAt(item: LibraryItem): number {
  return item.practice?.lastAt || 0;
}
