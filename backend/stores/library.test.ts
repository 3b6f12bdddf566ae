/*
 * Runs the library and the groups against real files in a fresh folder for each test that needs
 * one. Many tests start changes without waiting in between, because the order of the calls must
 * decide the result, then read the file back to see what landed. Others put damaged text or
 * missing subtitle files in place first and check what a read gives and what it writes back. The
 * salvage tests need no disk: they give text straight to `salvageJsonArray`.
 */
import { mkdir, readdir, readFile, rm, writeFile } from "node:fs/promises";
import path from "node:path";
import { expect, test, vi } from "vitest";
import { createGroup, groupsPath, listGroups, removeGroup, renameGroup } from "./groups.ts";
import { queuesSettled } from "./inTurn.ts";
import { addItem, dbPath, listItems, readDb, updateItem, updateItems, withDb, writeDb } from "./library.ts";
import { salvageJsonArray } from "./salvage.ts";
import { freshUserData } from "./testFolder.ts";

// Every change waits for the disk, which may have other work.
vi.setConfig({ testTimeout: 30_000 });

test("200 changes at once all land, in order", async () => {
  await freshUserData();
  const added = await Promise.all(Array.from({ length: 100 }, (_, at) => addItem({ title: `${at}` })));
  expect((await listItems()).map((item) => item.title)).toEqual(added.map((_, at) => `${at}`));
  // This turn stands in the queue ahead of the updates; its failure must reach its own caller and
  // not hold them up.
  const failed = withDb(async () => {
    throw new Error("no space");
  });
  // The two functions alternate on purpose: `updateItems` goes through `withDb`, which closes the
  // shared turn, so these 100 updates take 100 turns instead of joining one.
  const updates = added.map(({ id }, at) =>
    at % 2 ? updateItem(id, { level: "A1" }) : updateItems([id], { level: "A1" }),
  );
  await expect(failed).rejects.toThrow("no space");
  await Promise.all(updates);
  expect(await readDb()).toEqual(added.map((item) => ({ ...item, level: "A1" })));
});

test("changes that are asked for together are written together, but never before an earlier cycle", async () => {
  await freshUserData();
  // `atomicWriteJson` calls `JSON.stringify` once for each write, so the spy counts writes. A turn
  // starts in a later microtask at the earliest; by then all 200 edits have joined the first one's
  // turn.
  const write = vi.spyOn(JSON, "stringify");
  const added = await Promise.all(Array.from({ length: 200 }, (_, at) => addItem({ title: `${at}` })));
  expect(write).toHaveBeenCalledTimes(1);
  write.mockRestore();
  // Many of these share a millisecond; `addItem` then counts on from the last time it gave, so no
  // two are equal.
  expect(new Set(added.map((item) => item.addedAt)).size).toBe(200);

  const [{ id } = { id: "" }] = added;
  // If `withDb` didn't close the shared turn, the third change would join the first one's, and
  // "second" would win.
  await Promise.all([
    updateItem(id, { level: "first" }),
    updateItems([id], { level: "second" }),
    updateItem(id, { level: "third" }),
  ]);
  expect((await readDb())[0]?.level).toBe("third");
});

test("changes that nobody waits for are done when the queues have settled", async () => {
  await freshUserData();
  void addItem({ title: "Last" });
  void createGroup("Late");
  await queuesSettled();
  const written = await Promise.all([dbPath(), groupsPath()].map((file) => readFile(file, "utf8")));
  expect(written).toEqual([expect.stringContaining("Last"), expect.stringContaining("Late")]);
});

test("a patch sets, nulls and removes fields; groupId null takes the item out of its group", async () => {
  await freshUserData();
  // The caller's `id` and `addedAt` must lose against the new ones, and `videoPath` must not
  // remain as a key without a value.
  const given = { title: "Talk", id: "mine", addedAt: 1, groupId: "g", level: "B1", videoPath: undefined };
  const { id, addedAt } = await addItem(given);
  expect(id).toMatch(/^item_\d+_[0-9a-z]{6}$/);
  expect(Date.now() - addedAt).toBeLessThan(10_000);
  const other = await addItem({ title: "Other", groupId: "g" });

  const changed = await updateItem(id, { groupId: null, level: undefined, posterUrl: null });
  // Entries are compared because `toEqual` on the objects would overlook a key whose value is
  // undefined, and the order of the keys too.
  expect(Object.entries(changed ?? {})).toEqual(
    Object.entries({ title: "Talk", id, addedAt, posterUrl: null }),
  );
  // The answer follows the stored order, not that of the ids, and an unknown id is passed over.
  const both = await updateItems([other.id, "nobody", id], { groupId: undefined, level: "C1" });
  expect(both.map((item) => [item.title, item.level, "groupId" in item])).toEqual([
    ["Talk", "C1", false],
    ["Other", "C1", false],
  ]);
  expect(await readDb()).toEqual(both);
  expect(await updateItem("nobody", { level: "C2" })).toBeNull();
  expect(await updateItems([], { level: "C2" })).toEqual([]);
});

