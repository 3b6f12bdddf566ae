/*
 * Checks how a one-file JSON store treats content it can't use and how its writes overlap. Each
 * test gets a fresh folder, and `numbers` builds a real store there over one file. The tests
 * damage or block that file from outside, go through `read` and `change`, and then compare the
 * bytes on disk. The last one leaves the store out and calls `atomicWriteJson` directly while it
 * polls the file.
 */
import { mkdir, readdir, readFile, rm, writeFile } from "node:fs/promises";
import path from "node:path";
import { expect, test, vi } from "vitest";
import { isRecord, jsonFile } from "./jsonFile.ts";
import { atomicWriteJson } from "./replaceFile.ts";
import { freshUserData } from "./testFolder.ts";

async function numbers(name = "numbers.json") {
  const folder = await freshUserData();
  const file = path.join(folder, name);
  const store = jsonFile<Record<string, unknown>>({ path: () => file, empty: () => ({}), fits: isRecord });
  return { folder, file, store };
}

test("content that isn't the store's is kept beside the file, once, before anything replaces it", async () => {
  const { folder, file, store } = await numbers();
  const copies = async () => (await readdir(folder)).filter((name) => name !== "numbers.json");
  // Four ways to be damaged: cut off, whole JSON of the wrong shape, text that JSON refuses, and
  // bytes that aren't UTF-8.
  const damaged = ['{"one": 1', "[1]", "\u0000\u0000", Buffer.from([0x7b, 0xff, 0x7d])];
  for (const [at, content] of damaged.entries()) {
    await writeFile(file, content);
    expect(await store.read()).toEqual({});
    // A second read of the same content must add no copy, so the folder holds exactly `at + 1` of
    // them.
    await store.read();
    expect(await copies()).toHaveLength(at + 1);
    expect(await readFile(file)).toEqual(Buffer.from(content));
  }
  await store.change((value) => {
    value.two = 2;
  });
  expect(await store.read()).toEqual({ two: 2 });
  const kept = await Promise.all((await copies()).map((name) => readFile(path.join(folder, name))));
  expect(kept).toEqual(expect.arrayContaining(damaged.map((content) => Buffer.from(content))));
});

test("damaged content that can't be copied is never replaced", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  // The copy's name would be longer than file systems allow; the file's own isn't.
  const { file, store } = await numbers("n".repeat(235));
  await writeFile(file, "{damaged");
  expect(await store.read()).toEqual({});
  // The edit does nothing, yet `change` writes in any case; the rejection comes from the check in
  // `write`, after `read` noted the failed copy.
  await expect(store.change(() => {})).rejects.toThrow("damaged");
  expect(await readFile(file, "utf8")).toBe("{damaged");
  // The next `change` reads first, and that read clears the block.
  await writeFile(file, '{"repaired": true}');
  await store.change((value) => {
    value.again = true;
  });
  expect(await store.read()).toEqual({ repaired: true, again: true });
});

test("a file that can't be read fails the change, and the next one works", async () => {
  const { file, store } = await numbers();
  // A folder in the file's place makes `readFile` fail with EISDIR. Only ENOENT counts as an empty
  // store, so `read` rejects.
  await mkdir(file);
  const add = (name: string) =>
    store.change((value) => {
      value[name] = true;
    });
  const failing = add("early");
  const next = failing.catch(() => rm(file, { recursive: true })).then(() => add("late"));
  await expect(failing).rejects.toThrow("EISDIR");
  await next;
  expect(await store.read()).toEqual({ late: true });
});

test("overlapping writes land in order, whole, and leave nothing behind", async () => {
  const { folder, file } = await numbers();
  // The texts shrink from 150,000 characters to 5,000, so a later write would overtake an earlier
  // one if they didn't queue.
  const contents = Array.from({ length: 30 }, (_, at) => ({ at, filling: "字".repeat((30 - at) * 5000) }));
  let done = false;
  const writes = Promise.all(contents.map((content) => atomicWriteJson(file, content))).finally(() => {
    done = true;
  });
  let last = -1;
  while (!done) {
    // Until the first rename there is no file; that counts as nothing read yet.
    const text = await readFile(file, "utf8").catch(() => "");
    if (!text) continue;
    const { at } = JSON.parse(text);
    expect(at).toBeGreaterThanOrEqual(last);
    last = at;
  }
  await writes;
  expect(JSON.parse(await readFile(file, "utf8")).at).toBe(29);
  expect(await readdir(folder)).toEqual(["numbers.json"]);
});
