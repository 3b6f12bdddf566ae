/*
 * Tests claimInstance in a new temporary folder each time: a claim is an object to release, or
 * null while another one holds the folder.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdir, mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { beforeEach, expect, test, vi } from "vitest";
import { claimInstance } from "./singleInstance.ts";

let folder: string;

beforeEach(async () => {
  folder = await mkdtemp(path.join(tmpdir(), "instance-"));
  // Vitest runs a function returned from `beforeEach` as the cleanup after the test.
  return () => rm(folder, { recursive: true });
});

/** Leaves the socket behind, as a process does that was killed. */
async function abandonSocket(): Promise<void> {
  // SIGKILL leaves the process no chance to remove its socket file.
  const script = `require("net").createServer().listen(process.argv[1], () => process.kill(process.pid, "SIGKILL"))`;
  await once(spawn(process.execPath, ["-e", script, path.join(folder, "instance.sock")]), "exit");
}

test("the second launch is turned away and the first one hears of it", async () => {
  const launched = vi.fn();
  const first = await claimInstance(folder, launched);
  expect(await claimInstance(folder, () => {})).toBeNull();
  // The news of the second launch may arrive after its claim was answered, so this tries again
  // until it has.
  await vi.waitFor(() => expect(launched).toHaveBeenCalledTimes(1));
  first?.release();
  const next = await claimInstance(folder, () => {});
  expect(next).not.toBeNull();
  next?.release();
});

test("of many launches at the same moment one gets the folder, also after a crash", async () => {
  for (let round = 0; round < 5; round++) {
    await abandonSocket();
    // All twenty claims find the abandoned socket at once, so clearing it away must not let two of
    // them win.
    const claims = await Promise.all(Array.from({ length: 20 }, () => claimInstance(folder, () => {})));
    const holders = claims.filter((claim) => claim !== null);
    expect(holders).toHaveLength(1);
    holders[0]?.release();
  }
});

test("a folder whose path is too long for a socket works as well", async () => {
  // Five characters of three bytes, ten times over, add 150 bytes, while a Unix socket's path has
  // room for little more than 100.
  const deep = path.join(folder, "很长的名字".repeat(10));
  await mkdir(deep);
  const first = await claimInstance(deep, () => {});
  expect(first).not.toBeNull();
  expect(await claimInstance(deep, () => {})).toBeNull();
  first?.release();
});
