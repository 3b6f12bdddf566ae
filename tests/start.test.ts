import { expect } from "vitest";
import { test } from "./app.ts";

test("the window opens, asks the back end and hears from it", async ({ app }) => {
  const heard = await app.page.evaluate(async () => {
    const change = new Promise<boolean>((resolve) => talvo.win.onFullscreenChange(resolve));
    const answer = await talvo.win.setFullscreen(true);
    return { answer, event: await change };
  });
  expect(heard).toEqual({ answer: true, event: true });
});

test("opening it again keeps one window and one back end", async ({ app }) => {
  expect(await app.openAgain()).toBe(0);
  expect(app.pages()).toHaveLength(1);
  expect(await app.page.evaluate(() => talvo.win.isFullscreen())).toBe(false);
});

test("after a crash it starts again with what was kept", async ({ app }) => {
  await app.page.evaluate(() => talvo.appState.set("kept", "yes"));
  await app.kill();
  await app.start();
  expect(await app.page.evaluate(() => talvo.appState.getAll())).toMatchObject({ kept: "yes" });
});

test("a crash of the browser ends the back end with a clear line", async ({ app }) => {
  await app.killBrowser();
  expect([...app.messages].join()).toContain("The browser that shows Tembly's windows has ended");
  app.messages.clear();
});
