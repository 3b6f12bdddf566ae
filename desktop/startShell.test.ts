/*
 * Runs startShell with a headless browser and checks what an application sees of it: windows,
 * closing, outside addresses, second launches and a browser that is killed. beforeAll writes a
 * tiny extension into a temporary folder and starts one shell that most tests share. The tests of
 * a relaunch and of a kill start their own with another data folder, because they end it. Tests
 * that open a window in the shared shell leave none behind, since others count its windows.
 */
import { chmod, mkdir, mkdtemp, readFile, readlink, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import type { AppWindow, Shell, WindowOptions } from "./shell.ts";
import { startShell } from "./startShell.ts";

/** What the browser may be asked of a window's page. */
type Page = AppWindow & { run<T>(expression: string): Promise<T> };

// A browser takes its time on a busy machine.
vi.setConfig({ testTimeout: 30_000, hookTimeout: 30_000 });
/**
 * Polling gives up well before the test's own 30 seconds, so a failure shows the value that was
 * expected and not just a timeout.
 */
const waiting = { timeout: 10_000 };
let folder: string;
let shell: Shell;

beforeAll(async () => {
  folder = await mkdtemp(path.join(tmpdir(), "desktop-shell-"));
  await mkdir(path.join(folder, "pages"));
  await writePage("manifest.json", JSON.stringify(manifest));
  await writePage("worker.js", "");
  await writePage("index.html", '<title>Test</title><script src="page.js"></script><p>Hello</p>');
  // Asks synchronously while the page is still being parsed. The answer stays in `early`, where
  // the first test finds it.
  await writePage("page.js", 'globalThis.early = desktop.requestSync("greet", [desktop.values.name]);');
  // In place of the program that opens the user's own browser.
  await writeFile(path.join(folder, "xdg-open"), `#!/bin/sh\necho "$1" >> "${folder}/opened"\n`);
  await chmod(path.join(folder, "xdg-open"), 0o755);
  vi.stubEnv("PATH", `${folder}${path.delimiter}${process.env.PATH}`);

  // Null would mean that another process holds the data folder. This one was made a moment ago, so
  // the cast holds.
  shell = (await start()) as Shell;
  shell.handleSync("greet", (_from, name) => `Hello ${name}`);
});

afterAll(async () => {
  // The browser has its profile in the folder, so it must have ended before the folder is removed.
  await shell.quit();
  await rm(folder, { recursive: true, force: true, maxRetries: 5 });
});

test("every window's page can speak to us from its first line on", async () => {
  const windows = await Promise.all(["a", "b", "c", "d"].map((fragment) => open({ fragment })));
  for (const window of windows) expect(await window.run("early")).toBe("Hello Ann");
  expect(await Promise.all(windows.map((window) => window.run("location.hash")))).toEqual([
    "#a",
    "#b",
    "#c",
    "#d",
  ]);
  await Promise.all(windows.map((window) => window.close()));
  expect(shell.windows()).toEqual([]);
});

test("a window stands where it was put, also half off the screen, and keeps its limits", async () => {
  const bounds = { x: 1700, y: 100, width: 600, height: 500 };
  const window = await open({ fragment: "", bounds });
  expect(window.bounds()).toEqual(bounds);
  window.setLimits({ minWidth: 400, minHeight: 300 });
  // Only x and width are given, so y and height stay. The width of 100 is below the minimum and
  // becomes 400; the height of 500 is above its minimum of 300.
  await window.setBounds({ x: 50, width: 100 });
  await expect.poll(() => window.bounds(), waiting).toEqual({ x: 50, y: 100, width: 400, height: 500 });
  await window.setState("fullscreen");
  await expect.poll(() => window.state(), waiting).toBe("fullscreen");
  await window.close();
});

test("a window that the user closes asks first, and only while it may refuse", async () => {
  const window = await open({ fragment: "" });
  // Closes the window through the browser, past `window.close()`. `void` makes the expression's
  // value undefined, so its answer doesn't hang on a page that is about to go.
  const userCloses = () =>
    window.run("void chrome.windows.getCurrent().then(({ id }) => chrome.windows.remove(id))");
  const ask = vi.fn(async () => false);
  let busy = true;
  window.canClose = { mayRefuse: () => busy, ask };

  await userCloses();
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(1), waiting);
  // Quitting asks the window too. Its refusal makes `quit` return with the browser still running,
  // as the page's answer below shows.
  await shell.quit();
  expect(ask).toHaveBeenCalledTimes(2);
  expect(await window.run("document.body.innerText")).toBe("Hello");

  // A reload also unloads the page but must not count as closing, so `ask` stays at two calls. The
  // timer lets `run` answer before the page goes.
  const reloaded = new Promise<void>((resolve) => window.on("loaded", resolve));
  await window.run("void setTimeout(() => location.reload())");
  await reloaded;
  expect(ask).toHaveBeenCalledTimes(2);

  busy = false;
  await userCloses();
  await vi.waitFor(() => expect(window.alive).toBe(false), waiting);
  expect(ask).toHaveBeenCalledTimes(2);
});

