/*
 * Pins down which second a thumbnail is taken from and how large it gets.
 */
import { expect, test } from "vitest";
import { captureTime, thumbnailSize } from "./thumbnailFrame.ts";

// Up to the wanted second the middle is taken, so 10 s gives 5. An endless or unknown duration
// leaves the wanted second as it is.
test.each([
  { duration: 8, atSec: 10, target: 4 },
  { duration: 10, atSec: 10, target: 5 },
  { duration: 7200, atSec: 10, target: 10 },
  { duration: Number.POSITIVE_INFINITY, atSec: 10, target: 10 },
  { duration: Number.NaN, atSec: 10, target: 10 },
  { duration: 60, atSec: 0, target: 0 },
])(
  "of $duration s, asked for second $atSec, the frame at $target s is taken",
  ({ duration, atSec, target }) => {
    expect(captureTime(duration, atSec)).toBe(target);
  },
);

test("pictures are made smaller, never larger", () => {
  expect(thumbnailSize({ videoWidth: 1920, videoHeight: 1080 }, 480)).toEqual({ width: 480, height: 270 });
  expect(thumbnailSize({ videoWidth: 320, videoHeight: 240 }, 480)).toEqual({ width: 320, height: 240 });
  // 2 × 480 / 5000 is 0.192, which would round to no height at all.
  expect(thumbnailSize({ videoWidth: 5000, videoHeight: 2 }, 480)).toEqual({ width: 480, height: 1 });
});
