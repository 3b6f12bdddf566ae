/*
 * Checks page bar entries, grid page sizes and the positions of lists and context menus with plain
 * numbers, without drawing anything. Positions are worked out in a window of 800.
 */
import { createElement } from "react";
import { expect, test } from "vitest";
import { menuStart } from "./ContextMenu.tsx";
import { buildPages } from "./pages.ts";
import { listTop, readOptions } from "./Select.tsx";
import { pageSize } from "./useGridPageSize.ts";

// Pages 5 and 6 of 10 lie on either side of the switch from the left run to the right one. 16 of
// 20 is the first page, at count - 4, without a right gap.
test.each([
  [1, 0, ""],
  [1, 9, "1 2 3 4 5 6 7 8 9"],
  [5, 10, "1 2 3 4 5 6 7 gapR 10"],
  [6, 10, "1 gapL 4 5 6 7 8 9 10"],
  [10, 20, "1 gapL 8 9 10 11 12 gapR 20"],
  [16, 20, "1 gapL 14 15 16 17 18 19 20"],
])("page %i of %i", (current, count, shown) => {
  expect(buildPages(current, count).join(" ")).toBe(shown);
});

test("a grid's page holds whole rows, at least three", () => {
  const grid = { columns: 4, gap: 16, itemHeight: 200 };
  // 516 / 216 gives 2 whole rows, raised to 3, so 12 cards. A room of 1000 gives 4 rows, with a
  // missing gap counted as 16.
  expect(pageSize({ ...grid, room: 500 })).toBe(12);
  expect(pageSize({ ...grid, room: 1000 })).toBe(16);
  expect(pageSize({ ...grid, gap: Number.NaN, room: 1000 })).toBe(16);
});

// A list keeps 4 from its trigger: 132 + 4 = 136 below, 700 - 4 - 200 = 496 above. Otherwise it
// ends 8 before the window does: 800 - 8 - 700 = 92.
test.each([
  ["below its trigger", 100, 200, 136],
  ["above it when there is no room below", 700, 200, 496],
  ["moved up over it when there is no room above either", 150, 700, 92],
  ["at the top margin when it is too tall", 100, 900, 8],
])("a list opens %s", (_where, top, height, expected) => {
  expect(listTop({ top, bottom: top + 32 }, height, 800)).toBe(expected);
});

test.each([
  ["at the pointer", 100, 200, 100],
  ["ending at the pointer near the window's end", 700, 200, 500],
  ["at the margin when it is too large", 100, 900, 8],
])("a context menu begins %s", (_where, pointer, size, expected) => {
  expect(menuStart(pointer, size, 800)).toBe(expected);
});

test("only options are read, their values as text", () => {
  const option = (props: object, ...children: string[]) => createElement("option", props, ...children);
  expect(
    readOptions([
      option({ key: 1, value: 1.5 }, "1.5×"),
      "text",
      null,
      option({ key: 2, value: "b", disabled: true }),
      option({ key: 3 }, "none"),
    ]),
  ).toEqual([
    { value: "1.5", label: "1.5×", disabled: false },
    { value: "b", label: "b", disabled: true },
    { value: "", label: "none", disabled: false },
  ]);
});
