/*
 * Looks for stutter in the page with much data: 2,000 subtitle lines in the player and 10,000
 * videos in the library. Each action runs inside longestTask, which records a browser trace around
 * it and answers the longest single task of the page's main thread. An action therefore has to
 * include the wait for its result, or the work would fall outside the trace. The worst figure of
 * each test must stay under LIMIT_MS.
 */
import { copyFile, writeFile } from "node:fs/promises";
import path from "node:path";
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { test } from "../app.ts";
import { media } from "../media.ts";

/** What takes longer is seen as a stutter. */
const LIMIT_MS = 50;

test("2,000 subtitle lines while they are opened, masked, dragged wider and scrolled", async ({ app }) => {
  const { page, folder } = app;
  const video = path.join(folder, "Harbour.mp4");
  await copyFile(await media("clip.mp4"), video);
  await writeFile(path.join(folder, "Harbour.en.srt"), subtitles("The harbour wakes before the town does."));
  await writeFile(path.join(folder, "Harbour.zh.srt"), subtitles("港口比小镇醒得更早。"));
  await app.choose(video);
  await page.getByRole("button", { name: "导入视频" }).first().click();
  const opening = await longestTask(page, async () => {
    await page.getByRole("button", { name: "Harbour" }).click();
    await page.locator("[data-line='0']").waitFor();
  });
  const masking = await longestTask(page, async () => {
    for (let turn = 0; turn < 4; turn++) await page.getByRole("button", { name: "盲听遮盖" }).click();
  });
  const { width = 0 } = (await page.locator("[data-sidebar]").boundingBox()) ?? {};
  const dragging = await longestTask(page, async () => {
    // Takes hold two pixels inside the right edge, for a sidebar that begins at the left of the
    // window.
    await page.mouse.move(width - 2, 300);
    await page.mouse.down();
    // The sine moves the edge up to 150 px to both sides of its first place, almost two full
    // swings in 60 steps.
    for (let step = 0; step < 60; step++) await page.mouse.move(width + 150 * Math.sin(step / 5), 300);
    await page.mouse.up();
  });
  const scrolling = await longestTask(page, async () => {
    // The wheel acts on what lies under the pointer, so the pointer goes over the sidebar first.
    await page.mouse.move(100, 300);
    for (let turn = 0; turn < 60; turn++) await page.mouse.wheel(0, 600);
  });
  const tasks = { opening, masking, dragging, scrolling };
  console.log(`Longest tasks in ms, at most ${LIMIT_MS}:`, tasks);
  expect(Math.max(...Object.values(tasks))).toBeLessThan(LIMIT_MS);
});

test("10,000 videos while cards find their pictures, pages are turned and titles searched", async ({
  app,
}) => {
  const { page, folder, dataFolder } = app;
  const clip = await media("clip.mp4");
  const items = Array.from({ length: 10_000 }, (_, at) => ({
    id: `item_${at}`,
    title: `Lesson ${at}`,
    addedAt: at,
    source: "local",
    videoPath: path.join(folder, `${at}.mp4`),
  }));
  // The newest, which show first, are there.
  await Promise.all(items.slice(-100).map(({ videoPath }) => copyFile(clip, videoPath)));
  // Written straight to the library's file, which spares 10,000 requests to add an item. The
  // reload makes the page ask for the list again.
  await writeFile(path.join(dataFolder, "library.json"), JSON.stringify(items));
  await page.reload();
  const pictures = () =>
    expect.poll(() => page.locator("article img").count(), { timeout: 20_000 }).toBeGreaterThan(8);
  await pictures();

  const turning = await longestTask(page, async () => {
    for (let turn = 0; turn < 5; turn++) {
      await page.getByRole("button", { name: "下一页" }).click();
      await pictures();
    }
  });
  // The pause between keys lets the page work on each letter, as with a person who types.
  const searching = await longestTask(page, () =>
    page.getByRole("searchbox").pressSequentially("lesson 42", { delay: 50 }),
  );
  // The newest title that matches, found although the search is in small letters. Waiting for it
  // shows that the search took effect.
  await page.getByRole("button", { name: "Lesson 4299" }).waitFor();
  console.log(`Longest task: turning ${turning} ms, searching ${searching} ms, at most ${LIMIT_MS}`);
  expect(Math.max(turning, searching)).toBeLessThan(LIMIT_MS);
});

/** A line every two seconds, far beyond the end of the video. */
function subtitles(text: string): string {
  // Cuts the time of day out of an ISO date: second 3,661 gives 01:01:01.000, and SRT wants a
  // comma before the milliseconds. This holds below 24 hours; the last line starts at 3,998 s.
  const time = (second: number) => new Date(second * 1000).toISOString().slice(11, 23).replace(".", ",");
  return Array.from(
    { length: 2000 },
    (_, at) => `${at + 1}\n${time(at * 2)} --> ${time(at * 2 + 1)}\n${text}\n`,
  ).join("\n");
}

/** The longest that the page kept the processor at a stretch: other programs' share doesn't count. */
async function longestTask(page: Page, act: () => Promise<void>): Promise<number> {
  const browser = page.context().browser();
  if (!browser) throw new Error("The page has lost its browser");
  await browser.startTracing(page, { categories: ["toplevel"] });
  await act();
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };
  // Thread names come as events of their own, so the main threads of pages are found first and
  // then matched by process and thread together.
  const pages = traceEvents
    .filter(({ name, args }) => name === "thread_name" && args.name === "CrRendererMain")
    .map(({ pid, tid }) => `${pid} ${tid}`);
  const tasks = traceEvents.filter(({ pid, tid, tdur }) => tdur && pages.includes(`${pid} ${tid}`));
  // The maximum of no tasks is -Infinity, which would pass as a perfect result.
  expect(tasks.length).toBeGreaterThan(0);
  // Microseconds to whole milliseconds: 49,600 becomes 50 and no longer passes the limit.
  return Math.round(Math.max(...tasks.map(({ tdur = 0 }) => tdur)) / 1000);
}

/**
 * Just the fields read here; a trace event has others.
 */
interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Processor time, in microseconds. */
  tdur?: number;
  args: { name?: string };
}
