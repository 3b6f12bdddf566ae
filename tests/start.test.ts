/*
 * Checks the program's life from outside: first start, full screen, a second start, quitting and
 * crashes. Most tests use the app that the fixture has started, and talk to the back end through
 * the bridge in its page. The one on the terms starts an app of its own, because it needs one
 * without any stored state.
 */
import { rm } from "node:fs/promises";
import path from "node:path";
import { expect, onTestFinished } from "vitest";
import { startApp, test } from "./app.ts";

test("the window opens, asks the back end and hears from it", async ({ app }) => {
  const heard = await app.page.evaluate(async () => {
    // The listener comes before the call, so that the event can't pass unheard.
    const change = new Promise<boolean>((resolve) => talvo.win.onFullscreenChange(resolve));
    const answer = await talvo.win.setFullscreen(true);
    return { answer, event: await change };
  });
  expect(heard).toEqual({ answer: true, event: true });
});

test("a new learner accepts the terms once, also when the browser's data is lost", async () => {
  const app = await startApp({ appState: {}, env: { LANG: "en_US.UTF-8" } });
  onTestFinished(() => app.close());
  const accept = app.page.getByRole("button", { name: "Accept and continue" });
  expect(await accept.isDisabled()).toBe(true);
  await app.page.getByRole("checkbox").check();
  await accept.click();
  await app.page.getByRole("navigation").first().waitFor();
  // The back end's dialogs are in the learner's language from the first run on.
  expect(await app.page.evaluate(() => talvo.appState.getAll())).toMatchObject({ "talvo.locale": "en" });

  // The app has to be down before its browser's folder is removed. After the new start the
  // navigation shows without another click on the terms, so the consent must be kept outside that
  // folder.
  await app.quit();
  await rm(path.join(app.dataFolder, "browser"), { recursive: true });
  await app.start();
  await app.page.getByRole("navigation").first().waitFor();
});

test("the whole window can fill the screen; a player's full screen ends with the player", async ({ app }) => {
  const { page } = app;
  const isFullscreen = () => page.evaluate(() => talvo.win.isFullscreen());
  const sidebar = page.locator("[data-sidebar]");
  await page.evaluate(() => talvo.win.setFullscreen(true));
  // Going from one section to another must not end the full screen.
  await page.getByRole("button", { name: "听力练习" }).click();
  await page.getByRole("button", { name: "素材库" }).click();
  expect(await isFullscreen()).toBe(true);
  expect(await sidebar.isVisible()).toBe(true);

  // Added behind the page's back, so the reload below is needed to show it. The file needn't
  // exist: opening the player is enough to hide the sidebar.
  await page.evaluate(() => talvo.library.add({ title: "Film", videoPath: "/gone/film.mp4" }));
  await page.reload();
  await page.getByRole("button", { name: "Film" }).first().click();
  await expect.poll(() => sidebar.isVisible()).toBe(false);
  await page.getByRole("button", { name: "回到我的知识库" }).click();
  // Leaving the player is followed by the end of full screen a moment later, hence the polling.
  await expect.poll(isFullscreen).toBe(false);
  // The browser's own word on the file that isn't there.
  app.messages.clear();
});

test("opening it again keeps one window and one back end", async ({ app }) => {
  // The second start ends with code 0 and leaves the window to the first. The question about full
  // screen shows that the first back end still answers.
  expect(await app.openAgain()).toBe(0);
  expect(app.pages()).toHaveLength(1);
  expect(await app.page.evaluate(() => talvo.win.isFullscreen())).toBe(false);
});

test("after a crash it starts again with what was kept", async ({ app }) => {
  // The answer is awaited before the kill, so the value has to be stored durably by the time set
  // is answered.
  await app.page.evaluate(() => talvo.appState.set("kept", "yes"));
  await app.kill();
  await app.start();
  expect(await app.page.evaluate(() => talvo.appState.getAll())).toMatchObject({ kept: "yes" });
});

test("a crash of the browser ends the back end with a clear line", async ({ app }) => {
  await app.killBrowser();
  // Joined, so that it doesn't matter which message holds the line.
  expect([...app.messages].join()).toContain("The browser that shows Tembly's windows has ended");
  app.messages.clear();
});
