/*
 * Runs the dialogs against real processes and a real page. For the file choosers, a shell script
 * named zenity is put first on the PATH; it logs its arguments and then prints paths or exits as a
 * user's choice would make it. For the questions, a browser page evaluates the expression that ask
 * builds, and the tests press keys or click in it. That page is shared by the question tests, so
 * each has to leave it without an open dialog.
 */
import { chmod, mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { type Browser, chromium, type Page } from "playwright-core";
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from "vitest";
import { findBrowser } from "./browser.ts";
import { createDialogs } from "./dialogs.ts";
import type { AppWindow } from "./shell.ts";

// A browser takes its time on a busy machine.
vi.setConfig({ testTimeout: 30_000, hookTimeout: 30_000 });

describe.runIf(process.platform === "linux")("file choosers", () => {
  // Opening and saving don't evaluate anything in a page, so an empty function will do here.
  const { open, save } = createDialogs(async () => {});
  let folder: string;

  beforeEach(async () => {
    folder = await mkdtemp(path.join(tmpdir(), "dialogs-"));
    vi.stubEnv("PATH", `${folder}:${process.env.PATH}`);
    // Vitest runs the returned function after each test, which restores the PATH and removes the
    // script with its log.
    return async () => {
      vi.unstubAllEnvs();
      await rm(folder, { recursive: true });
    };
  });

  /** Stands in for the chooser: notes how it was called and does what the user would. */
  async function userDoes(script: string): Promise<void> {
    const program = path.join(folder, "zenity");
    // Each argument is logged with a zero byte after it, so spaces and line breaks inside one
    // can't be taken for its end. The log is appended to, so it gathers all calls of a test.
    await writeFile(program, `#!/bin/sh\nprintf '%s\\0' "$@" >> "${folder}/calls"\n${script}\n`);
    await chmod(program, 0o755);
  }

  const calls = async () => (await readFile(path.join(folder, "calls"), "utf8")).split("\0");

  test("open answers every chosen path and passes values as they stand", async () => {
    await userDoes("printf '/a b.mp4\\n/汉|字.mkv\\n'");
    // A shell would expand or unquote this title; it must arrive unchanged as one argument.
    const title = "$(reboot) `x` 'y'";
    const filters = [{ name: "Videos", extensions: ["mp4", "mkv"] }];
    expect(await open({ title, filters, many: true })).toEqual(["/a b.mp4", "/汉|字.mkv"]);
    expect(await calls()).toEqual(
      expect.arrayContaining([
        `--title=${title}`,
        "--multiple",
        "--file-filter=Videos | *.mp4 *.MP4 *.mkv *.MKV",
      ]),
    );
  });

  test("dismissing chooses nothing, a chooser that breaks is an error", async () => {
    await userDoes("exit 1");
    expect(await open({ folder: true })).toEqual([]);
    expect(await save({})).toBeNull();
    // Exit status 1 means dismissed, while another failure must reach the caller and not pass for
    // an empty choice.
    await userDoes("exit 255");
    await expect(open({})).rejects.toThrow();
  });

  test("save completes the extension and never replaces a file that the user wasn't asked about", async () => {
    const filters = [
      { name: "Text", extensions: ["txt"] },
      { name: "Markdown", extensions: ["md"] },
    ];
    // The ending v2 is in no filter, so it doesn't count as an extension: txt from the first
    // filter is added, or md when the proposed name ends in it.
    await userDoes(`printf '${folder}/notes.v2\\n'`);
    expect(await save({ filters })).toBe(`${folder}/notes.v2.txt`);
    expect(await save({ filters, name: "words.md" })).toBe(`${folder}/notes.v2.md`);
    await userDoes(`printf '${folder}/notes.MD\\n'`);
    expect(await save({ filters })).toBe(`${folder}/notes.MD`);

    await writeFile(`${folder}/notes.txt`, "precious");
    // The first time the user types a bare name, the second time they accept what is proposed.
    await userDoes(`case "$*" in *notes.txt*) echo "${folder}/notes.txt";; *) echo "${folder}/notes";; esac`);
    // The first call answers notes, which becomes notes.txt. That file exists, so the chooser
    // opens again with its path as the proposal, and the script now takes the other branch.
    expect(await save({ filters })).toBe(`${folder}/notes.txt`);
    expect(await calls()).toContain(`--filename=${folder}/notes.txt`);
  });
});

describe("questions", () => {
  let browser: Browser;
  let page: Page;
  // The window is ignored, which is why the tests can pass an empty object for it.
  const { ask } = createDialogs((_, expression) => page.evaluate(expression));
  const question = {
    title: "Quit now?",
    message: "Two videos are still being transcribed.",
    detail: "They start again next time.",
    buttons: ["Keep working", "Quit", "Help"],
  };

  beforeAll(async () => {
    browser = await chromium.launch({ executablePath: findBrowser(), args: ["--no-sandbox"] });
    page = await browser.newPage();
    await page.setContent("<button autofocus>Page</button>");
  });

  afterAll(() => browser.close());

  test.each([
    ["Escape", 0],
    ["Enter", 0],
    ["Shift+Tab Enter", 1],
    ["Tab Tab Tab Tab Shift+Tab Enter", 0],
  ])("the keys %s choose button %i", async (keys, position) => {
    const answer = ask({} as AppWindow, question);
    // Keys pressed before the dialog is there would go to the page's own button. The answer can't
    // be awaited yet, as it comes only after the keys.
    await page.getByRole("alertdialog", { name: "Quit now?" }).waitFor();
    for (const key of keys.split(" ")) await page.keyboard.press(key);
    expect(await answer).toBe(position);
    expect(await page.getByRole("alertdialog").count()).toBe(0);
  });

  test("a click chooses its button", async () => {
    const answer = ask({} as AppWindow, question);
    await page.getByRole("button", { name: "Quit" }).click();
    expect(await answer).toBe(1);
  });
});
