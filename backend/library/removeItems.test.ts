/*
 * Checks which files and word lists go when library items are removed. A table describes an item
 * to remove, sometimes one that remains, and the files that must go or stay; its test creates them
 * empty in the data folder and looks at what is left. Two more tests cover a file shared by three
 * items and the word lists kept under item ids. The cases show that a file goes when it lies in
 * one of the application's own folders and no remaining item needs it, with narrower rules for
 * local items.
 */
import { existsSync, mkdirSync, writeFileSync } from "node:fs";
import path from "node:path";
import { beforeEach, expect, test } from "vitest";
import type { LibraryItem } from "../../common/library.ts";
import { words } from "../stores/books.ts";
import { readDb, writeDb } from "../stores/library.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { removeLibraryItem, removeManyItems } from "./removeItems.ts";

let folder = "";
beforeEach(async () => {
  folder = await freshUserData();
});

type Fields = Partial<LibraryItem>;

const PATHS = ["videoPath", "thumbnailPath", "subtitlePath", "subtitlePath2"] as const;

/** An item whose paths are given from the data folder on. */
function item(id: string, fields: Fields = {}): LibraryItem {
  // Fields that aren't given stay absent instead of pointing at the data folder itself. The full
  // paths are spread last so that they replace the short ones.
  const places = PATHS.filter((field) => fields[field]).map((field) => [field, at(String(fields[field]))]);
  return { id, title: id, addedAt: 1, ...fields, ...Object.fromEntries(places) };
}

function at(name: string): string {
  return path.join(folder, name);
}

const cloudFilm: Fields = { source: "cloud", videoPath: "cloud-media/film.mp4" };

// Names are relative to the data folder. The removed item's id is "the/item", which becomes
// "the_item" in file names, as "v/1" becomes "yt-v_1". Neighbours such as "the_items.en.srt" and
// "yt-v_12.en.srt" check that a dot must follow the key, so a shared beginning isn't enough. A
// remaining item with the same embedId keeps the fetched subtitles in the last case, where it is
// an online one, but not in the case before, where it is local.
test.each<{ case: string; removed: Fields; left?: Fields; deleted?: string[]; kept?: string[] }>([
  {
    case: "a download goes with its subtitles and picture",
    removed: {
      ...cloudFilm,
      subtitlePath: "cloud-media/film.srt",
      subtitlePath2: "embed-subs/other.zh.srt",
      thumbnailPath: "thumbnails/x.jpg",
    },
    deleted: ["cloud-media/film.mp4", "cloud-media/film.srt", "embed-subs/other.zh.srt", "thumbnails/x.jpg"],
    kept: ["cloud-media/film2.mp4"],
  },
  {
    case: "what the learner chose stays, wherever it lies",
    removed: {
      source: "cloud",
      videoPath: "Videos/own.mp4",
      subtitlePath: "cloud-media/../Videos/own.srt",
      subtitlePath2: "import-cache/own.srt",
      thumbnailPath: "Pictures/own.jpg",
    },
    kept: ["Videos/own.mp4", "Videos/own.srt", "import-cache/own.srt", "Pictures/own.jpg"],
  },
  {
    case: "a local item loses only its picture",
    removed: {
      source: "local",
      videoPath: "import-cache/a.mp4",
      subtitlePath: "embed-subs/a.srt",
      thumbnailPath: "thumbnails/x.jpg",
    },
    deleted: ["thumbnails/x.jpg"],
    kept: ["import-cache/a.mp4", "embed-subs/a.srt"],
  },
  {
    case: "files of an online video go by its keys",
    removed: { source: "embed", embedId: "v/1" },
    deleted: ["embed-subs/the_item.en.srt", "embed-subs/the_item.partial.json", "embed-subs/yt-v_1.zh.srt"],
    kept: ["embed-subs/the_items.en.srt", "embed-subs/the_item", "embed-subs/yt-v_12.en.srt"],
  },
  {
    case: "what another item shows or plays stays",
    removed: { ...cloudFilm, embedId: "v", subtitlePath: "embed-subs/the_item.en.srt" },
    left: { ...cloudFilm, source: "local", embedId: "v", subtitlePath: "embed-subs/the_item.en.srt" },
    deleted: ["embed-subs/yt-v.en.srt"],
    kept: ["cloud-media/film.mp4", "embed-subs/the_item.en.srt"],
  },
  {
    case: "subtitles fetched for a video stay while an item shows it",
    removed: { source: "embed", embedId: "v" },
    left: { source: "embed", embedId: "v" },
    kept: ["embed-subs/yt-v.en.srt"],
  },
])("$case", async ({ removed, left, deleted = [], kept = [] }) => {
  for (const name of [...deleted, ...kept]) {
    mkdirSync(path.dirname(at(name)), { recursive: true });
    writeFileSync(at(name), "");
  }
  await writeDb([item("the/item", removed), ...(left ? [item("left", left)] : [])]);
  expect(await removeLibraryItem("the/item")).toBe(true);
  expect((await readDb()).map(({ id }) => id)).toEqual(left ? ["left"] : []);
  // The files to delete come first in the list, so one that survived would show up ahead of those
  // kept, and one wrongly deleted would be absent.
  expect([...deleted, ...kept].filter((name) => existsSync(at(name)))).toEqual(kept);
});

test("items that share a file lose it with the last of them", async () => {
  mkdirSync(at("cloud-media"));
  writeFileSync(at("cloud-media/film.mp4"), "");
  await writeDb(["a", "b", "c"].map((id) => item(id, cloudFilm)));
  // The repeated id counts once and the unknown one not at all, which makes 2. Item "c" still
  // plays the film, so it stays until the next removal.
  expect(await removeManyItems(["a", "a", "b", "unknown"])).toBe(2);
  expect(existsSync(at("cloud-media/film.mp4"))).toBe(true);
  expect(await removeManyItems(["c"])).toBe(1);
  expect(existsSync(at("cloud-media/film.mp4"))).toBe(false);
});

test("word lists go with their items, and a word added meanwhile stays", async () => {
  await writeDb([item("a"), item("b"), item("c")]);
  for (const id of ["a", "b", "c", "gone"]) await words.add(id, { word: "calm", addedAt: 1 } as never);
  // Both start before either is awaited. If they didn't take turns with the word lists, the one
  // that wrote last could undo the other's change.
  const [count] = await Promise.all([
    removeManyItems(["a", "b", "gone"]),
    words.add("c", { word: "quiet", addedAt: 2 } as never),
  ]);
  expect(count).toBe(2);
  const book = await words.read();
  // "gone" has a list but no item, so removing many neither counts it nor touches its list.
  expect(Object.keys(book)).toEqual(["c", "gone"]);
  expect(book.c).toHaveLength(2);
  // Its item went earlier, without it.
  await removeLibraryItem("gone");
  // Removing a single id clears its list even without an item, unlike the removal of many above.
  expect(Object.keys(await words.read())).toEqual(["c"]);
  expect(await removeManyItems(undefined)).toBe(0);
});
