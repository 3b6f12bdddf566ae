/*
 * Runs the update banner inside the whole page, against a scripted back end that the test
 * controls. `openPage` plants that back end before the page loads, and the globals it leaves there
 * let a test answer the check, send updater notices and count install requests through
 * `page.evaluate`. The tests differ in the order of events: in one the click comes before the
 * download ends, in the other the download ends before the check is answered.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { servePages } from "../../tests/sourcePages.ts";
import { CONSENT_KEY, LOCALE_KEY } from "./durableKeys.ts";

// The whole page, with an updater that the test plays.
const newPage = servePages();

declare global {
  /** Sends the page a notice of the updater. */
  var notify: (channel: string, payload: unknown) => void;
  // Settles the one pending check. A promise settles once, so further calls change nothing.
  var answerCheck: (answer: { version: string }) => void;
  var installCount: number;
}

async function openPage(): Promise<Page> {
  const page = await newPage();
  // An init script runs before the page's own scripts, so the stored texts and `desktop` are there
  // when the page starts. The "en" locale matters because the tests find the button by its English
  // name.
  await page.addInitScript(playBackEnd, { [CONSENT_KEY]: "1", [LOCALE_KEY]: "en" });
  await page.goto("/");
  await page.getByRole("navigation").first().waitFor();
  return page;
}

/**
 * Playwright sends this function to the page as source text, so it can use only its argument and
 * the page's globals, not the imports above.
 */
function playBackEnd(stored: Record<string, string>): void {
  for (const [key, text] of Object.entries(stored)) localStorage.setItem(key, text);
  const listeners = new Map<string, (payload: unknown) => void>();
  const checked = new Promise((resolve) => {
    globalThis.answerCheck = resolve;
  });
  // A notice on a channel without a listener is dropped, so the page must be listening before a
  // test sends one.
  globalThis.notify = (channel, payload) => listeners.get(channel)?.(payload);
  globalThis.installCount = 0;
  globalThis.desktop = {
    values: { platform: "linux", appVersion: "1.9" },
    request: async (channel) => {
      if (channel === "app:updateCheck") return checked;
      if (channel === "app:updateInstall") globalThis.installCount++;
      return /list/i.test(channel) ? [] : null;
    },
    requestSync: () => ({}),
    send: () => {},
    on: (channel, listener) => {
      listeners.set(channel, listener);
      return () => void listeners.delete(channel);
    },
    mediaSource: (address) => address,
    pathsOf: async () => [],
  };
}

const installs = (page: Page) => page.evaluate(() => installCount);

test("a click during the download installs as soon as it ends; a failure is told", async () => {
  const page = await openPage();
  await page.evaluate(() => answerCheck({ version: "1.10" }));
  await page.getByRole("button", { name: "Version 1.10 is available" }).click();
  await page.evaluate(() => notify("updater:progress", { percent: 42 }));
  await page.getByRole("button", { name: "Downloading 42%" }).waitFor();
  expect(await installs(page)).toBe(0);
  await page.evaluate(() => notify("updater:downloaded", { version: "1.10" }));
  expect(await installs(page)).toBe(1);
  await page.evaluate(() => notify("updater:error", "disk full"));
  await page.getByRole("button", { name: "Update failed" }).waitFor();
});

test("a download that ends before the check is answered installs at the first click", async () => {
  const page = await openPage();
  await page.evaluate(() => {
    // Both calls share one `evaluate`, which fixes their order: the notice arrives while the
    // banner still has no update to draw.
    notify("updater:downloaded", { version: "1.10" });
    answerCheck({ version: "1.10" });
  });
  await page.getByRole("button", { name: "Version 1.10 is available" }).click();
  expect(await installs(page)).toBe(1);
});
