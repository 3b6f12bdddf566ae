/*
 * Drives the library page as a user does: it imports videos by dialog or by drop, then sorts,
 * groups, searches and deletes them by their cards and menus. Each test writes its media and
 * subtitle files into the app's folder first, and tells `app.choose` what the next file dialog
 * shall answer before it clicks the button that opens it. Results are read from the page, and
 * where files matter also from the disk or from the library's own list.
 */
import { existsSync } from "node:fs";
import { copyFile, mkdir, writeFile } from "node:fs/promises";
import path from "node:path";
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { type App, test } from "./app.ts";
import { media } from "./media.ts";

test("imported videos are grouped, ordered and removed, and stay so after a restart", async ({ app }) => {
  const { page } = app;
  // The default is for the type checker only, since three names always give three paths.
  const [harbour = "", ...others] = await videos(app, "Harbour", "Lantern", "Tide");
  await subtitles(app, "Harbour.en.srt", "All aboard.");
  await subtitles(app, "Harbour.zh.srt", "全体上船。");
  await app.choose(harbour, ...others);
  await page.getByRole("button", { name: "导入视频" }).click();
  // The latest addition comes first, so the cards stand in the reverse of the order in which the
  // files were chosen.
  await expect.poll(() => cards(page)).toEqual(["Tide", "Lantern", "Harbour"]);
  // Both subtitle files were written beside the video before the import, which finds them without
  // being told.
  await card(page, "Harbour").getByText("双语").waitFor();

  await chooseFrom(page, "更多", "新建分组");
  const name = page.getByRole("textbox", { name: "分组命名" });
  await name.fill("航海");
  await name.press("Enter");
  await page.getByText("这里还没有素材").waitFor();
  // Harbour is in the library already and must be skipped, so of the two files only Compass ends
  // up in the new group.
  await app.choose(harbour, ...(await videos(app, "Compass")));
  await page.getByRole("button", { name: "导入视频" }).click();
  await page.getByText("已跳过 1 个已在库中的视频").waitFor();
  expect(await cards(page)).toEqual(["Compass"]);

  await page.getByRole("button", { name: "全部" }).click();
  // The order before is Compass, Tide, Lantern, Harbour. Dropping Harbour on Compass puts it in
  // front of that card.
  await card(page, "Harbour").dragTo(card(page, "Compass"));
  await expect.poll(() => cards(page)).toEqual(["Harbour", "Compass", "Tide", "Lantern"]);
  await chooseFromCard(page, "Tide", "从知识库移除");
  await expect.poll(() => cards(page)).toEqual(["Harbour", "Compass", "Lantern"]);

  await app.quit();
  await app.start();
  // After a restart the page sorts by time of addition again. The order made by dragging is kept
  // all the same and comes back when it is picked from the menu.
  await expect.poll(() => cards(app.page)).toEqual(["Compass", "Lantern", "Harbour"]);
  await chooseFrom(app.page, "最近添加", "自定义顺序");
  await expect.poll(() => cards(app.page)).toEqual(["Harbour", "Compass", "Lantern"]);
  await app.page.keyboard.press("Escape");
  await app.page.getByRole("button", { name: "航海" }).click();
  await expect.poll(() => cards(app.page)).toEqual(["Compass"]);
});

test("subtitle files are deleted only after a question, and others can take their place", async ({ app }) => {
  const { page } = app;
  const files = await videos(app, "Harbour");
  const beside = await subtitles(app, "Harbour.en.srt", "All aboard.");
  await app.choose(...files);
  await page.getByRole("button", { name: "导入视频" }).click();
  // The first round cancels, and the check at the start of the second round shows that the file
  // survived. The second round deletes it.
  for (const answer of ["取消", "删除"]) {
    expect(existsSync(beside)).toBe(true);
    await chooseFromCard(page, "Harbour", "删除字幕");
    await page.getByRole("dialog").getByText("Harbour.en.srt").waitFor();
    await page.getByRole("dialog").getByRole("button", { name: answer }).click();
  }
  // The badge goes once the deletion has reached the page. Looking at the disk before that could
  // still find the file.
  await card(page, "Harbour").getByText("单语").waitFor({ state: "detached" });
  expect(existsSync(beside)).toBe(false);

  // Whichever is picked first, the Chinese one is the translation.
  const chinese = await subtitles(app, "a.srt", "全体上船。");
  const english = await subtitles(app, "b.srt", "All aboard.");
  await app.choose(chinese, english);
  await chooseFromCard(page, "Harbour", "导入字幕");
  await card(page, "Harbour").getByText("双语").waitFor();
  const [item] = await page.evaluate(() => talvo.library.list());
  expect(item).toMatchObject({ subtitlePath: english, subtitlePath2: chinese });
});

