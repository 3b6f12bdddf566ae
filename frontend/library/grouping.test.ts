/*
 * Checks filtering, counting and the reading of a stored order, the first two against one small
 * library.
 */
import { expect, test, vi } from "vitest";
import type { LibraryGroup, LibraryItem } from "../../common/library.ts";
import { countItems, DEFAULT_SOURCE_ORDER, findItems, type LibraryFilter, loadOrder } from "./grouping.ts";

const groups: LibraryGroup[] = [
  { id: "films", name: "Films", order: 0 },
  { id: "talks", name: "Talks", order: 1 },
];
/**
 * Item b names no group and c names one that isn't in `groups`, so both are ungrouped.
 */
const items: LibraryItem[] = [
  { id: "a", title: "My Foo video", addedAt: 1, source: "local", groupId: "films" },
  { id: "b", title: "Foo again", addedAt: 2, source: "cloud" },
  { id: "c", title: "Bar", addedAt: 3, source: "local", groupId: "deleted" },
  { id: "d", title: "食 foo 物", addedAt: 4, source: "embed", groupId: "films" },
];

// The last column joins the ids let through, in the order of `items`. "  FOO " is trimmed and
// lowercased, and then found in a, b and d.
test.each<[LibraryFilter, string, string]>([
  [{ kind: "all" }, "", "abcd"],
  [{ kind: "all" }, "  FOO ", "abd"],
  [{ kind: "ungrouped" }, "", "bc"],
  [{ kind: "group", id: "films" }, "", "ad"],
  [{ kind: "group", id: "films" }, "my", "a"],
  [{ kind: "group", id: "talks" }, "", ""],
  [{ kind: "auto", value: "local" }, "", "ac"],
])("%o and the search %o let through %o", (filter, search, expected) => {
  expect(
    findItems(items, groups, filter, search)
      .map(({ id }) => id)
      .join(""),
  ).toBe(expected);
});

test("an item of a group that has gone counts as ungrouped", () => {
  // "talks" has no items and therefore no entry, not a zero.
  expect(countItems(items, groups)).toEqual({
    ungrouped: 2,
    groups: new Map([["films", 2]]),
    sources: new Map([
      ["local", 2],
      ["cloud", 1],
      ["embed", 1],
    ]),
  });
});

// In the second row the unknown key, the number and the repeated "tts" drop out, and the missing
// defaults follow. Broken JSON, or JSON that is no array, gives the defaults.
test.each([
  ['["cloud","local"]', "cloud local download tts"],
  ['["tts","unknown",7,"tts"]', "tts local download cloud"],
  ['{"0":"tts"}', "local download cloud tts"],
  ["[", "local download cloud tts"],
  [null, "local download cloud tts"],
])("the stored order %s reads as %s", (stored, expected) => {
  vi.stubGlobal("localStorage", { getItem: () => stored });
  expect(loadOrder("lib.sourceOrder", DEFAULT_SOURCE_ORDER).join(" ")).toBe(expected);
  vi.unstubAllGlobals();
});
