/*
 * Follows one learner through a whole session with two films: playing from the subtitle list,
 * marking and masking lines, correcting one, and coming back after a restart. The steps build on
 * each other, since the line that is playing when the film is paused is the one that the editor
 * opens and the one that must be current at the end. `addFilm` writes both films with the same
 * lines, so whatever shows up in the second one by mistake can be told from its own state.
 */
import { copyFile, readFile, writeFile } from "node:fs/promises";
import path from "node:path";
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { type App, test } from "./app.ts";
import { media } from "./media.ts";

test("a learner listens, marks, masks and corrects lines, and finds everything again", async ({ app }) => {
  // The films are made one after the other, and both lie in the folder before the import begins.
  const [film, other] = [await addFilm(app, "Lighthouse"), await addFilm(app, "Harbour")];
  await app.choose(film, other);
  await app.page.getByRole("button", { name: "导入视频" }).click();
  await open(app.page, "Lighthouse");

  // The list plays a line and follows.
  await line(app.page, "The tower is a museum now.").click();
  await expect.poll(() => currentLine(app.page)).toContain("The tower is a museum now.");
  await expect.poll(() => currentLine(app.page)).toContain("At the top, the lamp still turns.");
  // Pauses soon after the third line has begun at 4 s. It lasts until 7 s, so the film rests well
  // inside it, and the editor later opens at sentence 3 of 3.
  await app.page.keyboard.press(" ");

  await chooseFromMenu(app.page, "精听", "记录播放进度");
  await chooseFromMenu(app.page, "字幕列表", "掌握度标记");
  await line(app.page, "Keep the light burning.").click({ button: "right" });
  await app.page.getByRole("menuitem", { name: "没听懂" }).click();

  // Masked lines are revealed before they are played.
  await app.page.getByRole("button", { name: "盲听遮盖" }).click();
  // A masked line keeps its place in the list, but its text can no longer be found as a button's
  // name.
  expect(await line(app.page, "Keep the light burning.").count()).toBe(0);
  // The first masked line is the one looked for, as none has been revealed yet.
  await app.page.getByRole("button", { name: "点击揭开" }).first().click();
  await line(app.page, "Keep the light burning.").waitFor();
  await app.page.getByRole("button", { name: "盲听遮盖" }).click();

  // A line is split in both files.
  await chooseFromMenu(app.page, "字幕", "修正字幕");
  const editor = app.page.getByRole("dialog", { name: "修正字幕" });
  await editor.getByText("第 3 / 3 句").waitFor();
  await editor.getByRole("textbox").first().fill("At the very top, the lamp still turns.");
  // What isn't saved waits for the learner.
  await app.page.getByRole("button", { name: "回到我的知识库" }).click();
  await open(app.page, "Lighthouse");
  await editor.getByText("上次没保存的修改还在").waitFor();
  // The keys go to whatever has the focus, which must be the text box. From its beginning, 16
  // steps to the right put the cursor just after the comma, where the line is to be split.
  await app.page.keyboard.press("Home");
  for (let i = 0; i < "At the very top,".length; i++) await app.page.keyboard.press("ArrowRight");
  await editor.getByRole("button", { name: "从光标处拆分" }).click();
  await editor.getByRole("button", { name: "保存修改" }).click();
  await editor.waitFor({ state: "hidden" });
  await line(app.page, "At the very top,").waitFor();
  for (const language of ["en", "zh"]) {
    const stored = await readFile(film.replace(".mp4", `.${language}.srt`), "utf8");
    // Three lines were written to each file, and the split makes them four, each with one arrow
    // between its times.
    expect(stored.match(/-->/g), language).toHaveLength(4);
  }

  // Nothing of one film reaches the other, and everything is there again after a restart.
  const place = await app.page.locator("video").evaluate((video: HTMLVideoElement) => video.currentTime);
  // The place was read just before, as leaving the film takes its video off the page.
  await app.page.getByRole("button", { name: "回到我的知识库" }).click();
  await open(app.page, "Harbour");
  await line(app.page, "Keep the light burning.").waitFor();
  // Counting doesn't wait, so the line above must have appeared first; an empty list would pass as
  // well.
  expect(await app.page.getByRole("button", { name: "没听懂" }).count()).toBe(0);
  await app.quit();
  await app.start();
  await open(app.page, "Lighthouse");
  await app.page.getByRole("button", { name: "没听懂" }).waitFor();
  await expect
    .poll(() => app.page.locator("video").evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBe(Math.floor(place));
  // A place of 4.3 s, say, comes back as 4. That is still inside the third line, whose first half
  // after the split is "At the very top,".
  await expect.poll(() => currentLine(app.page)).toContain("At the very top,");
});

/** A film of twelve seconds with three lines in two languages. Places are kept in whole seconds: the last line begins with one. */
async function addFilm(app: App, title: string): Promise<string> {
  const film = path.join(app.folder, `${title}.mp4`);
  await copyFile(await media("film.mp4"), film);
  const times = [
    "00:00:00,500 --> 00:00:01,500",
    "00:00:02,000 --> 00:00:03,500",
    "00:00:04,000 --> 00:00:07,000",
  ];
  const lines = {
    en: ["Keep the light burning.", "The tower is a museum now.", "At the top, the lamp still turns."],
    zh: ["让灯一直亮着。", "灯塔现在是一座博物馆。", "塔顶的灯仍在转动。"],
  };
  // Gives `Lighthouse.en.srt` and `Lighthouse.zh.srt` beside `Lighthouse.mp4`, with the same times
  // in both, so that the lines pair up.
  for (const [language, texts] of Object.entries(lines)) {
    const cues = texts.map((text, i) => `${i + 1}\n${times[i]}\n${text}\n`);
    await writeFile(film.replace(".mp4", `.${language}.srt`), cues.join("\n"));
  }
  return film;
}

async function open(page: Page, title: string): Promise<void> {
  await page.getByRole("article").filter({ hasText: title }).getByTitle(title).first().click();
  await page.getByRole("region", { name: "字幕列表" }).waitFor();
}

/** A line of the subtitle list that can be read. */
function line(page: Page, text: string) {
  return page.getByRole("region", { name: "字幕列表" }).getByRole("button", { name: text });
}

function currentLine(page: Page): Promise<string | null> {
  // With no current line, this gives up after a second rather than after Playwright's much longer
  // default, so that a poll can try again.
  return page.locator("li[aria-current]").textContent({ timeout: 1000 });
}

async function chooseFromMenu(page: Page, submenu: string, entry: string): Promise<void> {
  await page.getByRole("button", { name: "更多设置" }).click();
  await page.getByRole("menuitem", { name: submenu }).first().click();
  await page.getByRole("menu", { name: submenu }).getByText(entry).click();
  // Some entries leave the menu open. It has to be closed then, or the next call's click on the
  // button would close it instead of opening it.
  if (await page.getByRole("menu").count()) await page.getByRole("button", { name: "更多设置" }).click();
}
