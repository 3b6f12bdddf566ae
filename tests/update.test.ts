/*
 * Plays a whole update with real packages: builds two versions, unpacks and starts the older one,
 * and lets it fetch the newer one from a server on loopback. The program runs as a process of its
 * own, so the test reaches its window through the browser's debugging port. Everything lies in one
 * temporary folder: the unpacked copy, the learner's data and the published version.
 */
import { execFile, spawn } from "node:child_process";
import { once } from "node:events";
import { createReadStream } from "node:fs";
import { mkdir, mkdtemp, readdir, rm, writeFile } from "node:fs/promises";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import path from "node:path";
import { promisify } from "node:util";
import { chromium, type Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import { CONSENT_KEY } from "../frontend/shell/durableKeys.ts";
import { killBrowserOf, readPort, waitFor } from "./app.ts";

/**
 * Rejects when the program ends with an error code, so a failed build or unpacking fails the test.
 */
const run = promisify(execFile);

// Elsewhere the launcher has another place and form.
test.runIf(process.platform === "linux")(
  "a packaged copy installs the next version and keeps what the learner has",
  async () => {
    const folder = await mkdtemp(path.join(tmpdir(), "tembly-update-"));
    const data = path.join(folder, "data");
    const published = path.join(folder, "published");
    // The server comes first, since its address is built into both packages.
    const updates = await publish(published);
    onTestFinished(async () => {
      // Without its browser, the back end ends by itself.
      await killBrowserOf(data);
      // The back end may take a moment to end and still hold or write files, so removal is tried
      // again for a while.
      await rm(folder, { recursive: true, force: true, maxRetries: 20, retryDelay: 100 });
    });

    // 1.0.0 lands where it is unpacked, 1.1.0 in the folder that is served as the update.
    await Promise.all([pack("1.0.0", updates, folder), pack("1.1.0", updates, published)]);
    await run("tar", ["-xf", `tembly-1.0.0-linux-${process.arch}.tar.gz`], { cwd: folder });

    await mkdir(data);
    // With the consent already stored, the main window opens without asking for the terms.
    await writeFile(path.join(data, "app-state.json"), JSON.stringify({ [CONSENT_KEY]: "1" }));
    // Not awaited, as the program goes on running. Debug port 0 lets the system choose a free one,
    // which pageOf reads from the browser's folder.
    spawn(path.join(folder, "Tembly", "tembly"), {
      stdio: "ignore",
      env: { ...process.env, TEMBLY_DATA: data, TEMBLY_HEADLESS: "1", TEMBLY_DEBUG_PORT: "0" },
    });
    const before = await pageOf("1.0.0", data);
    await before.evaluate(() => localStorage.setItem("kept", "yes"));
    // The click waits for the button to appear, and so for the update to be offered.
    await before.locator("[data-update]").click();

    const after = await pageOf("1.1.0", data);
    expect(await after.evaluate(() => localStorage.getItem("kept"))).toBe("yes");
    // The old version is removed once the new one runs.
    const versions = path.join(folder, "Tembly", "versions");
    // 1.0.0 must be gone; "current" stands beside the version's own folder.
    await expect.poll(async () => (await readdir(versions)).toSorted()).toEqual(["1.1.0", "current"]);
  },
  180_000,
);

/** Serves a folder on loopback until the test ends. */
async function publish(folder: string): Promise<string> {
  const server = createServer((request, response) => {
    createReadStream(path.join(folder, request.url ?? "")).pipe(response);
  }).listen(0, "127.0.0.1");
  onTestFinished(() => void server.close());
  // The port is chosen by the system and known only once the server listens.
  await once(server, "listening");
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
}

async function pack(version: string, updates: string, folder: string): Promise<void> {
  const options = ["--version", version, "--updates", updates, "--folder", folder];
  const env = { ...process.env, NODE_ENV: "production" };
  // The script's path is relative, so the tests have to run from the project's root.
  await run(process.execPath, ["scripts/package.mjs", ...options], { env });
}

/** Waits until this version runs on the data, and answers its main window. */
function pageOf(version: string, data: string): Promise<Page> {
  // Each try reads the port anew, because a restarted browser may have another. A failed
  // connection or question counts as "not yet", and so does an answer from the other version,
  // which may still run while the update is under way. The connection is given up before the next
  // try.
  return waitFor(async () => {
    const port = await readPort(path.join(data, "browser", "DevToolsActivePort"));
    const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`).catch(() => undefined);
    const page = browser?.contexts()[0]?.pages()[0];
    const running = await page?.evaluate(() => talvo.appVersion).catch(() => undefined);
    if (running === version) return page;
    await browser?.close();
    return undefined;
  });
}
