/*
 * Asks for dialogs and small services through the full registration, with a fake shell in place of
 * the desktop. A test sets what the fake will answer, asks through a bridge member, then checks
 * the answer, the calls that the fake recorded or the files in the user data folder. Folder and
 * shell are renewed before each test, so the recorded calls start empty.
 */
import { readFileSync } from "node:fs";
import path from "node:path";
import { beforeEach, expect, test } from "vitest";
import { app, dbg, dialog, top } from "../../bridge/app.ts";
import { test as capture } from "../../bridge/online.ts";
import { FakeShell } from "../../tests/fakeShell.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { createWindow } from "./mainWindow.ts";
import { registerIpc } from "./registerIpc.ts";

let fake: FakeShell;
let folder: string;

beforeEach(async () => {
  folder = await freshUserData();
  fake = new FakeShell();
  registerIpc(fake.shell);
});

test("choosers answer what was chosen", async () => {
  fake.chosenFiles = ["/a", "/b", "/c"];
  expect(await fake.ask(dialog.pickVideos)).toEqual(["/a", "/b", "/c"]);
  // Three files were chosen, yet two come back: this chooser cuts the list, and the single
  // choosers below take its first entry.
  expect(await fake.ask(dialog.pickSubtitles)).toEqual(["/a", "/b"]);
  expect(await fake.ask(dialog.pickImage)).toBe("/a");
  expect(await fake.ask(dialog.pickFolder)).toBe("/a");
  await fake.ask(dialog.pickImport);
  // The last recorded call is the import chooser's. Arrays must match in length too, so there are
  // exactly three filters, and the first one covers videos and subtitles together.
  expect(fake.calls.at(-1)?.[1]).toMatchObject({
    many: true,
    filters: [{ extensions: expect.arrayContaining(["mp4", "srt"]) }, { name: "视频" }, { name: "字幕" }],
  });
});

test("cancelled choosers answer nothing", async () => {
  for (const lists of [dialog.pickVideos, dialog.pickImport, dialog.pickSubtitles]) {
    expect(await fake.ask(lists)).toEqual([]);
  }
  for (const single of [dialog.pickImage, dialog.pickFolder]) expect(await fake.ask(single)).toBeNull();
  expect(await fake.ask(dialog.saveText, "a.md", "text")).toBeNull();
});

test("a composed text is saved where the learner says, or not at all", async () => {
  fake.savedAs = path.join(folder, "words.md");
  expect(await fake.ask(dialog.saveText, "words.md", "单词")).toBe(fake.savedAs);
  expect(readFileSync(fake.savedAs, "utf8")).toBe("单词");
  // The folder "missing" doesn't exist, so writing fails; the page gets null, as it does after
  // cancelling.
  fake.savedAs = path.join(folder, "missing", "words.md");
  expect(await fake.ask(dialog.saveText, "words.md", "单词")).toBeNull();
});

test("only web addresses leave for the system's browser", async () => {
  const ignored = [
    "mailto:a@example.org",
    "file:///etc/passwd",
    "media://host/a",
    " https://a.example",
    5,
    null,
  ];
  // The pattern is anchored at the start, so the leading space disqualifies an address, while its
  // i flag lets HTTPS through unchanged. The number and null fail the type check before it.
  for (const address of [...ignored, "HTTPS://a.example/"]) await fake.ask(top.openExternal, address);
  expect(fake.calls).toEqual([["openExternal", "HTTPS://a.example/"]]);
});

test("the main window's picture is a data address, or null", async () => {
  expect(await fake.ask(app.capturePage)).toBeNull();
  await createWindow(fake.shell);
  expect(await fake.ask(app.capturePage)).toBe(`data:image/jpeg;base64,${btoa("jpeg")}`);
  const window = fake.opened[0];
  // A picture of length 0 counts as none; otherwise the page would get a data address with nothing
  // after the comma.
  if (window) window.picture = Buffer.alloc(0);
  expect(await fake.ask(app.capturePage)).toBeNull();
  await window?.close();
});

test("small services", async () => {
  fake.clipboard = " \n";
  expect(await fake.ask(app.readClipboard)).toBe("");
  await fake.ask(dbg.dump, { a: 1 });
  await fake.ask(dbg.dump, "b");
  // JSON.stringify puts the quotes around b, and each call appends one line behind a timestamp
  // without spaces.
  expect(readFileSync(path.join(folder, "debug.log"), "utf8")).toMatch(/^\S+ {"a":1}\n\S+ "b"\n$/);
  expect(await fake.ask(top.keepAwake, true)).toEqual({ ok: true, on: true });
  // The shell is asked for whole seconds, at least one: 0 and 0.4 arrive as 1, and 59.6 as 60.
  for (const seconds of [0, 0.4, 59.6]) expect(await fake.ask(capture.getIdleState, seconds)).toBe("active");
  expect(fake.calls).toEqual([
    ["keepAwake", true],
    ["idle", 1],
    ["idle", 1],
    ["idle", 60],
  ]);
});
