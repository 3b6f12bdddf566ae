/*
 * Walks one running application through its main screens and has axe check each in both themes.
 * Findings are collected under the screen's name and compared at the end, so a single run reports
 * them all. The steps depend on their order, as each starts from the screen that the one before
 * has left.
 */
import { copyFile, writeFile } from "node:fs/promises";
import path from "node:path";
import axe from "axe-core";
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { type App, test } from "./app.ts";
import { media } from "./media.ts";

test("no screen shuts anyone out, in light and dark", { timeout: 180_000 }, async ({ app }) => {
  const { page } = app;
  const faults: string[] = [];
  const check = async (screen: string) => {
    faults.push(...(await seriousFaults(page)).map((fault) => `${screen}: ${fault}`));
  };
  const press = (name: string) => page.getByRole("button", { name, exact: true }).click();

  // Colours are judged as they stand, not on their way.
  await page.emulateMedia({ reducedMotion: "reduce" });
  // The fixture starts with accepted terms and Chinese. Both are overridden here and take effect
  // with the reload, which brings up the terms and the English names that the steps below look
  // for.
  await page.evaluate(() => {
    localStorage.setItem("talvo.consent", "0");
    localStorage.setItem("talvo.locale", "en");
  });
  await page.reload();
  await page.getByRole("heading", { name: "Welcome to Tembly" }).waitFor();
  await check("terms");
  await press("Privacy Policy");
  await check("privacy policy");
  await press("Close");
  await page.getByRole("checkbox").check();
  await press("Accept and continue");

  await page.getByText("Your library is empty").waitFor();
  await check("empty library");
  await importVideo(app);
  await check("library");
  for (const view of ["Listening", "Speaking"]) {
    await press(view);
    await check(view);
  }

  await press("Settings");
  const categories = page.getByRole("dialog").getByRole("navigation").getByRole("button");
  for (const category of await categories.all()) {
    await category.click();
    await check(`settings, ${await category.innerText()}`);
  }
  await press("General");
  await page.getByRole("combobox", { name: "Language" }).click();
  await check("list of languages");
  // The first Escape closes the list of languages, the second the settings.
  await page.keyboard.press("Escape");
  await page.keyboard.press("Escape");

  await press("Library");
  for (const entry of ["Word book", "Read as an article"]) {
    await page.getByRole("article").click({ button: "right" });
    await check("menu of a card");
    await page.getByRole("menuitem", { name: entry }).click();
    await check(entry);
    // Leaves the opened view, so that the next round finds the card again.
    await page.reload();
  }
  expect(faults).toEqual([]);
});

/** With subtitles, so that it can also be read. */
async function importVideo(app: App): Promise<void> {
  const { page, folder } = app;
  const video = path.join(folder, "Harbour.mp4");
  await copyFile(await media("clip.mp4"), video);
  await writeFile(path.join(folder, "Harbour.en.srt"), "1\n00:00:01,000 --> 00:00:02,000\nAll aboard.\n");
  // The answer must be queued before the click, since a file chooser without one is cancelled.
  await app.choose(video);
  await page.getByRole("button", { name: "Import video" }).first().click();
  await page.getByRole("article").getByText("Harbour").waitFor();
}

/** What the checker finds in the page as it stands that keeps people from using it. */
async function seriousFaults(page: Page): Promise<string[]> {
  // Defines the global axe in the page. This is repeated for every check, because a reload
  // discards it.
  await page.evaluate(axe.source);
  return page.evaluate(async () => {
    const checker = (globalThis as unknown as { axe: typeof axe }).axe;
    const root = document.documentElement.dataset;
    root.theme = "light";
    // A card is named after its title, without what stands on its picture.
    const light = await checker.run({ rules: { "label-content-name-mismatch": { enabled: false } } });
    root.theme = "dark";
    // The other rules have already run in light, so only the contrast of colours is judged again.
    const dark = await checker.run({ runOnly: "color-contrast" });
    // Gives one entry for each faulty element, not for each rule: a rule broken by three elements
    // yields three. An element with poor contrast in both themes is listed twice.
    return [...light.violations, ...dark.violations]
      .filter(({ impact }) => impact === "serious" || impact === "critical")
      .flatMap(({ id, nodes }) => nodes.map(({ html, any }) => `${id}, ${any[0]?.message}: ${html}`));
  });
}
