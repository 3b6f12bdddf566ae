/*
 * Checks the player by its keys: moving line by line with a pause at each end, repeating a
 * stretch, going on where a film was left, and finding a file that was moved. Before each test, a
 * hook makes a film with three short lines, adds it to the library under two titles and reloads
 * the page with the settings that the tests rely on. The helpers read and set the page's video
 * element directly, so the figures are those of the real playback.
 */
import { execFile } from "node:child_process";
import { rename, writeFile } from "node:fs/promises";
import path from "node:path";
import { promisify } from "node:util";
import type { Page } from "playwright-core";
import { beforeEach, expect } from "vitest";
import { type App, test } from "./app.ts";
import { media } from "./media.ts";

const LINES = `1
00:00:00,500 --> 00:00:01,200
One.

2
00:00:01,500 --> 00:00:02,200
Two.

3
00:00:02,500 --> 00:00:03,200
Three.
`;

/**
 * Set anew by the hook before each test, as every test has a folder of its own.
 */
let film = "";

beforeEach<{ app: App }>(async ({ app }) => {
  film = path.join(app.folder, "film.mp4");
  const subtitlePath = path.join(app.folder, "film.srt");
  // Long enough to go on in the middle.
  const threeTimes = ["-stream_loop", "2", "-i", await media("clip.mp4"), "-c", "copy", film];
  // The clip of 4 s is read once and repeated twice, which gives about 12 s. The streams are
  // copied, not encoded again.
  await promisify(execFile)("ffmpeg", ["-v", "error", ...threeTimes]);
  await writeFile(subtitlePath, LINES);
  await app.page.evaluate(
    async ([videoPath, subtitlePath]) => {
      // Written before the reload below, so that the page starts with these settings.
      localStorage.setItem(
        "talvo.playbackPrefs",
        JSON.stringify({ autoPause: true, rememberProgress: true, blockRepeat: true }),
      );
      // Both titles share one video and one subtitle file, so a place kept by path instead of by
      // item would show up in the test of where films go on.
      await talvo.library.add({ title: "Other", videoPath, subtitlePath });
      await talvo.library.add({ title: "Film", videoPath, subtitlePath });
    },
    [film, subtitlePath],
  );
  await app.page.reload();
});

test("keys play line by line, pause at its end, and save it", async ({ app: { page } }) => {
  await openItem(page, "Film");
  // From before the first line, through all of them, and back.
  for (const [key, restsAt] of [
    ["ArrowDown", 1.14],
    ["ArrowDown", 2.14],
    ["0", 2.14],
    ["ArrowDown", 3.14],
    ["ArrowUp", 2.14],
  ] as const) {
    await page.keyboard.press(key);
    // Playing has to be seen first. Otherwise the next poll could be content with the pause from
    // before the key.
    await expect.poll(() => isPlaying(page)).toBe(true);
    await expect.poll(() => isPlaying(page)).toBe(false);
    // Each line rests 0.06 s before its end: the first ends at 1.2 and stops at 1.14. One digit
    // allows a difference below 0.05, so stopping at 1.2 itself would fail.
    expect(await time(page)).toBeCloseTo(restsAt, 1);
  }

  // From its end, the film starts again.
  await seek(page, 1000);
  // The browser cuts a target of 1000 s down to the film's length, which ends it.
  await expect
    .poll(() => page.locator("video").evaluate((video: HTMLVideoElement) => video.ended))
    .toBe(true);
  await page.keyboard.press("Space");
  await expect.poll(() => time(page)).toBeCloseTo(1.14, 1);
  // The time alone could also match while the film runs past 1.14, so the pause is checked as
  // well.
  await expect.poll(() => isPlaying(page)).toBe(false);
  await page.keyboard.press("ArrowDown");
  await expect.poll(() => time(page)).toBeCloseTo(2.14, 1);

  await page.keyboard.press("3");
  await page.getByText("✓ 已收藏本句到句子本").waitFor();
  const saved = await page.evaluate(() => talvo.sentencebook.listAll());
  // The film rests at 2.14, inside the second line, so that is the line saved. Further fields are
  // ignored, but a second entry would fail.
  expect(saved).toMatchObject([{ text: "Two.", time: 1.5, timeEnd: 2.2 }]);

  // Replaces the method in the page itself, so that the next attempt fails without touching the
  // disk.
  await page.evaluate(() => {
    const add = () => Promise.reject(new Error("The disk is full"));
    Object.assign(talvo.sentencebook, { add });
  });
  await page.keyboard.press("3");
  await page.getByText("没能收藏本句，请再试一次").waitFor();
});

test("a stretch plays again and again", async ({ app: { page } }) => {
  await openItem(page, "Film");
  // The first press sets the start at 0. The second falls on the same place and is refused, but
  // the start stays, so the press at 1 s completes the stretch.
  await page.keyboard.press("b");
  await page.keyboard.press("b");
  await page.getByText("终点要在起点后一点").waitFor();
  await seek(page, 1);
  await page.keyboard.press("b");
  await page.getByText("专块循环 00:00–00:01").waitFor();
  // Through the pause that was due at the first line's end.
  await seek(page, 0.8);
  await page.keyboard.press("Space");
  // Playback began at 0.8, so a time below 0.7 can only come from a jump back to the start.
  await expect.poll(() => time(page)).toBeLessThan(0.7);
  expect(await isPlaying(page)).toBe(true);
  await page.keyboard.press("b");
  await page.getByText("已取消专块").waitFor();
});

test("each film goes on where it was left", async ({ app: { page } }) => {
  // Each row holds the title, the place where it should open and the place where it is left. Film
  // is left at 2.5 and opens at 2, as places are kept in whole seconds; Other still opens at 0 in
  // between.
  for (const [title, from, to] of [
    ["Film", 0, 2.5],
    ["Other", 0, 0.5],
    ["Film", 2, 0.5],
  ] as const) {
    await openItem(page, title);
    await expect.poll(() => time(page)).toBe(from);
    await seek(page, to);
    await page.getByRole("button", { name: "回到我的知识库" }).click();
  }
});

test("a film that was moved is found again", async ({ app }) => {
  const { page } = app;
  const moved = path.join(app.folder, "moved.mp4");
  await rename(film, moved);
  await page.getByText("Film", { exact: true }).click();
  await page.getByText("找不到这个媒体文件").waitFor();
  await app.choose(moved);
  await page.getByRole("button", { name: "重新选择文件" }).click();
  // The length is NaN until the file has been read, and NaN is never greater than 0, so this waits
  // for the new file to load.
  await expect
    .poll(() => page.locator("video").evaluate((video: HTMLVideoElement) => video.duration))
    .toBeGreaterThan(0);
  const items = await page.evaluate(() => talvo.library.list());
  expect(items.find(({ title }) => title === "Film")?.videoPath).toBe(moved);
});

async function openItem(page: Page, title: string): Promise<void> {
  await page.getByText(title, { exact: true }).click();
  const ready = () => page.locator("video").evaluate((video: HTMLVideoElement) => video.readyState);
  // 4 is HAVE_ENOUGH_DATA: the browser expects to play on without stopping, so keys and seeks take
  // effect at once.
  await expect.poll(ready).toBe(4);
}

function time(page: Page): Promise<number> {
  return page.locator("video").evaluate((video: HTMLVideoElement) => video.currentTime);
}

function isPlaying(page: Page): Promise<boolean> {
  return page.locator("video").evaluate((video: HTMLVideoElement) => !video.paused);
}

function seek(page: Page, seconds: number): Promise<void> {
  return page.locator("video").evaluate((video: HTMLVideoElement, target) => {
    video.currentTime = target;
  }, seconds);
}
