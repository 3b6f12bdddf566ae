/*
 * Compares how long the built app and a bare headless browser take from the start of their process
 * to the first paint of their page. firstPaint serves both: it starts the program, finds its
 * debugging port through a file in the browser profile, connects, and reads the time of painting
 * from the page itself. Each side keeps one profile for all rounds, under a temporary folder that
 * is removed at the end. The medians go to report, which allows a ratio of 1.3.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdir, mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { chromium } from "playwright-core";
import { inject, test } from "vitest";
import { findBrowser } from "../../desktop/browser.ts";
import { acceptedAppState, readPort, waitFor } from "../app.ts";
import { median, report } from "./figure.ts";

test("launch to first paint, against the bare browser with a page of one word", async () => {
  const folder = await mkdtemp(path.join(tmpdir(), "tembly-bench-"));
  const data = path.join(folder, "data");
  await mkdir(data);
  await writeFile(path.join(data, "app-state.json"), JSON.stringify(acceptedAppState));
  const page = path.join(folder, "page.html");
  await writeFile(page, "<!doctype html><title>Word</title>Word");
  const profile = path.join(folder, "profile");

  // The profile named here has to be the folder where the app's browser writes its port file, or
  // firstPaint waits in vain.
  const tembly = () =>
    firstPaint(process.execPath, [path.join(inject("builtFolder"), "backend", "main.js")], {
      profile: path.join(data, "browser"),
      env: { ...process.env, TEMBLY_DATA: data, TEMBLY_HEADLESS: "1", TEMBLY_DEBUG_PORT: "0" },
    });
  const bare = () => {
    const switches = ["--headless=new", "--remote-debugging-port=0", `--user-data-dir=${profile}`];
    // Chromium refuses to start as root with its sandbox on.
    if (process.getuid?.() === 0) switches.push("--no-sandbox");
    const quiet = ["--no-first-run", "--disable-background-networking"];
    return firstPaint(process.env.CHROME_PATH ?? findBrowser() ?? "", [...switches, ...quiet, page], {
      profile,
    });
  };

  const times = { tembly: [] as number[], bare: [] as number[] };
  try {
    // The first start of each makes its profile and isn't counted.
    await tembly();
    await bare();
    for (let round = 0; round < 7; round++) {
      times.tembly.push(await tembly());
      times.bare.push(await bare());
    }
  } finally {
    // Browser processes can let go of their files a little after the exit, so removal is tried
    // again.
    await rm(folder, { recursive: true, force: true, maxRetries: 20, retryDelay: 100 });
  }
  report("Launch to first paint", {
    ours: median(times.tembly),
    bare: median(times.bare),
    unit: "ms",
    limit: { atMost: 1.3 },
  });
});

/** Starts a program that shows a page, and answers how many milliseconds later the page was painted. */
async function firstPaint(
  program: string,
  args: string[],
  { profile, env }: { profile: string; env?: NodeJS.ProcessEnv },
): Promise<number> {
  const portFile = path.join(profile, "DevToolsActivePort");
  // A port file left by the round before would lead to a browser that is gone.
  await rm(portFile, { force: true });
  // Wall-clock time, since it is compared with a time taken in another process.
  const start = Date.now();
  const child = spawn(program, args, { env, stdio: "ignore" });
  // Listened for from the start, so that an early exit isn't missed and the wait at the end can
  // finish.
  const ended = once(child, "exit");
  try {
    const port = await waitFor(() => readPort(portFile));
    // A page is painted later when someone looks on.
    await sleep(2500);
    const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
    const page = await waitFor(async () => browser.contexts()[0]?.pages()[0]);
    // The time comes from the page's own record, so the waiting before it adds nothing to the
    // figure. A failed evaluation counts as not painted yet.
    const painted = await waitFor(() => page.evaluate(paintTime).catch(() => undefined));
    const session = await browser.newBrowserCDPSession();
    await session.send("Browser.close");
    return painted - start;
  } finally {
    child.kill();
    await ended;
  }
}

function paintTime(): number | undefined {
  const paint = performance.getEntriesByName("first-paint")[0];
  // Milliseconds since the epoch. With a start at 1,000, an origin of 1,400 and a paint 120 after
  // it, the page was painted at 1,520, so the launch took 520 ms.
  return paint && performance.timeOrigin + paint.startTime;
}
