/*
 * Pulls one band by each of its grips and compares the whole result, within the picture's limits
 * and at the smallest size.
 */
import { expect, test } from "vitest";
import { type Grip, pulled } from "./hardMaskGeometry.ts";

const band = { on: true, left: 10, top: 70, w: 60, h: 20 };

// Numbers are percent of the picture: pulled 90 right, a band 60 wide stops at left 40, since 40 +
// 60 = 100.
test.each<[string, Grip, number, number, object]>([
  ["moves with the pointer", "band", 5, -30, { left: 15, top: 40 }],
  ["stays in the picture at its right and bottom", "band", 90, 90, { left: 40, top: 80 }],
  ["stays in the picture at its left and top", "band", -90, -90, { left: 0, top: 0 }],
  ["grows by its right edge alone", "right", 5, 5, { w: 65 }],
  ["grows by its bottom edge alone", "bottom", 5, 5, { h: 25 }],
  ["grows by its corner as far as the picture goes", "corner", 90, 90, { w: 90, h: 30 }],
  ["shrinks until it can still be held", "corner", -90, -90, { w: 8, h: 6 }],
])("the band %s", (_case, grip, right, down, changed) => {
  // Fields that a case doesn't list must come back unchanged.
  expect(pulled(band, grip, right, down)).toEqual({ ...band, ...changed });
});
