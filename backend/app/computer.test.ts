/*
 * Asks the computer's operations through a fake shell, with process.platform overwritten to choose
 * the system. For macOS, small shell scripts in a temporary folder take the place of osascript and
 * pmset and log their arguments to a file that a test reads back. The real platform and
 * environment return after each test.
 */
import { chmodSync, readFileSync, writeFileSync } from "node:fs";
import path from "node:path";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { top } from "../../bridge/app.ts";
import { test as capture } from "../../bridge/online.ts";
import { FakeShell } from "../../tests/fakeShell.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { computerOperations } from "./computer.ts";
import { registerOperations } from "./operations.ts";

const platform = process.platform;
const fake = new FakeShell();
registerOperations(fake.shell, computerOperations(fake.shell));
let folder: string;

beforeEach(async () => {
  folder = await freshUserData();
});
afterEach(() => {
  Object.defineProperty(process, "platform", { value: platform });
  vi.unstubAllEnvs();
});

/** Lets the code believe that it runs on macOS, with this script as one of its programs. */
function onMac(program: string, script: string): void {
  const file = path.join(folder, program);
  // The arguments are logged before the given line runs, so a call that then fails is logged too.
  writeFileSync(file, `#!/bin/sh\necho "$@" >> "${folder}/calls"\n${script}\n`);
  chmodSync(file, 0o755);
  // The folder stands first, so the script is found before a real program of the same name.
  vi.stubEnv("PATH", `${folder}:${process.env.PATH}`);
  Object.defineProperty(process, "platform", { value: "darwin" });
}
const calls = () => readFileSync(path.join(folder, "calls"), "utf8");

test.skipIf(platform === "win32")("macOS tells and takes the output volume", async () => {
  onMac("osascript", "echo 37");
  expect(await fake.ask(capture.getSystemVolume)).toBe(37);
  // 150 and -5 are limited to 100 and 0, and 42.6 is rounded to 43. The text becomes NaN and is
  // refused before a command runs, so no fourth line is logged.
  const asked = [150, -5, 42.6, '1" & (do shell script "id") & "'];
  const answers = await Promise.all(asked.map((volume) => fake.ask(capture.setSystemVolume, volume)));
  expect(answers).toEqual([true, true, true, false]);
  const set = calls().match(/set volume output volume .*/g);
  // The commands run side by side and can be logged in any order. Sorted as texts, 100 comes
  // before 43.
  expect(set?.toSorted()).toEqual([0, 100, 43].map((volume) => `set volume output volume ${volume}`));
});

test.skipIf(platform === "win32")("a command that fails is told", async () => {
  onMac("osascript", "exit 1");
  expect(await fake.ask(capture.getSystemVolume)).toBeNull();
  expect(await fake.ask(capture.setSystemVolume, 5)).toBe(false);
  onMac("pmset", "exit 1");
  expect(await fake.ask(top.systemSleep)).toEqual({ ok: false, error: expect.any(String) });
});

test("other systems neither tell the volume nor fall asleep", async () => {
  Object.defineProperty(process, "platform", { value: "linux" });
  expect(await fake.ask(capture.getSystemVolume)).toBeNull();
  expect(await fake.ask(capture.setSystemVolume, 5)).toBe(false);
  expect(await fake.ask(top.systemSleep)).toEqual({ ok: true });
});
