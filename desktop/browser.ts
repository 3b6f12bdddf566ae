import { type ChildProcess, spawn } from "node:child_process";
import { existsSync, statSync } from "node:fs";
import { mkdir, writeFile } from "node:fs/promises";
import path from "node:path";
import type { Readable, Writable } from "node:stream";
import { setTimeout as sleep } from "node:timers/promises";
import { DevTools } from "./devtools.ts";

export interface BrowserOptions {
  /** The application's name. */
  name: string;
  /** The profile's folder. */
  profile: string;
  /** The browser's program; looked for when not given. */
  program?: string;
  headless?: boolean;
  debugPort?: number;
  /** Further command-line switches. */
  switches?: string[];
}

export interface Browser {
  devtools: DevTools;
  process: ChildProcess;
  /** Answers how the browser ended. */
  ended: Promise<string>;
}

/** No browser that can show our pages is installed. */
export class NoBrowser extends Error {}

/** Starts the browser without a window and waits until it answers. */
export async function launchBrowser(options: BrowserOptions): Promise<Browser> {
  const program = options.program ?? process.env.CHROME_PATH ?? findBrowser();
  if (!program) throw new NoBrowser("No browser found: install Chromium, Google Chrome or Microsoft Edge.");
  if (process.platform === "linux" && !options.headless && !hasDisplay()) {
    throw new Error("There is no display to open a window on.");
  }
  await quietProfile(options.profile);
  // A browser of the last run that is still ending holds the profile; the new one then leaves at once.
  for (let attempt = 1; ; attempt++) {
    const browser = start(program, options);
    try {
      await browser.devtools.call("Browser.getVersion");
      return browser;
    } catch {
      const reason = await browser.ended;
      if (browser.process.pid === undefined) throw new Error(`The browser can't be started: ${reason}`);
      if (attempt === 20) throw new Error(`The browser ended while it started (${reason}): ${program}`);
      await sleep(250);
    }
  }
}

function start(program: string, options: BrowserOptions): Browser {
  const child = spawn(program, commandLine(options), {
    stdio: ["ignore", "ignore", "ignore", "pipe", "pipe"],
    // In a group of its own, so that Ctrl+C in a terminal reaches only us and we can end in order.
    detached: process.platform !== "win32",
  });
  const devtools = new DevTools(child.stdio[3] as Writable, child.stdio[4] as Readable);
  const ended = new Promise<string>((resolve) => {
    child.once("error", (error) => resolve(error.message));
    child.once("exit", (code, signal) => resolve(signal ?? `exit code ${code}`));
  });
  void ended.then(() => devtools.end());
  return { devtools, process: child, ended };
}

function commandLine(options: BrowserOptions): string[] {
  const isRoot = process.getuid?.() === 0;
  return [
    "--remote-debugging-pipe",
    "--enable-unsafe-extension-debugging",
    `--user-data-dir=${options.profile}`,
    "--no-startup-window",
    "--no-first-run",
    "--no-default-browser-check",
    "--disable-search-engine-choice-screen",
    "--disable-sync",
    "--disable-component-update",
    "--disable-background-networking",
    "--hide-crash-restore-bubble",
    "--autoplay-policy=no-user-gesture-required",
    "--auto-accept-this-tab-capture",
    "--disable-features=Translate,MediaRouter,OptimizationHints,NetworkTimeServiceQuerying,PreconnectToSearch",
    // What Linux desktops tell applications apart by.
    `--class=${options.name}`,
    ...(options.headless ? ["--headless=new", "--screen-info={1920x1080}"] : []),
    ...(options.debugPort === undefined ? [] : [`--remote-debugging-port=${options.debugPort}`]),
    // The browser's own sandbox can't be set up by root; without the second switch it shows a warning bar.
    ...(isRoot ? ["--no-sandbox", "--test-type"] : []),
    ...(options.switches ?? []),
  ];
}

/** Keeps a new profile from offering to translate pages or to keep passwords and addresses. */
async function quietProfile(profile: string): Promise<void> {
  const preferences = {
    translate: { enabled: false },
    credentials_enable_service: false,
    autofill: { profile_enabled: false, credit_card_enabled: false },
  };
  const folder = path.join(profile, "Default");
  await mkdir(folder, { recursive: true });
  const file = path.join(folder, "Preferences");
  if (!existsSync(file)) await writeFile(file, JSON.stringify(preferences));
}

function hasDisplay(): boolean {
  return Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY);
}

/** The first installed browser that can show our pages. */
export function findBrowser(): string | undefined {
  return candidates().find((file) => existsSync(file) && statSync(file).isFile());
}

function candidates(): string[] {
  const { env, platform } = process;
  if (platform === "darwin") {
    const programs = ["Google Chrome", "Chromium", "Microsoft Edge"];
    const folders = ["/Applications", path.join(env.HOME ?? "", "Applications")];
    return programs.flatMap((name) =>
      folders.map((folder) => `${folder}/${name}.app/Contents/MacOS/${name}`),
    );
  }
  if (platform === "win32") {
    const programs = [
      "Google\\Chrome\\Application\\chrome.exe",
      "Chromium\\Application\\chrome.exe",
      "Microsoft\\Edge\\Application\\msedge.exe",
    ];
    const folders = [env.ProgramFiles, env["ProgramFiles(x86)"], env.LOCALAPPDATA];
    return programs.flatMap((name) => folders.flatMap((folder) => (folder ? path.join(folder, name) : [])));
  }
  const programs = [
    "chromium",
    "chromium-browser",
    "google-chrome-stable",
    "google-chrome",
    "microsoft-edge-stable",
    "microsoft-edge",
  ];
  const folders = [...(env.PATH ?? "").split(path.delimiter).filter(Boolean), "/usr/bin", "/snap/bin"];
  return programs.flatMap((name) => folders.map((folder) => path.join(folder, name)));
}