test("a dropped folder comes in whole, and files that can't be imported are named", async ({ app }) => {
  const { page } = app;
  // Lesson 120 is the last name and so the first card. The number is large enough to fill more
  // than one page, which is why only the first two cards are compared.
  const names = Array.from({ length: 120 }, (_, at) => `Lesson ${at + 1}`);
  await videos(app, ...names.map((name) => path.join("Course", "Part 1", name)));
  const notes = path.join(app.folder, "notes.pdf");
  await writeFile(notes, "");
  await page.getByText("知识库还是空的").waitFor();
  await drop(page, path.join(app.folder, "Course"), notes);
  await page.getByRole("button", { name: "全部 120" }).waitFor();
  expect((await cards(page)).slice(0, 2)).toEqual(["Lesson 120", "Lesson 119"]);
  await page.getByText("notes.pdf").waitFor();

  // The selection reaches over pages and outlives a search.
  await chooseFrom(page, "更多", "批量管理");
  await page.getByRole("checkbox", { name: "Lesson 120" }).click();
  // Finds 11 videos: Lesson 11 and Lessons 110 to 119. With Lesson 120, ticked before, that makes
  // 12 selected, and 120 - 12 = 108 are left at the end.
  await page.getByRole("searchbox").fill("lesson 11");
  await page.getByRole("button", { name: "全选（11）" }).click();
  await page.getByRole("searchbox").fill("");
  await page.getByText("已选 12 项").waitFor();
  await page.getByRole("button", { name: "删除" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "删除" }).click();
  await page.getByRole("button", { name: "全部 108" }).waitFor();
});

/** Makes videos with these names, which may hold folders, and answers their paths. */
async function videos(app: App, ...names: string[]): Promise<string[]> {
  const clip = await media("clip.mp4");
  // Answers the paths in the order of the names, whichever copy is finished first.
  return Promise.all(
    names.map(async (name) => {
      const file = path.join(app.folder, `${name}.mp4`);
      // Names may share a folder, and the copies run at the same time; with `recursive`, a folder
      // that exists already is no error.
      await mkdir(path.dirname(file), { recursive: true });
      await copyFile(clip, file);
      return file;
    }),
  );
}

/** Writes a file of one line into the test's folder and answers its path. */
async function subtitles(app: App, name: string, line: string): Promise<string> {
  const file = path.join(app.folder, name);
  await writeFile(file, `1\n00:00:01,000 --> 00:00:02,000\n${line}\n`);
  return file;
}

function card(page: Page, title: string) {
  // Matches a part of the card's text, whatever its case: "Lesson 1" would also find Lesson 10 and
  // Lesson 120.
  return page.getByRole("article").filter({ hasText: title });
}

/** The titles of the cards, in order. */
function cards(page: Page): Promise<string[]> {
  // Doesn't wait for cards to appear but answers what is there now, hence the polling in the
  // tests.
  return page.locator("article button [title]").allTextContents();
}

async function chooseFromCard(page: Page, title: string, entry: string): Promise<void> {
  await card(page, title).click({ button: "right" });
  await page.getByRole("menuitem", { name: entry }).click();
}

async function chooseFrom(page: Page, menu: string, entry: string): Promise<void> {
  // Names match in part, so other buttons could fit as well; the attribute leaves those that open
  // something.
  await page.getByRole("button", { name: menu }).and(page.locator("[aria-haspopup]")).click();
  await page.getByRole("menuitem", { name: entry }).click();
}

async function drop(page: Page, ...files: string[]): Promise<void> {
  // Files from outside the browser can't be dragged with Playwright's mouse. The DevTools protocol
  // takes their paths directly, but only Chromium speaks it.
  const session = await page.context().newCDPSession(page);
  // The browser expects a drag to enter and to move over the page before it drops.
  for (const type of ["dragEnter", "dragOver", "drop"] as const) {
    const data = { items: [], files, dragOperationsMask: 1 };
    await session.send("Input.dispatchDragEvent", { type, x: 400, y: 300, data });
  }
}
