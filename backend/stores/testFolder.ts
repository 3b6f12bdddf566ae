/*
 * Makes a temporary folder, points the user-data setting at it, and removes it when the test
 * finishes, so call it inside a running test.
 */
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { onTestFinished } from "vitest";
import { setUserData } from "../app/userData.ts";

/** A user-data folder of the running test's own. */
export async function freshUserData(): Promise<string> {
  const folder = await mkdtemp(path.join(tmpdir(), "tembly-"));
  setUserData(folder);
  onTestFinished(() => rm(folder, { recursive: true, force: true }));
  return folder;
}