test.runIf(process.platform === "linux")("outside addresses open in the user's own browser", async () => {
  const window = await open({ fragment: "" });
  const here = await window.run("location.href");
  // The first three must reach the user's browser. The last two must not: openExternal passes on
  // http and https only.
  const ways = [
    'location.href = "https://example.org/moved"',
    'open("https://example.org/opened")',
    'document.body.innerHTML = `<a target="_blank" href="https://example.org/clicked">x</a>`; document.querySelector("a").click()',
    'location.href = "file:///etc/hostname"',
    'open("mailto:someone@example.org")',
  ];
  for (const way of ways) await window.run(`void setTimeout(() => { ${way} })`);
  const opened = async () => (await readFile(path.join(folder, "opened"), "utf8")).trim().split("\n").sort();
  await expect
    .poll(opened, waiting)
    .toEqual(["clicked", "moved", "opened"].map((name) => `https://example.org/${name}`));
  expect(await window.run("location.href")).toBe(here);
  expect(shell.windows()).toHaveLength(1);
  await window.close();
});

test("a second launch is told to the first", async () => {
  const told = new Promise<void>((resolve) => shell.on("secondLaunch", resolve));
  expect(await start()).toBeNull();
  await told;
});

test("a launch while the application ends opens it again", async () => {
  const first = (await start("again")) as Shell;
  // Not awaited on purpose: without windows, `quit` gives up the claim at once, so the next start
  // gets a shell while this browser is still ending.
  const ended = first.quit();
  const next = (await start("again")) as Shell;
  await ended;
  await next.openWindow({ fragment: "" });
  await next.quit();
});

test.runIf(process.platform === "linux")("a killed browser is told, and nothing waits for it", async () => {
  const other = (await start("other")) as Shell;
  const window = (await other.openWindow({ fragment: "" })) as Page;
  const gone = new Promise<void>((resolve) => other.on("browserGone", resolve));
  // This promise never settles by itself, so only the browser's end can finish the call. The
  // `catch` is attached now because the rejection comes before anyone awaits it.
  const answer = window.run("new Promise(() => {})").catch((error: Error) => error.message);
  // The lock is a symbolic link to the host's name and the process id. For `my-host-4321` the part
  // after the last dash gives 4321.
  const lock = await readlink(path.join(folder, "other", "browser", "SingletonLock"));
  process.kill(Number(lock.split("-").pop()), "SIGKILL");
  await gone;
  expect(await answer).toContain("the browser has ended");
  expect(window.alive).toBe(false);
});

/**
 * The worker's script is empty: the shell only needs a worker to exist, in which it evaluates its
 * own expressions.
 */
const manifest = {
  manifest_version: 3,
  name: "Test",
  version: "1.0",
  background: { service_worker: "worker.js" },
  permissions: ["system.display"],
};

function writePage(name: string, text: string): Promise<void> {
  return writeFile(path.join(folder, "pages", name), text);
}

/**
 * The same `data` means the same instance, so a second call gets null while the first one runs.
 * Another name gives a separate instance with its own browser profile.
 */
function start(data = "data"): Promise<Shell | null> {
  return startShell({
    name: "Test",
    userData: path.join(folder, data),
    pages: path.join(folder, "pages"),
    values: () => ({ name: "Ann" }),
    headless: true,
  });
}

/** Opens a window and waits for its page. */
async function open(options: WindowOptions): Promise<Page> {
  const window = (await shell.openWindow(options)) as Page;
  await new Promise<void>((resolve) => window.on("loaded", resolve));
  return window;
}
