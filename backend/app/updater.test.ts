/*
 * Tests the updater's requests and the notices it sends to pages, with an event emitter playing
 * the source of updates. The operations subscribe while they are being built, so a test registers
 * first and emits afterwards. Two windows are open each time, which shows whether a notice reaches
 * both.
 */
import { EventEmitter } from "node:events";
import { beforeEach, expect, test, vi } from "vitest";
import { updater } from "../../bridge/app.ts";
import type { Updates } from "../../desktop/updates.ts";
import { FakeShell } from "../../tests/fakeShell.ts";
import { about } from "./appFiles.ts";
import { registerOperations } from "./operations.ts";
import { updaterOperations } from "./updater.ts";

let fake: FakeShell;
/**
 * Longer than both limits on error messages: 200 characters in the log and 300 for the pages.
 */
const long = "x".repeat(500);

beforeEach(async () => {
  fake = new FakeShell();
  await fake.shell.openWindow({ fragment: "" });
  await fake.shell.openWindow({ fragment: "clip" });
});

function register(updates: Partial<Updates> | null): EventEmitter {
  const events = new EventEmitter();
  // Bound, because it is called as a method of another object, and the listeners would otherwise
  // be kept there instead of on the emitter.
  const on = events.on.bind(events) as unknown as Updates["on"];
  registerOperations(fake.shell, updaterOperations(fake.shell, updates && ({ on, ...updates } as Updates)));
  return events;
}

test("a development run looks for nothing", async () => {
  // With the second argument left out, packagedUpdates decides, and it must give null here.
  registerOperations(fake.shell, updaterOperations(fake.shell));
  expect(await fake.ask(updater.check)).toBeNull();
  expect(await fake.ask(updater.download)).toBe(false);
  await fake.ask(updater.install);
  // install puts its work off with setImmediate, so the test lets that turn pass before it looks
  // for effects.
  await new Promise(setImmediate);
  expect(fake.calls).toEqual([]);
  expect(fake.opened[0]?.told).toEqual([]);
});

test("a check answers any version but the running one", async () => {
  const check = vi.fn<Updates["check"]>();
  register({ check });
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  // Versions are compared for being different, not for being higher, so this one is offered too.
  check.mockResolvedValueOnce("0.0.0-other");
  expect(await fake.ask(updater.check)).toEqual({ version: "0.0.0-other" });
  check.mockResolvedValueOnce(about.version);
  expect(await fake.ask(updater.check)).toBeNull();
  check.mockRejectedValueOnce(new Error(long));
  expect(await fake.ask(updater.check)).toBeNull();
  expect(log).toHaveBeenCalledWith(expect.any(String), long.slice(0, 200));
  log.mockRestore();
});

test("every window hears how a download goes", async () => {
  const events = register({ download: () => Promise.reject(new Error(long)) });
  events.emit("progress", { percent: 41.7, bytesPerSecond: 1000 });
  events.emit("downloaded", "2.0.0");
  // A failed download is reported twice: as false to the page that asked, and as an error notice
  // to every window.
  expect(await fake.ask(updater.download)).toBe(false);
  for (const window of fake.opened) {
    expect(window.told).toEqual([
      ["updater:progress", { percent: 42, bytesPerSecond: 1000 }],
      ["updater:downloaded", { version: "2.0.0" }],
      ["updater:error", long.slice(0, 300)],
    ]);
  }
});
