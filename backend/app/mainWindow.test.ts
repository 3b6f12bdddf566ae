/*
 * Drives the main window through a fake shell: requests are asked as a page would ask them, and
 * window events and keys are set off by hand. Each test opens a new window, 1080 pixels wide with
 * its left edge at 100. Most of the numbers follow from that and from a sidebar of 240 pixels.
 */
import { beforeEach, expect, test } from "vitest";
import { win } from "../../bridge/app.ts";
import { FakeShell, type FakeWindow } from "../../tests/fakeShell.ts";
import { createWindow, mainWindow, windowOperations } from "./mainWindow.ts";
import { registerOperations } from "./operations.ts";
import { whileTranscribing, whileTranslating } from "./runningWork.ts";

let fake: FakeShell;
let window: FakeWindow;

beforeEach(async () => {
  fake = new FakeShell();
  registerOperations(fake.shell, windowOperations);
  await createWindow(fake.shell);
  window = fake.opened[0] as FakeWindow;
});

const collapse = (width = 240) => fake.ask(win.setSidebarCollapsed, true, width);
const expand = () => fake.ask(win.setSidebarCollapsed, false, 240);
/**
 * Left edge, width and minimum width. The minimum given at opening doesn't show here, so it is
 * undefined until a collapse sets one.
 */
const place = () => [window.bounds().x, window.bounds().width, window.limits.minWidth];

test("the window gives up the collapsed sidebar's strip and takes it back", async () => {
  // Asked twice, because a repeated request must not take the strip off again. The left edge goes
  // from 100 to 340, the width from 1080 to 840 and the minimum from 940 to 700.
  await collapse();
  await collapse();
  expect(place()).toEqual([340, 840, 700]);
  await expand();
  await expand();
  expect(place()).toEqual([100, 1080, 940]);
});

test("opening the sidebar while it still closes ends where it began", async () => {
  // The second request is made before the first has finished.
  await Promise.all([collapse(), expand()]);
  expect(place()).toEqual([100, 1080, 940]);
});

// Widths of 0 and less change nothing. 600.4 counts as 600, which gives 100 + 600 = 700 and 1080 -
// 600 = 480; the minimum stops at 360, where 940 - 600 would be 340.
test.each([
  [0, [100, 1080, undefined]],
  [-5, [100, 1080, undefined]],
  [600.4, [700, 480, 360]],
])("a sidebar %d pixels wide collapses to %j", async (width, expected) => {
  await collapse(width);
  expect(place()).toEqual(expected);
});

test("a reloaded page finds its window as wide as its open sidebar needs", async () => {
  await collapse();
  // A reloaded page begins with its sidebar open, so the window takes its strip back; the request
  // that follows must not widen it a second time.
  window.emit("loaded");
  await expand();
  expect(place()).toEqual([100, 1080, 940]);
});

test.each(["maximized", "fullscreen"] as const)(
  "a %s window keeps its size until it is restored",
  async (state) => {
    await collapse();
    const own = window.bounds();
    await window.setState(state);
    await window.setBounds({ x: 0, width: 1920 });
    await expand();
    // The request is held back: neither the size nor the minimum for the collapsed sidebar changes
    // yet.
    expect(place()).toEqual([0, 1920, 700]);
    // The browser tells the new state before the new size.
    await window.setState("normal");
    // The window returns to its collapsed place, 340 and 840, and only then gets the strip back.
    // No call can be awaited for that, hence the polling.
    await window.setBounds(own);
    await expect.poll(place).toEqual([100, 1080, 940]);
  },
);

test("F11 switches full screen, Escape only leaves it, and the page is told", async () => {
  // Outside full screen only F11 is taken from the page, so Escape isn't handled here.
  expect(window.press("Escape")).toBe(false);
  expect(window.press("F11")).toBe(true);
  expect(await fake.ask(win.isFullscreen)).toBe(true);
  expect(window.press("Escape")).toBe(true);
  expect(await fake.ask(win.isFullscreen)).toBe(false);
  expect(await fake.ask(win.setFullscreen, true)).toBe(true);
  expect(window.press("F11")).toBe(true);
  const channel = "win:fullscreen-changed";
  // Each change is told once, whether a key or the page's own request caused it.
  expect(window.told).toEqual([true, false, true, false].map((on) => [channel, on]));
});

test("a maximised window is maximised again after full screen", async () => {
  await window.setState("maximized");
  // Leaving full screen without being in it must do nothing; otherwise the window would go back to
  // its normal size.
  await fake.ask(win.setFullscreen, false);
  expect(window.state()).toBe("maximized");
  window.press("F11");
  window.press("F11");
  expect(window.state()).toBe("maximized");
});

test.each([whileTranscribing, whileTranslating])("closing asks first during %o", async (whileRunning) => {
  const failed = whileRunning(async () => {
    await fake.ask(win.close);
    expect(window.alive).toBe(true);
    expect(window.focused).toBe(1);
    // The work ends with an error on purpose: it must stop counting as running even then, so that
    // the next close asks nothing.
    throw new Error("no engine");
  });
  await expect(failed).rejects.toThrow("no engine");
  expect(fake.calls).toHaveLength(1);

  await fake.ask(win.close);
  expect(fake.calls).toHaveLength(1);
  expect(window.alive).toBe(false);
});

test("the second button closes the window although work runs", async () => {
  // Buttons count from 0, so this is the one that closes anyway.
  fake.answer = 1;
  await whileTranscribing(async () => window.close());
  expect(window.alive).toBe(false);
});

test("without a window its controls do nothing", async () => {
  await window.close();
  expect(mainWindow).toBeNull();
  expect(await fake.ask(win.setFullscreen, true)).toBe(false);
  expect(await fake.ask(win.isFullscreen)).toBe(false);
  await Promise.all([collapse(), fake.ask(win.minimize), fake.ask(win.maximizeToggle), fake.ask(win.close)]);
});
