import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { chromium, type Page } from "playwright-core";
import { test as plain } from "vitest";
import { findBrowser } from "../../desktop/browser.ts";
import { readPort, startApp, waitFor } from "../app.ts";
import { median, report } from "./figure.ts";

plain("launch to first paint, against the bare browser with a page of one word", async () => {
  const folder = await mkdtemp(path.join(tmpdir(), "tembly-bench-"));
  const app = await startApp();
  const ours: number[] = [];
  const bare: number[] = [];
  try {
    await launchBare(folder);
    for (let round = 0; round < 7; round++) {
      await app.quit();
      const start = Date.now();
      await app.start();
      ours.push((await firstPaint(app.page)) - start);
      bare.push(await launchBare(folder));
    }
  } finally {
    await app.close();
    await rm(folder, { recursive: true, force: true, maxRetries: 20, retryDelay: 100 });
  }
  report("Launch to first paint", {
    ours: median(ours),
    bare: median(bare),
    unit: "ms",
    limit: { atMost: 1.3 },
  });
});

async function launchBare(folder: string): Promise<number> {
  const page = path.join(folder, "page.html");
  await writeFile(page, "<!doctype html><title>Word</title>Word");
  const portFile = path.join(folder, "profile", "DevToolsActivePort");
  await rm(portFile, { force: true });
  const start = Date.now();
  const browser = spawn(findBrowser() ?? "", [
    "--headless=new",
    "--remote-debugging-port=0",
    `--user-data-dir=${path.join(folder, "profile")}`,
    "--no-first-run",
    "--disable-background-networking",
    ...(process.getuid?.() === 0 ? ["--no-sandbox"] : []),
    page,
  ]);
  const ended = once(browser, "exit");
  const port = await waitFor(() => readPort(portFile));
  const connection = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
  const shown = await waitFor(async () => connection.contexts()[0]?.pages()[0]);
  const painted = await firstPaint(shown);
  const session = await connection.newBrowserCDPSession();
  await session.send("Browser.close");
  await ended;
  return painted - start;
}

/** When the page was first painted, in milliseconds of the clock. */
function firstPaint(page: Page): Promise<number> {
  return page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        new PerformanceObserver((list) => {
          const paint = list.getEntriesByName("first-paint")[0];
          if (paint) resolve(performance.timeOrigin + paint.startTime);
        }).observe({ type: "paint", buffered: true });
      }),
  );
}
