/*
 * Opens the app in a browser page whose back end rejects every request, walks through consent,
 * settings and the main views, and expects no uncaught error.
 */
import { expect, test } from "vitest";
import { servePages } from "../../tests/sourcePages.ts";

const newPage = servePages();

test("a back end that refuses everything keeps no screen from opening, and the console stays quiet", async () => {
  const page = await newPage({ locale: "en" });
  // A rejected request that nothing catches ends up here, under the name of its channel.
  const errors: string[] = [];
  page.on("pageerror", ({ message }) => errors.push(message));
  await page.addInitScript(() => {
    globalThis.desktop = {
      values: { platform: "linux", appVersion: "1.0" },
      request: (channel) => Promise.reject(new Error(channel)),
      requestSync: () => ({}),
      send: () => {},
      on: () => () => {},
      mediaSource: (address) => address,
      pathsOf: async () => [],
    };
  });
  await page.goto("/");
  await page.getByRole("checkbox").check();
  await page.getByRole("button", { name: "Accept and continue" }).click();

  await page.getByRole("button", { name: "Settings" }).click();
  await page.getByRole("combobox", { name: "Language" }).click();
  await page.getByRole("option", { name: "简体中文" }).click();
  await page.getByRole("button", { name: "关闭" }).click();
  // The language was switched above, so the buttons now go by their Chinese names.
  for (const view of ["听力练习", "口语练习", "素材库"]) {
    await page.getByRole("button", { name: view }).click();
  }
  // Goes round once more, so that every refusal has arrived.
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve)));
  expect(errors).toEqual([]);
});
