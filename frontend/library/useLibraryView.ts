import { useDeferredValue, useEffect, useMemo, useState } from "react";
import type { LibraryGroup, LibraryItem } from "../../common/library.ts";
import { ALL, type Counts, countItems, findItems, type LibraryFilter } from "./grouping.ts";
import { moveItem, type SortKey, sortItems } from "./sorting.ts";
import { getChosenSort, setChosenSort, setManualOrder, useManualOrder } from "./viewPrefs.ts";

/** What the library shows, and how the learner changes that. */
export interface LibraryView {
  /** Every item that search and filter let through, in order. */
  visible: LibraryItem[];
  counts: Counts;
  search: string;
  filter: LibraryFilter;
  sortKey: SortKey;
  /** Whether chips show the learner's groups or the items' sources. */
  groupMode: "manual" | "source";
  page: number;
  setSearch(text: string): void;
  setFilter(filter: LibraryFilter): void;
  setGroupMode(mode: LibraryView["groupMode"]): void;
  setPage(page: number): void;
  chooseSort(key: SortKey): void;
  /** Puts a card in the place of another and shows the manual order. */
  moveCard(dragged: string, target: string): void;
}

const SESSION_START = Date.now();
/** Kept while the learner is elsewhere; everything else starts afresh when the library opens. */
let savedLibPage = 0;

export function useLibraryView(
  library: LibraryItem[],
  groups: LibraryGroup[],
  showCloudItems: boolean,
): LibraryView {
  const [search, setSearch] = useState("");
  const [filter, setFilter] = useState<LibraryFilter>(
    showCloudItems ? { kind: "auto", value: "cloud" } : ALL,
  );
  const [groupMode, setGroupMode] = useState<LibraryView["groupMode"]>(showCloudItems ? "source" : "manual");
  const [sort, setSort] = useState(() => ({ key: getChosenSort(), stamp: SESSION_START }));
  const [page, setPage] = useState(savedLibPage);
  const manualOrder = useManualOrder();
  useEffect(() => {
    savedLibPage = page;
  }, [page]);

  // The field answers to every key at once; the cards follow as fast as they can.
  const query = useDeferredValue(search);
  const sorted = useMemo(() => sortItems(library, { ...sort, manualOrder }), [library, sort, manualOrder]);
  const visible = useMemo(() => findItems(sorted, groups, filter, query), [sorted, groups, filter, query]);
  const counts = useMemo(() => countItems(library, groups), [library, groups]);

  const backToStart =
    <Value>(set: (value: Value) => void) =>
    (value: Value) => {
      set(value);
      setPage(0);
    };

  // A filter whose chip has gone would leave the learner in an empty room.
  const chipGone =
    (filter.kind === "ungrouped" && (counts.ungrouped === 0 || groups.length === 0)) ||
    (filter.kind === "group" && !groups.some(({ id }) => id === filter.id));
  if (chipGone) backToStart(setFilter)(ALL);

  return {
    visible,
    counts,
    search,
    filter,
    sortKey: sort.key,
    groupMode,
    page,
    setSearch: backToStart(setSearch),
    setFilter: backToStart(setFilter),
    setGroupMode,
    setPage,
    chooseSort: backToStart((key) => {
      setChosenSort(key);
      setSort({ key, stamp: Date.now() });
    }),
    moveCard: (dragged, target) => {
      const order = moveItem({ dragged, target, visible, library, manualOrder });
      if (!order) return;
      setManualOrder(order);
      if (sort.key !== "manual") backToStart(setSort)({ ...sort, key: "manual" });
    },
  };
}
