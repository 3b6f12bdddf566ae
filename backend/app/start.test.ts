/*
 * Drives the application's start and the events that follow it on a fake shell. onAppReady runs
 * before each test, so the first window is already open as fake.opened[0]. Emitting an event
 * doesn't wait for the work it sets off, which is why later states are polled.
 */
import { chmod, readFile, writeFile } from "node:fs/promises";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { NoBrowser } from "../../desktop/browser.ts";
import { FakeShell } from "../../tests/fakeShell.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { mainWindow } from "./mainWindow.ts";
import { onAppReady, start } from "./start.ts";

// Vitest lifts this above the imports, so start.ts receives the failing startShell. Only start()
// calls it; onAppReady is handed its shell.
vi.mock("../../desktop/startShell.ts", () => ({
  startShell: () => Promise.reject(new NoBrowser("No browser found")),
}));

const platform = process.platform;
let fake: FakeShell;

beforeEach(async () => {
  await freshUserData();
  fake = new FakeShell();
  await onAppReady(fake.shell);
});
// The platform is read-only to plain assignment, so it is redefined, and put back here for the
// tests that follow.
afterEach(() => {
  Object.defineProperty(process, "platform", { value: platform });
});

test("opening the application again brings its window back to the front", async () => {
  await fake.opened[0]?.setState("minimized");
  fake.emit("secondLaunch");
  await expect.poll(() => fake.opened[0]?.focused).toBe(1);
  expect(fake.opened[0]?.state()).toBe("normal");
  expect(fake.opened).toHaveLength(1);
});

test.each([
  ["linux", [["quit"]]],
  ["darwin", []],
])("on %s the last window's closing leads to %j", async (system, calls) => {
  Object.defineProperty(process, "platform", { value: system });
  await fake.opened[0]?.close();
  fake.emit("allClosed");
  expect(fake.calls).toEqual(calls);
});

test("without a window, opening the application again opens one, also by a double click", async () => {
  await fake.opened[0]?.close();
  fake.emit("secondLaunch");
  fake.emit("secondLaunch");
  await expect.poll(() => mainWindow).not.toBeNull();
  // The closed window and one new one: the second launch arrives while the first is still opening
  // its window and must not add a third.
  expect(fake.opened).toHaveLength(2);
});

test.runIf(platform === "linux")(
  "without a browser, a start by double click says what is missing",
  async () => {
    const folder = await freshUserData();
    // Takes the place of the real zenity by coming first in PATH, and writes its arguments to a
    // file, one per line.
    await writeFile(`${folder}/zenity`, `#!/bin/sh\nprintf '%s\\n' "$@" > "${folder}/shown"\n`);
    await chmod(`${folder}/zenity`, 0o755);
    vi.stubEnv("PATH", `${folder}:${process.env.PATH}`);
    vi.stubEnv("TEMBLY_HEADLESS", undefined);
    vi.spyOn(console, "error").mockImplementation(() => {});
    // start() counts on exit not returning. Throwing stops it at the same point and carries the
    // code to the expectation.
    vi.spyOn(process, "exit").mockImplementation((code) => {
      throw new Error(`ended with ${code}`);
    });
    await expect(start()).rejects.toThrow("ended with 1");
    expect(await readFile(`${folder}/shown`, "utf8")).toContain("请安装 Chromium");
    vi.restoreAllMocks();
    vi.unstubAllEnvs();
  },
);
