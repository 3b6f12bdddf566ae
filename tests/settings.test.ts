/*
 * Drives the main window's page as a learner would, by keys, mouse and button names, and checks
 * what is then on screen. The tests start from a page that the fixture hands them; two of them
 * call reopen to put a language into local storage and load the page again with it. Reloads also
 * serve as the check that a change has been kept.
 */
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { test } from "./app.ts";

test("language and theme change by keyboard alone, and no text stays behind", async ({ app: { page } }) => {
  await reopen(page, { "talvo.locale": "zh", "talvo.themeMode": "light" });
  const opener = page.getByRole("button", { name: "设置" });
  await opener.press("Enter");

  await page.getByRole("combobox", { name: "语言" }).press("Enter");
  // Two steps down from Chinese end on English, which the dialog's new name then confirms.
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter");
  await page.getByRole("dialog", { name: "Settings" }).waitFor();
  // Also in tooltips and names that only screen readers tell.
  expect(await page.innerHTML("body")).not.toMatch(/\p{Script=Han}/u);

  await page.getByRole("radio", { name: "Light" }).press("ArrowRight");
  expect(await page.getAttribute("html", "data-theme")).toBe("dark");

  await page.keyboard.press("Escape");
  expect(await page.getByRole("dialog").count()).toBe(0);
  // Focus has to be back on the button that opened the dialog. It is looked up by its English
  // label, as the opener's Chinese name no longer fits.
  expect(await page.evaluate(() => document.activeElement?.getAttribute("aria-label"))).toBe("Settings");
});

test("the sidebar narrows to a rail, by mouse and by keys, and stays so", async ({ app: { page } }) => {
  const edge = page.getByRole("separator");
  const width = async () => (await page.locator("[data-sidebar]").boundingBox())?.width;
  await edge.press("ArrowRight");
  expect(await width()).toBe(210);

  await edge.hover();
  await page.mouse.down();
  // The sidebar starts at the window's left edge, so a pointer let go at x = 90 leaves it 90 wide.
  await page.mouse.move(90, 300);
  await page.mouse.up();
  expect(await width()).toBe(90);
  await page.getByText("Tembly").waitFor({ state: "hidden" });

  await page.reload();
  // One key press takes 10 off: 80 comes from the 90 that was kept over the reload.
  await edge.press("ArrowLeft");
  expect(await width()).toBe(80);
});

test("due words are pointed out until the learner follows the reminder", async ({ app: { page } }) => {
  await page.evaluate(async () => {
    // A day ahead, so "tide" isn't due. The reminder's 2 are "lantern", which has no schedule yet,
    // and "harbour", due a millisecond ago.
    const later = { box: 1, due: Date.now() + 86_400_000, reps: 1 };
    await talvo.wordbook.add("video", { word: "lantern" });
    await talvo.wordbook.add("video", { word: "harbour", srs: { box: 1, due: Date.now() - 1, reps: 1 } });
    await talvo.wordbook.add("video", { word: "tide", srs: later });
  });
  await reopen(page, { "talvo.locale": "en" });
  const reminder = page.getByRole("button", { name: "You have 2 words due today" });
  await reminder.click();
  await page.getByRole("button", { name: "Back" }).click();
  await page.getByRole("button", { name: "Settings" }).waitFor();

  await page.reload();
  // count() looks once and doesn't wait, so right after a reload it could be 0 just because
  // nothing is drawn yet. This round trip comes first.
  await page.evaluate(() => talvo.wordbook.listAll());
  expect(await reminder.count()).toBe(0);
});

/** Loads the page anew, with these values in local storage. */
async function reopen(page: Page, stored: Record<string, string>): Promise<void> {
  // The function runs in the page and sees nothing of this scope, so the values travel as an
  // argument.
  await page.evaluate((values) => {
    for (const [key, text] of Object.entries(values)) localStorage.setItem(key, text);
  }, stored);
  await page.reload();
}
