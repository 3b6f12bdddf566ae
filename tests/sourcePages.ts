import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { type Browser, type BrowserContextOptions, chromium, type Page } from "playwright-core";
import { createServer, type ViteDevServer } from "vite";
import { afterAll, beforeAll } from "vitest";
import { findBrowser } from "../desktop/browser.ts";

/**
 * For a test file that needs pages in a real browser, but no back end: serves them from their source while the
 * file's tests run. Answers how to open a tab with storage of its own; its `goto` takes a page's path.
 */
export function servePages(): (options?: BrowserContextOptions) => Promise<Page> {
  let cache: string;
  let server: ViteDevServer;
  let browser: Browser;

  beforeAll(async () => {
    cache = await mkdtemp(path.join(tmpdir(), "tembly-pages-"));
    server = await createServer({
      cacheDir: cache,
      logLevel: "error",
      server: { port: 0, host: "127.0.0.1", hmr: false, watch: null },
    });
    await server.listen();
    browser = await chromium.launch({ executablePath: findBrowser(), args: ["--no-sandbox"] });
  });

  afterAll(async () => {
    await browser?.close();
    await server?.close();
    await rm(cache, { recursive: true, force: true });
  });

  return (options) => browser.newPage({ ...options, baseURL: server.resolvedUrls?.local[0] });
}
