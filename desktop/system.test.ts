/*
 * Checks on Linux that showInFolder asks the file manager for a file that exists and opens the
 * nearest remaining folder for one that has gone. Scripts at the front of the PATH replace both
 * programs and note what they were given. The test polls for the notes, as showInFolder doesn't
 * wait.
 */
import { chmod, mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { showInFolder } from "./system.ts";

test.runIf(process.platform === "linux")("a file is shown in its folder, also when it has gone", async () => {
  const folder = await mkdtemp(path.join(tmpdir(), "system-"));
  vi.stubEnv("PATH", `${folder}:${process.env.PATH}`);
  onTestFinished(async () => {
    vi.unstubAllEnvs();
    await rm(folder, { recursive: true });
  });
  // Each notes its last word but one, or its only one.
  for (const program of ["dbus-send", "xdg-open"]) {
    // dbus-send gets `string:` after the wanted word, xdg-open just the folder; `$1` is right for
    // both.
    const script = `#!/bin/sh\nwhile [ $# -gt 2 ]; do shift; done\necho "$1" > "${folder}/${program}.called"\n`;
    await writeFile(path.join(folder, program), script);
    await chmod(path.join(folder, program), 0o755);
  }
  const called = (program: string) =>
    readFile(path.join(folder, `${program}.called`), "utf8").then((text) => text.trim());

  // dbus-send splits an array at its commas, so the one in this name must arrive as `%2C`.
  await writeFile(path.join(folder, "a, b.srt"), "");
  showInFolder(path.join(folder, "a, b.srt"));
  await expect.poll(() => called("dbus-send")).toBe(`array:string:file://${folder}/a%2C%20b.srt`);
  showInFolder(path.join(folder, "gone", "with", "it.srt"));
  await expect.poll(() => called("xdg-open")).toBe(folder);
});
