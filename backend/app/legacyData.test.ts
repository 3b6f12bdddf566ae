/*
 * Lays out folders of earlier releases beside our own in a temporary parent, runs the migration
 * and looks at what has arrived. The folder names are handed in, as the default list is empty. The
 * tests settle when the migration is over for good and when the next start has to try again.
 */
import { execFileSync } from "node:child_process";
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import path from "node:path";
import { beforeEach, expect, test, vi } from "vitest";
import { freshUserData } from "../stores/testFolder.ts";
import { migrateLegacyUserData } from "./legacyData.ts";
import { setUserData } from "./userData.ts";

let parent: string;
const MARKER = "legacy-migration.txt";

beforeEach(async () => {
  parent = await freshUserData();
  setUserData(path.join(parent, "Tembly"));
});

function put(file: string, content: string): void {
  const full = path.join(parent, file);
  mkdirSync(path.dirname(full), { recursive: true });
  writeFileSync(full, content);
}
const read = (file: string) => readFileSync(path.join(parent, file), "utf8");

test("the first earlier release with a library is taken over, once", () => {
  // Passed over although it holds a library and stands first in the list: a name that differs from
  // ours only in case counts as our own.
  put("tembly/library.json", "only the letter case differs");
  put("Older/wordbook.json", "no library here");
  put("Old/library.json", "library");
  put("Old/wordbook.json", "old words");
  put("Old/thumbnails/a.jpg", "picture");
  // Already here, so the old wordbook must not replace it.
  put("Tembly/wordbook.json", "new words");
  const folders = ["tembly", "Older", "Old"];
  migrateLegacyUserData(folders);
  expect(readdirSync(path.join(parent, "Tembly")).toSorted()).toEqual(
    [MARKER, "library.json", "thumbnails", "wordbook.json"].toSorted(),
  );
  expect(read("Tembly/library.json")).toBe("library");
  expect(read("Tembly/wordbook.json")).toBe("new words");
  expect(read("Tembly/thumbnails/a.jpg")).toBe("picture");

  // The marker of the first run ends the second one at once, so what turns up later in the old
  // folder stays there.
  put("Old/chunkbook.json", "later");
  migrateLegacyUserData(folders);
  expect(existsSync(path.join(parent, "Tembly/chunkbook.json"))).toBe(false);
});

test("a library of our own ends the search", () => {
  put("Tembly/library.json", "ours");
  put("Old/wordbook.json", "old words");
  put("Old/library.json", "old");
  migrateLegacyUserData(["Old"]);
  // The marker is written although nothing was copied, and the old wordbook isn't taken either.
  expect(readdirSync(path.join(parent, "Tembly")).toSorted()).toEqual([MARKER, "library.json"]);
  expect(read("Tembly/library.json")).toBe("ours");
});

test("without anything to take over the next start looks again", () => {
  migrateLegacyUserData(["Old"]);
  // The first run found no source and left no marker, so this library is still found.
  put("Old/library.json", "old");
  migrateLegacyUserData(["Old"]);
  expect(read("Tembly/library.json")).toBe("old");
});

test.skipIf(process.platform === "win32")("a library that can't be copied is tried again", () => {
  const report = vi.spyOn(console, "error").mockImplementation(() => {});
  put("Old/wordbook.json", "old words");
  const library = path.join(parent, "Old/library.json");
  // A named pipe exists, so the folder counts as a source, but cpSync refuses to copy it. The
  // wordbook goes first and succeeds, which leaves one error to report and no marker.
  execFileSync("mkfifo", [library]);
  migrateLegacyUserData(["Old"]);
  expect(report).toHaveBeenCalledOnce();
  report.mockRestore();

  rmSync(library);
  // The second run needs only the library; the wordbook is here already and is skipped.
  put("Old/library.json", "old");
  migrateLegacyUserData(["Old"]);
  expect(read("Tembly/library.json")).toBe("old");
});
