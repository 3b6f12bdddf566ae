import { writeFile } from "node:fs/promises";
import path from "node:path";
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { test } from "./app.ts";
import { media } from "./media.ts";

test("a line is hidden while it is heard, and its words can be looked up in pauses", async ({ app }) => {
  const { page, folder } = app;
  const subtitlePath = path.join(folder, "light.srt");
  await writeFile(subtitlePath, "1\n00:00:00,000 --> 00:00:03,000\nHe tended the light.\n");
  await page.evaluate(
    async (item) => {
      localStorage.setItem("talvo.subListPrefs.marksOff", "1");
      localStorage.setItem("talvo.subListPrefs", JSON.stringify({ mask: true, lookupMark: true }));
      localStorage.setItem("listen.subList", "0");
      // Repeats keep it playing for as long as the test needs.
      localStorage.setItem("talvo.playbackPrefs", JSON.stringify({ loopCount: 5 }));
      await talvo.library.add(item);
    },
    { title: "Light", videoPath: await media("clip.mp4"), subtitlePath },
  );
  await page.reload();
  await page.getByText("Light", { exact: true }).click();

  const word = page.getByText("tended", { exact: true });
  await word.click();
  await expect.poll(() => underline(page, "tended")).toBe("dotted");
  expect(await underline(page, "light")).toBe("solid");

  await page.keyboard.press("Space");
  await expect.poll(() => readable(page)).not.toContain("tended");
  await page.keyboard.press("Space");
  await expect.poll(() => readable(page)).toContain("tended");

  await word.click({ button: "right" });
  await expect.poll(() => underline(page, "tended")).toBe("solid");
});

/** The style of the line under a word; "solid" also without a line. */
function underline(page: Page, word: string): Promise<string> {
  return page.getByText(word, { exact: true }).evaluate((span) => getComputedStyle(span).textDecorationStyle);
}

/** The page's text for those who hear it, without what is hidden from them. */
function readable(page: Page): Promise<string> {
  return page.locator("main").ariaSnapshot();
}
