/*
 * Checks where the window for browsing sites opens, and how messages pass between it and the main
 * window. The first test is arithmetic on two screens. The second runs the real operations against
 * a fake shell that records what each window is told.
 */
import { expect, test } from "vitest";
import { browser } from "../../bridge/online.ts";
import { FakeShell, type FakeWindow } from "../../tests/fakeShell.ts";
import { createWindow } from "../app/mainWindow.ts";
import { registerOperations } from "../app/operations.ts";
import { siteBrowserBounds, siteBrowserOperations } from "./siteBrowser.ts";

const screen = { x: 0, y: 0, width: 1920, height: 1040 };
const second = { x: 1920, y: 40, width: 1280, height: 700 };

// In the second row, 120 further left and 240 wider gives x 680 and a right edge at 2000, so x
// goes back to 600; the bottom at 1080 moves y up to 260.
test.each([
  [{ x: 100, y: 100, width: 1080, height: 780 }, [0, 100, 1320, 780]],
  [{ x: 800, y: 300, width: 1080, height: 780 }, [600, 260, 1320, 780]],
  [{ x: 1900, y: 0, width: 1080, height: 780 }, [1920, 40, 1280, 700]],
  [undefined, [240, 0, 1440, 800]],
])("beside a main window at %j it opens at %j", (main, expected) => {
  expect(Object.values(siteBrowserBounds(main, [screen, second]))).toEqual(expected);
});

test("one window shows each address, and hands pages over to the main window", async () => {
  const fake = new FakeShell();
  registerOperations(fake.shell, siteBrowserOperations(fake.shell));
  await createWindow(fake.shell);
  // No site window is open yet, so this reaches nobody and is absent from `site.told` below.
  await fake.ask(browser.captureDone, { ok: true });
  await Promise.all([fake.ask(browser.open), fake.ask(browser.open, "https://example.org/")]);
  await fake.ask(browser.capture, { url: "https://example.org/a", title: "A" });
  await fake.ask(browser.captureDone, { ok: true, title: "A" });
  const [main, site] = fake.opened as [FakeWindow, FakeWindow];
  expect(main.told).toEqual([["browser:captured", { url: "https://example.org/a", title: "A" }]]);
  expect(site.told).toEqual([
    ["browse:init", { url: "" }],
    ["browse:init", { url: "https://example.org/" }],
    ["browse:captureDone", { ok: true, title: "A" }],
  ]);
  await main.close();
  // A second site window from the two simultaneous openings would show up here.
  expect(fake.shell.windows()).toEqual([site]);
});
