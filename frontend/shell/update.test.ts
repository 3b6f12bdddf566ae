/*
 * Checks the version comparison and which update is reported, with the bridge replaced by a stub
 * whose updater answers as queued.
 */
import { expect, test, vi } from "vitest";

/**
 * Hoisted because vi.mock runs ahead of the imports and its factory needs this object.
 */
const bridge = vi.hoisted(() => ({ appVersion: "1.9", updater: { check: vi.fn() } }));
vi.mock("../../bridge/talvo.ts", () => ({ talvo: bridge }));
const { findUpdate, isNewer } = await import("./update.ts");

// A missing piece, or one without leading digits, counts as 0: "v2.0.0" compares as 0.0.0.
test.each([
  ["1.10.0", "1.9.9", true],
  ["1.2.1", "1.2", true],
  ["1.2", "1.2.0", false],
  ["1.2.0", "1.2", false],
  ["1.9", "1.10", false],
  ["2.0.0-beta", "2.0.0", false],
  ["v2.0.0", "1.0.0", false],
])("%s newer than %s: %s", (a, b, newer) => {
  expect(isNewer(a, b)).toBe(newer);
});

test("only a newer version is told, and a failed check is none", async () => {
  const { check } = bridge.updater;
  check.mockResolvedValueOnce({ version: "1.10" });
  expect(await findUpdate()).toEqual({ version: "1.10", url: "", installable: true });
  check.mockResolvedValueOnce({ version: "1.8" });
  expect(await findUpdate()).toBeNull();
  check.mockRejectedValueOnce(new Error("no network"));
  expect(await findUpdate()).toBeNull();
});
