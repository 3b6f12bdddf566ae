/*
 * Checks the word, chunk and sentence books, together with the clip files that sentences point to,
 * on real files in a fresh data folder per test. Entries are kept by video id and found by their
 * text, whose tidying differs between the books. The clip test follows a file from saveClip
 * through the entries that share it to its deletion with the last of them.
 */
import { access, mkdir, readFile, writeFile } from "node:fs/promises";
import path from "node:path";
import { expect, test } from "vitest";
import { chunks, readWordbooks, sentences, words } from "./books.ts";
import { addItem } from "./library.ts";
import { saveClip } from "./sentenceClips.ts";
import { freshUserData } from "./testFolder.ts";

const exists = (file: string) =>
  access(file).then(
    () => true,
    () => false,
  );

test("words differ by their letters, chunks and sentences also regardless of inner spaces", async () => {
  await freshUserData();
  await Promise.all([words.add("v", { word: " Give  up " }), words.add("v", { word: "go" })]);
  // Differs from the first entry only in case, so it adds nothing. The next one has a single inner
  // space, which makes it another word.
  await words.add("v", { word: "give  UP" });
  await words.add("v", { word: "give up" });
  expect((await words.list("v")).map(({ word }) => word)).toEqual(["Give  up", "go", "give up"]);

  await chunks.add("v", { text: "  Give \n\u3000 up ", note: undefined });
  // The ideographic space and the line break were tidied to one space, so this is the same chunk
  // and the list still has one entry.
  expect(await chunks.add("v", { text: "give up" })).toEqual([{ text: "Give up" }]);
  expect(await chunks.update("v", "GIVE  UP", { note: "放弃" })).toEqual([{ text: "Give up", note: "放弃" }]);
  // An undefined note removes the stored one instead of leaving it as it was.
  expect(await chunks.update("v", "give up", { note: undefined })).toEqual([{ text: "Give up" }]);
  expect(await chunks.remove("v", "GIVE UP")).toEqual([]);
  expect(await chunks.count("v")).toBe(0);
  expect(await words.remove("nobody", "go")).toEqual([]);
});

test("a request without its key text fails and changes nothing", async () => {
  await freshUserData();
  await words.add("v", { word: "go" });
  await expect(words.add("v", {} as never)).rejects.toThrow();
  await expect(words.remove("v", undefined as never)).rejects.toThrow();
  await expect(words.update("v", undefined as never, { word: "gone" })).rejects.toThrow();
  expect(await readWordbooks()).toEqual({ v: [{ word: "go" }] });
});

test("the list over all videos names each entry's video while the library has it", async () => {
  await freshUserData();
  expect(await words.listAll()).toEqual([]);
  const { id } = await addItem({ title: "Film" });
  // The library has no such item, so the stored title is left out of the list. For the other entry
  // the id it is stored under wins over its own videoId.
  await words.add("gone", { word: "a", videoTitle: "Old title" });
  await words.add(id, { word: "b", videoId: "wrong" });
  expect(await words.listAll()).toEqual([
    { word: "a", videoId: "gone" },
    { word: "b", videoId: id, videoTitle: "Film" },
  ]);
  const dropped = words.change((book) => {
    delete book[id];
  });
  // Both changes start at once and neither may undo the other: the film's words go and the new
  // word stays.
  await Promise.all([dropped, words.add("gone", { word: "c" })]);
  expect((await words.listAll()).map(({ word }) => word)).toEqual(["a", "c"]);
});

test("a sentence takes its clip along, and nothing else", async () => {
  const folder = await freshUserData();
  // The two characters and the slash each become an underscore, and 1.2345 seconds round to 1235
  // milliseconds.
  const clip = String(await saveClip("电影/1", 1.2345, Buffer.from("sound").toString("base64")));
  expect(path.basename(clip)).toBe("___1__1235.wav");
  expect(await readFile(clip, "utf8")).toBe("sound");
  // A long id is cut to 80 characters, and a time that isn't a number counts as 0.
  expect(path.basename(String(await saveClip("v".repeat(90), Number.NaN, "AAAA")))).toBe(
    `${"v".repeat(80)}__0.wav`,
  );
  expect([await saveClip("v", 1, ""), await saveClip("v", 1, "no Base64!")]).toEqual([null, null]);

  const film = path.join(folder, "film.mp4");
  await writeFile(film, "");
  await sentences.add("v", { text: "One.", clipPath: clip });
  await sentences.add("w", { text: "One, again.", clipPath: clip });
  await sentences.add("v", { text: "Two.", clipPath: film });
  // path.join resolves the two dots, so this is the film's own path again. The film is still in
  // use when "Two." goes, and only the removal of "Three." gets as far as deleteClip, which must
  // leave a file outside the clip folder alone.
  await sentences.add("v", { text: "Three.", clipPath: path.join(path.dirname(clip), "..", "film.mp4") });
  await sentences.remove("v", "one.");
  // The entry of the other video still uses the clip.
  expect(await exists(clip)).toBe(true);
  await sentences.remove("w", "One,  again.");
  expect(await exists(clip)).toBe(false);
  await sentences.remove("v", "Two.");
  expect(await sentences.remove("v", "Three.")).toEqual([]);
  expect(await exists(film)).toBe(true);
});

test("a clip that can't be written answers null", async () => {
  const folder = await freshUserData();
  // A folder with the clip's name makes the write fail.
  await mkdir(path.join(folder, "sentence-clips", "v__0.wav"), { recursive: true });
  expect(await saveClip("v", 0, "AAAA")).toBeNull();
});
