/*
 * Compares the processor time the browser takes while the app plays a film with repeated lines and
 * while a plain video element plays the same film. Both are measured in one browser, one after the
 * other: the app first, then a bare element that takes the place of the whole page. load adds up
 * the time of all browser processes, so work done outside the page's own process is counted too.
 * The limit is on the difference, not on a ratio.
 */
import { copyFile, writeFile } from "node:fs/promises";
import path from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import type { CDPSession } from "playwright-core";
import { expect } from "vitest";
import { test } from "../app.ts";
import { media } from "../media.ts";

const SECONDS = 5;
/** Of one processor, in percent. */
const LIMIT = 15;

test("a film that repeats its lines, against the same film in a bare video element", async ({ app }) => {
  const { page, folder } = app;
  const film = path.join(folder, "Harbour.mp4");
  await copyFile(await media("film.mp4"), film);
  // Twelve lines of one second, without gaps: the tenth runs from 00:00:09,000 to 00:00:10,000.
  const lines = Array.from({ length: 12 }, (_, i) => {
    const [start, end] = [i, i + 1].map((second) => `00:00:${String(second).padStart(2, "0")},000`);
    return `${i + 1}\n${start} --> ${end}\nThe harbour wakes before the town does.\n`;
  });
  await writeFile(film.replace("mp4", "srt"), lines.join("\n"));
  // Saved before the reload, so that the page starts with two plays of each line.
  await page.evaluate(() => localStorage.setItem("talvo.playbackPrefs", JSON.stringify({ loopCount: 2 })));
  await page.reload();
  await app.choose(film);
  await page.getByRole("button", { name: "导入视频" }).first().click();
  await page.getByRole("button", { name: "Harbour" }).click();
  await page.locator("[data-line='0']").waitFor();

  const browser = await page.context().browser()?.newBrowserCDPSession();
  if (!browser) throw new Error("The page has lost its browser");
  await page.keyboard.press("Space");
  const ours = await load(browser);
  // Same source, place and size, so that decoding and drawing cost the same. Replacing the body's
  // children takes the app's own elements, its video included, off the page.
  await page.locator("video").evaluate((video: HTMLVideoElement) => {
    const bare = document.createElement("video");
    const { left, top, width, height } = video.getBoundingClientRect();
    bare.style.cssText = `position:fixed;left:${left}px;top:${top}px;width:${width}px;height:${height}px`;
    bare.src = video.src;
    document.body.replaceChildren(bare);
    return bare.play();
  });
  const bare = await load(browser);
  console.log(
    `Playing: ${ours.toFixed(0)} % of a processor, bare ${bare.toFixed(0)} %, at most ${LIMIT} more`,
  );
  expect(ours - bare).toBeLessThan(LIMIT);
});

/** What all processes of the browser take, in percent of one processor. */
async function load(browser: CDPSession): Promise<number> {
  // The browser gives each process's time in seconds since its start, so only the difference of
  // two sums tells the load.
  const used = async () => {
    const { processInfo } = await browser.send("SystemInfo.getProcessInfo");
    return processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0);
  };
  // Leaves the start of playing out of the measurement.
  await sleep(1000);
  const before = await used();
  await sleep(SECONDS * 1000);
  // 0.75 s used within 5 s is 0.75 * 20 = 15 percent. Several busy processors can bring it above
  // 100.
  return ((await used()) - before) * (100 / SECONDS);
}
