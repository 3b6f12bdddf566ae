import { type ChildProcess, spawn } from "node:child_process";
import { once } from "node:events";
import { mkdir, mkdtemp, readFile, readlink, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { type Browser, chromium, type Page } from "playwright-core";
import { test as base, expect, inject } from "vitest";
import type { Talvo } from "../bridge/contract.ts";
import { CONSENT_KEY, LOCALE_KEY } from "../frontend/shell/durableKeys.ts";

declare module "vitest" {
  interface ProvidedContext {
    builtFolder: string;
    buildError?: string;
  }
}

declare global {
  /** For code that a test runs in the page. */
  var talvo: Talvo;
}

/** A test that is given the running application, with a data folder of its own. */
export const test = base.extend<{ app: App }>({
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the parameter to learn what a fixture uses
  app: async ({}, use) => {
    const app = await startApp();
    await use(app);
    await app.close();
  },
});

/** Of someone who has accepted the terms and reads Chinese. */
export const acceptedAppState = { [CONSENT_KEY]: "1", [LOCALE_KEY]: "zh" };

export interface AppOptions {
  /** Further environment variables. */
  env?: Record<string, string>;
  /** What an earlier run has left in the app state, in place of `acceptedAppState`. */
  appState?: Record<string, string>;
}

/** For tests that need more than one application, or share one. Close it when you are done. */
export async function startApp(options: AppOptions = {}): Promise<App> {
  const buildError = inject("buildError");
  if (buildError) throw new Error(buildError);
  const { env = {}, appState = acceptedAppState } = options;
  const app = new App(await mkdtemp(path.join(tmpdir(), "tembly-test-")), env);
  try {
    await mkdir(app.choices);
    await mkdir(app.dataFolder);
    await writeFile(path.join(app.dataFolder, "app-state.json"), JSON.stringify(appState));
    await app.start();
    return app;
  } catch (error) {
    app.messages.clear();
    await app.close();
    throw error;
  }
}

/** The built application, running without a visible window. */
export class App {
  /** The main window's page. */
  page!: Page;
  readonly folder: string;
  readonly dataFolder: string;
  readonly choices: string;
  /**
   * What pages and back end have written to their consoles, and errors that nothing caught. A test that
   * provokes a message takes it out; any that is left at the end fails the test.
   */
  readonly messages = new Set<string>();
  readonly #env: Record<string, string>;
  #backend: ChildProcess | undefined;
  #browser: Browser | undefined;
  #choiceCount = 0;

  constructor(folder: string, env: Record<string, string>) {
    this.folder = folder;
    this.dataFolder = path.join(folder, "data");
    this.choices = path.join(folder, "choices");
    this.#env = env;
  }

  /** Every open window's page. */
  pages(): Page[] {
    return this.#browser?.contexts().flatMap((context) => context.pages()) ?? [];
  }

  /** Queues what the user chooses in the next file chooser. Without an answer queued, it is cancelled. */
  async choose(...paths: string[]): Promise<void> {
    const name = String(++this.#choiceCount).padStart(4, "0");
    await writeFile(path.join(this.choices, name), `${paths.join("\n")}\n`);
  }

  /** Starts the application again on the same data, after `quit` or `kill`. */
  async start(): Promise<void> {
    const portFile = path.join(this.dataFolder, "browser", "DevToolsActivePort");
    await rm(portFile, { force: true });
    this.#backend = this.#launch();
    const port = await this.#waitFor(() => readPort(portFile));
    this.#browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
    const context = this.#browser.contexts()[0];
    if (!context) throw new Error("The browser has no profile");
    context.on("page", (page) => void this.#listen(page));
    await Promise.all(context.pages().map((page) => this.#listen(page)));
    this.page = await this.#waitFor(async () => context.pages().find((page) => !page.url().includes("#")));
    await this.#waitFor(() =>
      // Fails while the page is being loaded.
      this.page.evaluate(() => ("talvo" in globalThis ? true : undefined)).catch(() => undefined),
    );
  }

  /** Opens the application a second time, and answers the exit code of that. */
  async openAgain(): Promise<number> {
    const [code] = await once(this.#launch(), "exit");
    return code;
  }

  /** Ends the application as its user does. */
  async quit(): Promise<void> {
    await this.page.evaluate(() => void talvo.quit());
    await this.#ended();
  }

  /** Ends the back end on the spot, as a crash or a power cut would. */
  async kill(): Promise<void> {
    this.#backend?.kill("SIGKILL");
    await this.#ended();
  }

  /** Ends the browser on the spot, as if it had crashed, and waits for the back end to follow. */
  async killBrowser(): Promise<void> {
    await killBrowserOf(this.dataFolder);
    await this.#ended();
  }

  /** Ends the application, whatever state it is in, and removes its data. Fails when messages are left. */
  async close(): Promise<void> {
    this.#backend?.kill("SIGKILL");
    await this.killBrowser();
    await rm(this.folder, { recursive: true, force: true, maxRetries: 20, retryDelay: 100 });
    expect([...this.messages], "messages on the console").toEqual([]);
  }

  #launch(): ChildProcess {
    const backend = spawn(process.execPath, [path.join(inject("builtFolder"), "backend", "main.js")], {
      // By the channel, the application notices when the test runner dies, and ends.
      stdio: ["ignore", "pipe", "pipe", "ipc"],
      env: {
        ...process.env,
        TEMBLY_DATA: this.dataFolder,
        TEMBLY_HEADLESS: "1",
        TEMBLY_DEBUG_PORT: "0",
        TEMBLY_TEST_CHOICES: this.choices,
        PATH: [path.resolve("tests/standIns"), process.env.PATH].join(path.delimiter),
        ...this.#env,
      },
    });
    for (const output of [backend.stdout, backend.stderr]) {
      output?.setEncoding("utf8").on("data", (text: string) => this.messages.add(`back end: ${text.trim()}`));
    }
    return backend;
  }

  async #ended(): Promise<void> {
    const backend = this.#backend;
    if (backend && !hasEnded(backend)) await once(backend, "exit");
    await this.#browser?.close();
    this.#browser = undefined;
  }

  async #listen(page: Page): Promise<void> {
    page.on("console", (message) => this.messages.add(`${message.type()}: ${message.text()}`));
    page.on("pageerror", (error) => this.messages.add(`uncaught: ${error.message}`));
    // What was said before we listened.
    for (const message of await page.consoleMessages()) {
      this.messages.add(`${message.type()}: ${message.text()}`);
    }
    for (const error of await page.pageErrors()) this.messages.add(`uncaught: ${error.message}`);
  }

  /** Waits for something of the application, as long as it runs. */
  async #waitFor<T>(look: () => Promise<T | undefined>): Promise<T> {
    try {
      return await waitFor(() => {
        if (hasEnded(this.#backend)) throw new Error("The back end has ended");
        return look();
      });
    } catch (error) {
      throw new Error(["The application did not start.", ...this.messages].join("\n"), { cause: error });
    }
  }
}

/** Ends the browser that runs on a data folder, if there is one. */
export async function killBrowserOf(dataFolder: string): Promise<void> {
  // A link to "<computer>-<process>", which is there while the browser runs.
  const lock = path.join(dataFolder, "browser", "SingletonLock");
  const id = Number((await readlink(lock).catch(() => "")).split("-").at(-1));
  await rm(lock, { force: true });
  try {
    if (id) process.kill(id, "SIGKILL");
  } catch {
    // It has ended already.
  }
}

/** Looks again and again until there is something. */
export async function waitFor<T>(look: () => Promise<T | undefined>): Promise<T> {
  for (const start = Date.now(); Date.now() - start < 20_000; await sleep(20)) {
    const found = await look();
    if (found !== undefined) return found;
  }
  throw new Error("Nothing came in 20 seconds");
}

/** The port on which a browser started with port 0 can be driven. */
export async function readPort(file: string): Promise<string | undefined> {
  const text = await readFile(file, "utf8").catch(() => "");
  return text.includes("\n") ? text.split("\n")[0] : undefined;
}

function hasEnded(child: ChildProcess | undefined): boolean {
  return !child || child.exitCode !== null || child.signalCode !== null;
}
