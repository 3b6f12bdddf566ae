import type { Page } from "playwright-core";
import { expect } from "vitest";
import { test } from "./app.ts";

test("language and theme change by keyboard alone, and no text stays behind", async ({ app: { page } }) => {
  await enter(page, { "talvo.locale": "zh", "talvo.themeMode": "light" });
  const opener = page.getByRole("button", { name: "设置" });
  await opener.press("Enter");

  await page.getByRole("combobox", { name: "语言" }).press("Enter");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter");
  await page.getByRole("dialog", { name: "Settings" }).waitFor();
  expect(await page.innerText("body")).not.toMatch(/\p{Script=Han}/u);

  await page.getByRole("radio", { name: "Light" }).press("ArrowRight");
  expect(await page.getAttribute("html", "data-theme")).toBe("dark");

  await page.keyboard.press("Escape");
  expect(await page.getByRole("dialog").count()).toBe(0);
  expect(await page.evaluate(() => document.activeElement?.getAttribute("aria-label"))).toBe("Settings");
});

test("due words are pointed out until the learner follows the reminder", async ({ app: { page } }) => {
  await page.evaluate(async () => {
    const later = { box: 1, due: Date.now() + 86_400_000, reps: 1 };
    await talvo.wordbook.add("video", { word: "lantern" });
    await talvo.wordbook.add("video", { word: "harbour", srs: { box: 1, due: Date.now() - 1, reps: 1 } });
    await talvo.wordbook.add("video", { word: "tide", srs: later });
  });
  await enter(page, { "talvo.locale": "en" });
  const reminder = page.getByRole("button", { name: "You have 2 words due today" });
  await reminder.click();
  await page.getByText("Your word book will be here.").waitFor();

  await page.reload();
  await page.getByRole("button", { name: "Settings" }).waitFor();
  await page.evaluate(() => talvo.wordbook.listAll());
  expect(await reminder.count()).toBe(0);
});

/** Past the terms, with these values in local storage. */
async function enter(page: Page, stored: Record<string, string>): Promise<void> {
  await page.evaluate(
    (values) => {
      for (const [key, text] of Object.entries(values)) localStorage.setItem(key, text);
    },
    { "talvo.consent": "1", ...stored },
  );
  await page.reload();
}
