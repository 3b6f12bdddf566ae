/*
 * Times listItems on a library of 10,000 items against the least that such a listing needs:
 * reading the same JSON file and parsing it. The items are made in a fresh data folder and saved
 * with writeDb before any timing. Both sides take turns for 21 rounds, and the median may be at
 * most three times the bare one.
 */
import { readFile, writeFile } from "node:fs/promises";
import path from "node:path";
import { test } from "vitest";
import { dbPath, listItems, writeDb } from "../../backend/stores/library.ts";
import { freshUserData } from "../../backend/stores/testFolder.ts";
import { median, report } from "./figure.ts";

test("a library of 10,000 items listed, against parsing its file", async () => {
  const folder = await freshUserData();
  const items = Array.from({ length: 10_000 }, (_, at) => ({
    id: `item_${at}`,
    title: `演讲 ${at}`,
    addedAt: at,
    videoPath: path.join(folder, `${at}.mp4`),
    subtitlePath: path.join(folder, `${at}.en.srt`),
    subtitlePath2: path.join(folder, `${at}.zh.srt`),
    practice: { listenCount: 3, speakCount: 2, lastAt: at },
  }));
  // The subtitle files exist but are empty, and the videos don't exist. Going item by item keeps
  // no more than two files open at once.
  for (const { subtitlePath, subtitlePath2 } of items) {
    await Promise.all([writeFile(subtitlePath, ""), writeFile(subtitlePath2, "")]);
  }
  await writeDb(items);

  const time = async (work: () => Promise<unknown>) => {
    const start = performance.now();
    await work();
    return performance.now() - start;
  };
  const ours: number[] = [];
  const bare: number[] = [];
  for (let round = 0; round < 21; round++) {
    ours.push(await time(listItems));
    bare.push(await time(async () => JSON.parse(await readFile(dbPath(), "utf8"))));
  }
  report("Listing the library", { ours: median(ours), bare: median(bare), unit: "ms", limit: { atMost: 3 } });
});
