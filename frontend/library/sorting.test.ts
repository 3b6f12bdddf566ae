/*
 * Pins down the order that `sortItems` gives and the manual order that `moveItem` works out when a
 * card is dropped on another. The cases share one small library of four items, and orders are
 * compared as strings of ids. Its times are small numbers, so a `stamp` between 10 and 40 splits
 * the items into older and recent ones.
 */
import { expect, test } from "vitest";
import type { LibraryItem } from "../../common/library.ts";
import { moveItem, type SortKey, sortItems } from "./sorting.ts";

/** In the order in which the back end lists them: oldest first. */
const library: LibraryItem[] = [
  { id: "tides", title: "A tide", addedAt: 10, practice: studied(5) },
  { id: "l10", title: "Lesson 10", addedAt: 20 },
  { id: "l2", title: "Lesson 2", addedAt: 30, practice: studied(9) },
  { id: "apple", title: "apple pie", addedAt: 40 },
];

// The default stamp of 100 is later than every `addedAt`, so no item counts as recent unless a
// case sets its own. In the plain "studied" case, l2 (9) precedes tides (5); apple and l10 were
// never studied, tie at 0 and stay newest first.
test.each<[SortKey, { stamp?: number; manualOrder?: string[] }, string]>([
  ["added", {}, "apple l2 l10 tides"],
  ["studied", {}, "l2 tides apple l10"],
  ["title", {}, "tides apple l2 l10"],
  // What came in after the sort was chosen stands first, the newest of it at the head
  ["title", { stamp: 20 }, "apple l2 l10 tides"],
  ["studied", { stamp: 40 }, "apple l2 tides l10"],
  ["added", { stamp: 20, manualOrder: ["tides"] }, "apple l2 l10 tides"],
  // What was never placed comes before what was; ids of removed items don't matter
  ["manual", { stamp: 20, manualOrder: ["tides", "gone", "apple"] }, "l2 l10 tides apple"],
])("sorted by %s with %o", (key, { stamp = 100, manualOrder = [] }, expected) => {
  expect(ids(sortItems(library, { key, stamp, manualOrder }))).toBe(expected);
});

// Each case gives the dragged id and the target id, the earlier manual order and the expected one.
// In the first, apple moves from place 0 to place 2 of "apple l2 l10 tides": taken out, then
// inserted at 2, it ends up behind l10.
test.each([
  ["forward, a card lands behind its target", "apple l10", [], "l2 l10 apple tides"],
  ["backward, before it", "tides l2", [], "apple tides l2 l10"],
  [
    "removed items leave the order",
    "tides apple",
    ["gone", "apple", "tides", "l2", "l10"],
    "tides apple l2 l10",
  ],
  ["new items come before those that were placed", "l10 tides", ["tides", "l10"], "apple l2 l10 tides"],
  ["on itself, nothing moves", "l2 l2", [], undefined],
  ["a card that has gone moves nothing", "gone l2", [], undefined],
])("a card is dropped on another: %s", (_, cards, manualOrder: string[], expected) => {
  const [dragged = "", target = ""] = cards.split(" ");
  const visible = sortItems(library, { key: "added", stamp: 0, manualOrder });
  // `moveItem` answers null when nothing moves, which the optional call turns into the expected
  // `undefined`.
  expect(moveItem({ dragged, target, visible, library, manualOrder })?.join(" ")).toBe(expected);
});

test("the first manual order takes over the order that was shown, and keeps what a search hid", () => {
  const visible = library.filter(({ id }) => id.startsWith("l"));
  // The shown l10 and l2 come first, then the hidden apple and tides, newest first; the move then
  // swaps the first two.
  const order = moveItem({ dragged: "l10", target: "l2", visible, library, manualOrder: [] });
  expect(order).toEqual(["l2", "l10", "apple", "tides"]);
});

function studied(lastAt: number) {
  // Sorting reads only `lastAt`; the counts merely complete the record.
  return { listenCount: 1, speakCount: 0, lastAt };
}

function ids(items: LibraryItem[]): string {
  return items.map(({ id }) => id).join(" ");
}
