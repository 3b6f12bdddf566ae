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
