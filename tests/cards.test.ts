/*
 * Tries the library's cards in the running app: first the pictures and lengths they find for their
 * files, then their menu and opening by keyboard. Items are added through the page's own
 * talvo.library, and a reload shows them. The work on pictures goes on in the background, so the
 * checks poll until the expected state is reached.
 */
import { copyFile, rm, writeFile } from "node:fs/promises";
import path from "node:path";
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { type App, test } from "./app.ts";
import { media } from "./media.ts";

test("cards find their pictures and lengths once, and again when a picture is lost", async ({ app }) => {
  const files = ["Harbour", "Lantern", "Tide", "Compass", "Anchor"].map((name) => `${name}.mp4`);
  const clip = await media("clip.mp4");
  await Promise.all(files.map((file) => copyFile(clip, path.join(app.folder, file))));
  await copyFile(await media("tone.mp3"), path.join(app.folder, "Song.mp3"));
  await writeFile(path.join(app.folder, "Broken.mp4"), "no video");
  // The last ones added ask for their pictures first: what fails must make room for the others.
  await add(app, ...files, "Song.mp3", "Broken.mp4");
  // Keeps only whether there is a picture, since its path isn't known beforehand.
  const found = async () => {
    const items = await app.page.evaluate(() => talvo.library.list());
    return items.map(({ title, thumbnailPath, durationLabel }) => [
      title,
      Boolean(thumbnailPath),
      durationLabel,
    ]);
  };
  // Order doesn't matter here. A sound file gets a length but no picture, and a file that can't be
  // read gets neither and must not hold up the rest.
  await expect
    .poll(found, { timeout: 30_000 })
    .toEqual(
      expect.arrayContaining([
        ...files.map((file) => [file, true, "0:04"]),
        ["Song.mp3", false, "0:04"],
        ["Broken.mp4", false, undefined],
      ]),
    );

  // Saved pictures need no video.
  const items = await app.page.evaluate(() => talvo.library.list());
  // Two opposite losses: Lantern keeps its picture without a video, and Harbour keeps its video
  // without a picture. After the reload both must show one.
  await rm(path.join(app.folder, "Lantern.mp4"));
  await rm(items.find(({ title }) => title === "Harbour.mp4")?.thumbnailPath ?? "");
  await app.page.reload();
  for (const name of ["Lantern", "Harbour"]) {
    const picture = card(app.page, name).locator("img");
    // The width is 0 until an image has loaded, so 320 proves that a real picture is shown and not
    // just an element.
    await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(320);
  }
});

test("a card and its menu work by keyboard", async ({ app }) => {
  const { page } = app;
  await copyFile(await media("clip.mp4"), path.join(app.folder, "Harbour.mp4"));
  await add(app, "Harbour.mp4");
  const open = page.getByRole("button", { name: "Harbour" });
  // Choosing the current level again clears it.
  for (const shown of ["本地中级", "本地"]) {
    // The first turn sets the level and the label gains 中级; the second chooses the same entry and
    // the label is 本地 again.
    await open.focus();
    await page.keyboard.press("ContextMenu");
    await page.getByRole("menuitemradio", { name: "难度 中级" }).focus();
    await page.keyboard.press("Enter");
    await expect.poll(() => card(page, "Harbour").getByText("本地").textContent()).toBe(shown);
  }
  await open.press("Enter");
  // Opening the video leaves the library, so no card remains.
  await expect.poll(() => page.getByRole("article").count()).toBe(0);
});

/** Puts files of the test's folder into the library, and shows it. */
async function add(app: App, ...files: string[]): Promise<void> {
  const items = files.map((title) => ({
    title,
    source: "local" as const,
    videoPath: path.join(app.folder, title),
  }));
  // One after another, so that the order of adding is the order of the names given.
  await app.page.evaluate(async (added) => {
    for (const item of added) await talvo.library.add(item);
  }, items);
  await app.page.reload();
}

/**
 * Matches a part of the text, so "Harbour" also finds "Harbour.mp4". A title must not be part of
 * another card's text.
 */
function card(page: Page, title: string) {
  return page.getByRole("article").filter({ hasText: title });
}
