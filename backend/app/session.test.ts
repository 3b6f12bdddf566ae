/*
 * Follows a session from one run of the application to the next. Each newRun builds its operations
 * afresh, so nothing held in memory carries over, while the folder stays the same throughout a
 * test. What a later run loads has therefore come from the disk.
 */
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import path from "node:path";
import { beforeEach, expect, test } from "vitest";
import { auth } from "../../bridge/account.ts";
import type { Secrets } from "../../desktop/shell.ts";
import { FakeShell } from "../../tests/fakeShell.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { registerOperations } from "./operations.ts";
import { sessionOperations } from "./session.ts";

const session = '{"token":"secret"}';
const noKeyStore: Secrets = {
  encrypt: () => {
    throw new Error("no key store");
  },
  decrypt: () => {
    throw new Error("no key store");
  },
};
let folder: string;

beforeEach(async () => {
  folder = await freshUserData();
});

function newRun(secrets?: Secrets): FakeShell {
  const fake = new FakeShell();
  registerOperations(fake.shell, sessionOperations(secrets ?? fake.shell.secrets));
  return fake;
}

/**
 * Reads every file in the folder, so a temporary file left behind by a save would show up as well.
 */
const stored = () => readdirSync(folder).map((name) => readFileSync(path.join(folder, name), "utf8"));

test("a session outlives the run, sealed, until it is cleared", async () => {
  expect(await newRun().ask(auth.load)).toBeNull();
  expect(await newRun().ask(auth.save, session)).toBe(true);
  expect(stored()).toEqual([expect.not.stringContaining("secret")]);
  const next = newRun();
  expect(await next.ask(auth.load)).toBe(session);
  expect(await next.ask(auth.clear)).toBe(true);
  // Clearing twice still answers true, because deleting a file that is already gone is no error.
  expect(await next.ask(auth.clear)).toBe(true);
  expect(await next.ask(auth.load)).toBeNull();
  expect(stored()).toEqual([]);
});

test("a plain session of an earlier release is read and then sealed", async () => {
  // Content that starts with "{" is taken as it is and never decrypted. Loading leaves the file
  // plain; the save below replaces it.
  writeFileSync(path.join(folder, "session"), session);
  const run = newRun();
  expect(await run.ask(auth.load)).toBe(session);
  await run.ask(auth.save, session);
  expect(stored()).toEqual([expect.not.stringContaining("secret")]);
});

test("without a key store the session lasts for this run and nothing is written", async () => {
  const run = newRun(noKeyStore);
  // The session is put in memory before sealing is tried. So false means only that it wasn't
  // stored, and the load below still finds it.
  expect(await run.ask(auth.save, session)).toBe(false);
  expect(await run.ask(auth.load)).toBe(session);
  expect(stored()).toEqual([]);
  expect(await newRun(noKeyStore).ask(auth.load)).toBeNull();
});

test("a file that holds no session means signed out", async () => {
  // This doesn't start with "{", so it goes to decrypt. A failure there and a result that isn't
  // JSON both end as null.
  writeFileSync(path.join(folder, "session"), "damaged");
  expect(await newRun().ask(auth.load)).toBeNull();
  expect(await newRun(noKeyStore).ask(auth.load)).toBeNull();
});
