/*
 * Splits a copy of the four-second test film into two halves from the main window's page, then
 * checks the progress lines and the library's titles.
 */
import { copyFile } from "node:fs/promises";
import path from "node:path";
import { expect } from "vitest";
import { test } from "./app.ts";
import { media } from "./media.ts";

test("the main window hears how far the splitting of a video is", async ({ app }) => {
  const videoPath = path.join(app.folder, "talk.mp4");
  await copyFile(await media("clip.mp4"), videoPath);
  const { lines, titles } = await app.page.evaluate(async (videoPath) => {
    const lines: string[] = [];
    // Set before the split starts, or the first lines would be missed.
    talvo.workshop.onProgress((line) => lines.push(line));
    const { id } = await talvo.library.add({ title: "Talk", videoPath });
    const halves = [
      { start: 0, end: 2 },
      { start: 2, end: 4 },
    ];
    await talvo.workshop.split(id, halves);
    return { lines, titles: (await talvo.library.list()).map((item) => item.title) };
  }, videoPath);
  expect(lines).toEqual(["1/2", "2/2", " 2 段"].map((part) => expect.stringContaining(part)));
  // The latest addition comes first, so the second half leads and the whole film is last.
  expect(titles).toEqual(["Talk 第2段", "Talk 第1段", "Talk"]);
});