test("deleted subtitles are forgotten, those on an unplugged drive are not", async () => {
  const folder = await freshUserData();
  const drive = path.join(folder, "drive");
  // Only `second` gets a file. `first` and `away` lie in a folder that exists without them, so
  // they count as deleted; "other drive" is never made, so its track is kept.
  const [first, second, away] = ["en.srt", "zh.srt", "away.srt"].map((name) => path.join(drive, name));
  await mkdir(drive);
  await writeFile(String(second), "");
  await addItem({ title: "Two tracks", subtitlePath: first, subtitlePath2: second });
  await addItem({ title: "Unplugged", subtitlePath: path.join(folder, "other drive", "en.srt") });
  await addItem({ title: "None left", subtitlePath: first, subtitlePath2: away });
  const tracks = async () => (await listItems()).map((item) => [item.subtitlePath, item.subtitlePath2]);
  const expected = [
    [second, undefined],
    [path.join(folder, "other drive", "en.srt"), undefined],
    [undefined, undefined],
  ];
  expect(await tracks()).toEqual(expected);
  expect((await readDb()).map((item) => [item.subtitlePath, item.subtitlePath2])).toEqual(expected);
  // With the folder gone too, `second` can't be told from a file on an unplugged drive, so its
  // path must stay.
  await rm(drive, { recursive: true });
  expect(await tracks()).toEqual(expected);
});

test("a damaged library gives what is whole, and its text stays on disk", async () => {
  const folder = await freshUserData();
  const item = { id: "a", title: 'Brackets ] and "quotes\\"', addedAt: 1 };
  // A whole array with the end of another text behind it. The bracket and quotes in the title must
  // not be taken for the end of the array.
  const damaged = `${JSON.stringify([item])}{"id":"b"}]`;
  await writeFile(dbPath(), damaged);
  expect(await listItems()).toEqual([item]);
  // This write replaces the damaged text with the salvaged item and the new one; the copy from the
  // earlier read still has the original bytes.
  await addItem({ title: "New" });
  expect((await readDb()).map((each) => each.title)).toEqual([item.title, "New"]);
  const copy = (await readdir(folder)).find((name) => name !== path.basename(dbPath()));
  expect(await readFile(path.join(folder, String(copy)), "utf8")).toBe(damaged);

  // Without its closing bracket the array isn't whole, so not even its complete item is given
  // back.
  await writeFile(dbPath(), JSON.stringify([item]).slice(0, -1));
  expect(await listItems()).toEqual([]);
});

// Only an array at the start counts, up to the bracket that closes it: `[1,"]"] rest ]` gives two
// values, as the first inner bracket is in a string. When that stretch isn't JSON, as in `[1,]]`,
// the result is empty.
test.each([
  ['[1,"]"] rest ]', [1, "]"]],
  ['  [["\\\\"],{"a":[]}]]]', [["\\"], { a: [] }]],
  ["[1,]]", []],
  ["[1}]", []],
  ["] [1]", []],
  ['{"a":[1]} [2]', []],
  ['["never closed]', []],
  ["", []],
])("salvages from %j", (text, expected) => {
  expect(salvageJsonArray(text)).toEqual(expected);
});

// Neither text ever closes its array: one has two million inner arrays, the other eight million
// backslashes in an open string. A scan that went back at each of them would far exceed the limit.
test("salvaging a large hostile text takes no longer than reading it", () => {
  const started = performance.now();
  expect(salvageJsonArray(`[${"[],".repeat(2_000_000)}`)).toEqual([]);
  expect(salvageJsonArray(`["${"\\".repeat(8_000_000)}]`)).toEqual([]);
  expect(performance.now() - started).toBeLessThan(5000);
});

test("groups keep their order, and items outlive their group", async () => {
  await freshUserData();
  expect(await listGroups()).toEqual([]);
  const [first, second, third] = await Promise.all([
    createGroup(" Films "),
    createGroup("  "),
    createGroup(),
  ]);
  expect(first.name).toBe("Films");
  expect(second.name).not.toBe("");
  const member = await addItem({ title: "Film", groupId: first.id });
  const other = await addItem({ title: "Talk", groupId: second.id });

  expect(await removeGroup(first.id)).toBe(true);
  expect(await readDb()).toEqual([{ id: member.id, title: "Film", addedAt: member.addedAt }, other]);
  const late = await createGroup("Late");
  // After the removal the new group gets the same `order` as `third`, and the list must still put
  // it last.
  expect(late.order).toBe(third.order);
  expect((await listGroups()).map(({ id }) => id)).toEqual([second.id, third.id, late.id]);

  await renameGroup(late.id, " Later ");
  // A blank name leaves the old one in place.
  expect((await renameGroup(late.id, " ")).map(({ name }) => name)).toEqual([
    second.name,
    third.name,
    "Later",
  ]);
  await writeDb([]);
  expect(await removeGroup("nobody")).toBe(true);
});
