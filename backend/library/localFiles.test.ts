/*
 * Tests how local files are checked, copied into the import cache and told apart by drive, and how
 * item pictures are stored. freshUserData runs before each test and names the data folder, where
 * real files are then written. The tests list the cache and picture folders afterwards, so a stray
 * or half-made file would show as well as a wrong answer.
 */
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import path from "node:path";
import { beforeEach, expect, test } from "vitest";
import { freshUserData } from "../stores/testFolder.ts";
import { copyToCache, externalPaths, fileExists } from "./localFiles.ts";
import { importCacheFolder, thumbnailsFolder } from "./ownFiles.ts";
import { saveThumbnail } from "./thumbnails.ts";

let folder = "";
beforeEach(async () => {
  folder = await freshUserData();
});

test("only local files are looked for", async () => {
  // The folder itself counts as existing, and the scheme in capitals checks that remote addresses
  // are recognised in either case.
  const answers = ["", folder, path.join(folder, "gone"), "HTTPS://example.com/a.mp4"];
  expect(await Promise.all(answers.map(fileExists))).toEqual([false, true, false, false]);
});

test("files are copied once each; what can't be copied is used where it lies", async () => {
  const [film, gone] = [path.join(folder, "film.MP4"), path.join(folder, "gone.mp4")];
  writeFileSync(film, "film");
  const places = await copyToCache([film, "", gone, folder, film]);
  // Five names leave three keys: the empty one is skipped, and the second film finds its place
  // already taken.
  expect(Object.keys(places)).toEqual([film, gone, folder]);
  expect(places).toMatchObject({ [gone]: gone, [folder]: folder });
  expect(readdirSync(importCacheFolder())).toEqual([path.basename(places[film] ?? "")]);
  expect(path.extname(places[film] ?? "")).toBe(".MP4");
  expect(readFileSync(places[film] ?? "", "utf8")).toBe("film");
});

test.runIf(process.platform === "linux")("files on other drives are told apart", async () => {
  writeFileSync(path.join(folder, "film.mp4"), "");
  // On Linux /proc is a file system of its own, so its device number differs. The missing file has
  // none and drops out; a repeated name is answered twice.
  const files = ["/proc/version", path.join(folder, "film.mp4"), "", "/proc/gone", "/proc/version"];
  expect(await externalPaths(files)).toEqual(["/proc/version", "/proc/version"]);
});

test("an item's picture is kept inside the folder of pictures, whatever the item's id", async () => {
  const picture = (text: string, type = "image/png") =>
    `data:${type};base64,${Buffer.from(text).toString("base64")}`;
  const file = await saveThumbnail("../a b", picture("first"));
  // The two dots, the slash and the space each become an underscore, so the id can't lead to
  // another folder.
  expect(file).toBe(path.join(thumbnailsFolder(), "___a_b.jpg"));
  expect(await saveThumbnail("../a b", picture("second", "image/webp"))).toBe(file);
  expect(readFileSync(file ?? "", "utf8")).toBe("second");
  for (const other of ["", "data:image/png;base64,", picture("x", "text/html"), `x${picture("x")}`])
    expect(await saveThumbnail("other", other)).toBeNull();
  expect(readdirSync(thumbnailsFolder())).toEqual(["___a_b.jpg"]);
});
