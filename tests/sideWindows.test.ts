/*
 * Opens the side windows from the main window's page and follows them as pages of the same
 * browser. The table holds functions that run inside pages: open and close in the main window,
 * heard and move in the side window itself. The first test takes each entry through opening,
 * hearing, moving, closing and opening again; the second one checks what happens when the float
 * player or the main window closes.
 */
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { type App, test, waitFor } from "./app.ts";

const span = { videoPath: "/videos/a.mp4", word: "calm", start: 1, end: 2, context: "Keep calm." };

/** How each window is opened, what its page then hears, how it changes its place and by how much. */
const windows = {
  float: {
    open: () => talvo.float.open({ videoPath: "/videos/a.mp4", time: 7 }),
    heard: () => new Promise((resolve) => talvo.float.onInit(({ time }) => resolve(time))),
    hears: 7,
    // The width stays and the height follows from the ratio, hence -50 in the last place alone.
    move: () => talvo.float.aspect(2),
    by: [0, 0, 0, -50],
    close: () => talvo.float.close(),
  },
  wave: {
    open: () => talvo.wave.open({ videoPath: "/videos/a.mp4", time: 8, cues: [] }),
    heard: () => new Promise((resolve) => talvo.wave.onInit(({ time }) => resolve(time))),
    hears: 8,
    // Steps add up here: ten times (-10, -20) makes (-100, -200). The bar is switched on and off
    // again, which has to leave the size as it was.
    move: () => {
      talvo.wave.setBar(true, 26);
      for (let step = 0; step < 10; step++) talvo.wave.moveBy(-10, -20);
      talvo.wave.setBar(false, 26);
    },
    by: [-100, -200, 0, 0],
    close: () => talvo.wave.close(),
  },
  clip: {
    open: (cur: typeof span) => talvo.clip.show({ cur, next: null }),
    heard: () => new Promise((resolve) => talvo.clip.onData(({ cur }) => resolve(cur))),
    hears: span,
    // Here a step tells the whole way since dragStart, not the way since the last step. The last
    // one, step 9, gives (90, -180); added up, they would make (450, -900).
    move: () => {
      talvo.clip.dragStart();
      for (let step = 0; step < 10; step++) talvo.clip.dragMove(step * 10, -step * 20);
    },
    by: [90, -180, 0, 0],
    close: () => talvo.clip.close(),
  },
};

test("each side window hears what it shows, and comes back where it was moved to", async ({ app }) => {
  for (const [name, { open, heard, hears, move, by, close }] of Object.entries(windows)) {
    // All three get the span, but the clip window's open alone takes it.
    await app.page.evaluate(open, span);
    const page = await pageOf(app, name);
    expect(await page.evaluate(heard)).toEqual(hears);
    const before = await place(page);
    const moved = before.map((value, at) => value + (by[at] ?? 0));
    await page.evaluate(move);
    await expect.poll(() => place(page)).toEqual(moved);
    await app.page.evaluate(close);
    // Not polled: the window has to be gone by the time close is answered.
    expect(app.pages()).toEqual([app.page]);

    await app.page.evaluate(open, span);
    await expect.poll(async () => place(await pageOf(app, name))).toEqual(moved);
    await app.page.evaluate(close);
  }
});

test("the main window goes on where the float player was, and takes the side windows with it", async ({
  app,
}) => {
  await app.page.evaluate(windows.float.open);
  const page = await pageOf(app, "float");
  await page.evaluate(() => addEventListener("pagehide", () => talvo.float.reportTime(63.5)));
  // Left without await, as it settles when the player closes. The listener has to be there before
  // that, or the reported time is missed.
  const closed = app.page.evaluate(() => new Promise((resolve) => talvo.float.onClosed(resolve)));
  // With void, nothing waits for an answer from a page that is just going away.
  await page.evaluate(() => void talvo.float.close());
  expect(await closed).toBe(63.5);

  await app.page.evaluate(windows.clip.open, span);
  await app.page.evaluate(() => talvo.browser.open("https://example.org/"));
  const browser = await pageOf(app, "browser");
  await app.page.evaluate(() => void talvo.win.close());
  // The clip window goes with the main one, while the browser window stays.
  await expect.poll(() => app.pages()).toEqual([browser]);
});

/**
 * A window's page is known by the hash in its address. It counts as ready once the bridge is
 * there; a page that can't be asked yet is tried again.
 */
function pageOf(app: App, name: string): Promise<Page> {
  return waitFor(async () => {
    const page = app.pages().find((page) => page.url().endsWith(`#${name}`));
    return (await page?.evaluate(() => "talvo" in globalThis).catch(() => false)) ? page : undefined;
  });
}

/**
 * Left, top, width and height, in the same order as the table's "by".
 */
function place(page: Page): Promise<number[]> {
  return page.evaluate(() => [screenX, screenY, outerWidth, outerHeight]);
}
