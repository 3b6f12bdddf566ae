import { afterEach, beforeEach, expect, test } from "vitest";
import { FakeShell } from "../../tests/fakeShell.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { onAppReady } from "./start.ts";

const platform = process.platform;
let fake: FakeShell;

beforeEach(async () => {
  await freshUserData();
  fake = new FakeShell();
  await onAppReady(fake.shell);
});
afterEach(() => {
  Object.defineProperty(process, "platform", { value: platform });
});

test("opening the application again brings its window back to the front", async () => {
  await fake.opened[0]?.setState("minimized");
  fake.emit("secondLaunch");
  await expect.poll(() => fake.opened[0]?.focused).toBe(1);
  expect(fake.opened[0]?.state()).toBe("normal");
  expect(fake.opened).toHaveLength(1);
});

test.each([
  ["linux", [["quit"]]],
  ["darwin", []],
])("on %s the last window's closing leads to %j", async (system, calls) => {
  Object.defineProperty(process, "platform", { value: system });
  await fake.opened[0]?.close();
  fake.emit("allClosed");
  expect(fake.calls).toEqual(calls);
});

test("without a window, opening the application again opens one", async () => {
  await fake.opened[0]?.close();
  fake.emit("secondLaunch");
  await expect.poll(() => fake.opened.length).toBe(2);
});
