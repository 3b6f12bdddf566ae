/*
 * Checks the stored values against real files, in a fresh folder for each test. A run of the
 * application is imitated by importing the module anew, so whatever a second run reports can only
 * have come from disk.
 */
import { readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import path from "node:path";
import { beforeEach, expect, test, vi } from "vitest";
import { freshUserData } from "../stores/testFolder.ts";

let folder: string;
const file = () => path.join(folder, "app-state.json");

beforeEach(async () => {
  folder = await freshUserData();
});

/** The module as a new run of the application finds it. */
async function newRun() {
  // Both modules start with fresh variables after this, so the folder must be set again before
  // anything is loaded or stored.
  vi.resetModules();
  (await import("./userData.ts")).setUserData(folder);
  return import("./appState.ts");
}

test("values are on disk at once, as texts, and in the next run", async () => {
  const first = await newRun();
  expect(first.loadAppState()).toEqual({});
  const values = { zero: 0, yes: true, text: "字", gone: null, absent: undefined, empty: "" };
  for (const [key, value] of Object.entries(values)) {
    // Stored first, so that an empty value has to remove a key instead of merely not adding one.
    first.setAppState(key, "before");
    first.setAppState(key, value);
  }
  expect(readFileSync(file(), "utf8")).toBe('{"zero":"0","yes":"true","text":"字"}');
  expect(readdirSync(folder)).toEqual(["app-state.json"]);
  expect((await newRun()).loadAppState()).toEqual({ zero: "0", yes: "true", text: "字" });

  // The first run still holds its values in memory, so a single change brings all of them back.
  rmSync(file());
  first.setAppState("more", 1);
  expect(JSON.parse(readFileSync(file(), "utf8"))).toEqual({ zero: "0", yes: "true", text: "字", more: "1" });
});

test.each(['{"consent":"1"', "[]", "null"])("content like %s is set aside, not lost", async (content) => {
  const report = vi.spyOn(console, "error").mockImplementation(() => {});
  writeFileSync(file(), content);
  const { loadAppState, setAppState } = await newRun();
  expect(loadAppState()).toEqual({});
  // Reading alone moves nothing; the unreadable content is set aside by the first write. The
  // second write must not set anything aside again.
  expect(readdirSync(folder)).toEqual(["app-state.json"]);
  setAppState("a", 1);
  setAppState("b", 2);
  const aside = readdirSync(folder).filter((name) => name !== "app-state.json");
  expect(aside.map((name) => readFileSync(path.join(folder, name), "utf8"))).toEqual([content]);
  expect(JSON.parse(readFileSync(file(), "utf8"))).toEqual({ a: "1", b: "2" });
  expect(report).toHaveBeenCalled();
  report.mockRestore();
});
