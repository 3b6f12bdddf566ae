/*
 * Runs the subtitle operations against real files, in a temporary folder that is made before each
 * test and removed after it. Calls go through `page`, which finds a handler by its channel name
 * without the prefix and hands it null where the caller would stand, so every test sees the
 * arguments and answers a page would. Most tests put files down, call one operation and then
 * compare its answer and the folder's whole listing, which also shows files left over or made by
 * mistake.
 */
import {
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  truncateSync,
  writeFileSync,
} from "node:fs";
import { tmpdir } from "node:os";
import path from "node:path";
import { afterEach, beforeEach, expect, test } from "vitest";
import type { PageNamespace } from "../../bridge/member.ts";
import type { subtitle } from "../../bridge/subtitles.ts";
import type { Cue } from "../../common/cue.ts";
import { subtitleOperations } from "./operations.ts";

/**
 * Not emptied between tests, so a second test that reveals files would have to reckon with the
 * paths of the first.
 */
const shown: string[] = [];
/**
 * Showing a file merely records its path here, and no window opens.
 */
const served = subtitleOperations({ showInFolder: (file) => void shown.push(file) });
/** The operations as a page calls them. */
const page = Object.fromEntries(
  served.map(({ member, handler }) => [
    member.channel.replace("subtitle:", ""),
    async (...args: unknown[]) => (handler as (...all: unknown[]) => unknown)(null, ...args),
  ]),
) as unknown as PageNamespace<typeof subtitle>;

/**
 * Read anew at each call of the helpers below, since every test gets another folder.
 */
let folder = "";
beforeEach(() => {
  folder = mkdtempSync(path.join(tmpdir(), "subtitles-"));
});
afterEach(() => rmSync(folder, { recursive: true, force: true }));

const at = (name: string) => path.join(folder, name);
/**
 * Empty files do where an operation goes by names alone.
 */
const put = (...names: string[]) => {
  for (const name of names) writeFileSync(at(name), "");
};
/**
 * Sorted, because the order of a directory listing isn't promised; expected lists must be sorted
 * too.
 */
const files = () => readdirSync(folder).sort();
const cue = (start: number, end: number, text: string): Cue => ({ start, end, text });

test("pages read the text of subtitle files only", async () => {
  writeFileSync(at("a.srt"), "\uFEFFHello");
  // Written as UTF-16 the mark becomes the bytes FF FE, by which the encoding is recognised. The
  // decoder then drops it, whereas the UTF-8 path above keeps it in the text. The upper-case
  // extension must be accepted as well.
  writeFileSync(at("wide.SRT"), Buffer.from("\uFEFF你好", "utf16le"));
  writeFileSync(at("notes.json"), "{}");
  // The extension is right, but a zero byte near the beginning means that this isn't text.
  writeFileSync(at("film.srt"), Buffer.from([0x1a, 0x45, 0xdf, 0xa3, 0, 0, 1]));
  writeFileSync(at("huge.srt"), "");
  // Lengthens the empty file to 200,000,000 bytes without writing them. That is above the limit of
  // 32 MB (33,554,432 bytes), so it is refused by its size before being read.
  truncateSync(at("huge.srt"), 200_000_000);
  expect(await page.read(at("a.srt"))).toBe("\uFEFFHello");
  expect(await page.read(at("wide.SRT"))).toBe("你好");
  for (const name of ["notes.json", "film.srt", "huge.srt", "missing.srt"])
    expect(await page.read(at(name))).toBeNull();
  expect(await page.read(7 as never)).toBeNull();
});

// The bytes are hexadecimal digits.
test.each([
  ["GB18030", "c4e3bac3a3ac6974a1af73", "你好，it’s"],
  ["GB18030 with a damaged end", "c4e3bac3a3ac6974a1af73c4", "你好，it’s\uFFFD"],
  ["Windows-1252", "697492732032206f92636c6f636b", "it’s 2 o’clock"],
  ["UTF-8 with a damaged end", "e4bda0e5a5bdefbc8c6974e2809973e4bd", "你好，it’s\uFFFD"],
])("text in %s is read, and written as UTF-8", async (_, bytes, text) => {
  // Plain ASCII, which has the same bytes in all these encodings, so the guess rests on the text
  // after it.
  const timing = "1\n00:00:01,000 --> 00:00:02,000\n";
  // The guess counts runs of bytes beyond ASCII. In the Western row both runs are a single byte,
  // 92. In the damaged GB18030 row just one of three is, the cut-off c4, which is no majority. The
  // damaged UTF-8 row decodes to five characters beyond ASCII with one of them U+FFFD, few enough
  // to stay UTF-8.
  writeFileSync(at("old.srt"), Buffer.concat([Buffer.from(timing), Buffer.from(bytes, "hex")]));
  expect(await page.read(at("old.srt"))).toBe(timing + text);
  expect(await page.resegment(at("old.srt"), "clause")).toMatchObject({ ok: true });
  expect(readFileSync(at("old.clause.srt"), "utf8")).toContain(text);
});

// The first two results are what the pair search gives, the last what the search for a single file
// gives. The two can differ: in the first row the pair prefers m.en.vtt, while the single search
// takes m.srt, which has the video's own name.
test.each<[string, string[], primary: string | undefined, second: string | undefined, exact: string | null]>([
  ["tagged English before untagged", ["m.srt", "m.en.vtt", "m.zh.srt"], "m.en.vtt", "m.zh.srt", "m.srt"],
  ["untagged counts as English", ["m.ass", "m.zh-Hans.srt"], "m.ass", "m.zh-Hans.srt", "m.ass"],
  ["Chinese alone comes first", ["m.cn.srt"], "m.cn.srt", undefined, null],
  ["Chinese before Japanese", ["m.ja.srt", "m.zh.srt"], "m.zh.srt", undefined, null],
  ["other names", ["m2.srt", "m.txt"], undefined, undefined, null],
])("beside a video: %s", async (_, names, primary, second, exact) => {
  put(...names);
  // `toEqual` treats an undefined property like a missing one, so rows without a match need no
  // other shape.
  expect(await page.autoFindPair(at("m.mp4"))).toEqual({
    subtitlePath: primary && at(primary),
    subtitlePath2: second && at(second),
  });
  expect(await page.autoFind(at("m.mp4"))).toBe(exact && at(exact));
});

test("imported videos get the imported subtitles, or else those on disk", async () => {
  put("c.srt");
  // None of these exist on disk, so they are paired by name alone; c.mp4 has no subtitle among
  // them and falls back to the c.srt put there above. The stray one belongs to no video and is
  // left out.
  const paths = ["a.ZH.srt", "a.mp4", "a.en.srt", "b.mkv", "b.ja.srt", "c.mp4", "stray.srt"].map(at);
  expect(await page.pairImport(paths)).toEqual([
    { videoPath: at("a.mp4"), subtitlePath: at("a.en.srt"), subtitlePath2: at("a.ZH.srt") },
    { videoPath: at("b.mkv"), subtitlePath: at("b.ja.srt") },
    { videoPath: at("c.mp4"), subtitlePath: at("c.srt") },
  ]);
});

test("deleting a video's subtitles leaves its neighbours' alone", async () => {
  const own = ["lesson.srt", "lesson.en.srt", "lesson.en.sentence.SRT"];
  // lesson.2.mp4 is a video of its own, so the subtitles that begin with lesson.2 are its,
  // although they begin with "lesson." too.
  const others = [
    "lesson.2.en.srt",
    "lesson.2.mp4",
    "lesson.2.srt",
    "lesson.mp4",
    "lesson.txt",
    "lessons.srt",
  ];
  put(...own, ...others);
  // A folder named like a subtitle file must be neither counted nor removed.
  mkdirSync(at("lesson.zh.srt"));
  // A dry run names the files and leaves them there: the real call after it still finds all three.
  const named = await page.deleteForVideo(at("lesson.mp4"), { dryRun: true });
  expect(named.files?.sort()).toEqual(own.map(at).sort());
  expect(await page.deleteForVideo(at("lesson.mp4"))).toEqual({ ok: true, count: 3 });
  expect(files()).toEqual([...others, "lesson.zh.srt"].sort());
  // A folder that doesn't exist has nothing to delete, which counts as success.
  expect(await page.deleteForVideo(at("gone/lesson.mp4"))).toEqual({ ok: true, count: 0 });
  expect(await page.deleteForVideo("")).toEqual({ ok: true, count: 0 });
});

test("saves that overlap leave one of them whole, and nothing else", async () => {
  // Each text has at least 50,000 characters, so that a mixture of two versions would show.
  const versions = Array.from({ length: 20 }, (_, i) => [cue(i, i + 1, `version ${i} `.repeat(5000).trim())]);
  // All twenty are asked for before one is awaited. They run in the order of the calls, so version
  // 19 must be what remains.
  const answers = await Promise.all(versions.map((cues) => page.save(at("a.srt"), cues)));
  expect(answers.every(({ ok }) => ok)).toBe(true);
  expect(files()).toEqual(["a.srt"]);
  expect(readFileSync(at("a.srt"), "utf8")).toContain(versions[19]?.[0]?.text);
});

test("a save that can't be done says why and changes nothing", async () => {
  writeFileSync(at("a.srt"), "before");
  // An empty path is turned away at once, a missing folder fails before any text is made, and a
  // null cue fails while the text is made, before the file is touched.
  for (const [file, cues] of [
    ["", []],
    [at("gone/a.srt"), []],
    [at("a.srt"), [null as unknown as Cue]],
  ] as [string, Cue[]][]) {
    expect(await page.save(file, cues)).toEqual({ ok: false, reason: expect.stringMatching(/./) });
  }
  // This also shows that the missing folder wasn't created.
  expect(files()).toEqual(["a.srt"]);
  expect(readFileSync(at("a.srt"), "utf8")).toBe("before");
});

test("what other formats hold beside words and times is kept when lines are saved", async () => {
  // The byte order mark stays in the text that is read, so [Script Info] doesn't stand at the
  // beginning of a line here; it is the [Events] line that marks the format.
  const styled =
    "\uFEFF[Script Info]\n[V4+ Styles]\n[Events]\nDialogue: 0,0:00:01.00,0:00:02.00,Default,,0,0,0,,Hi";
  const notes = "WEBVTT\n\nNOTE by Ann\n\n00:01.000 --> 00:02.000\nHi";
  const save = (name: string) => page.save(at(name), [cue(1, 2, "Hello")]);
  for (const [name, text] of [
    ["film.ass", styled],
    ["film.en.vtt", notes],
    ["film.zh.srt", "1\n00:00:01,000 --> 00:00:02,000\n你好"],
  ] as const) {
    writeFileSync(at(name), text);
    // The second time, the file is ours.
    for (const _ of [1, 2]) expect(await save(name)).toEqual({ ok: true });
  }
  // One copy for each file in another format: the second save met SRT text and made none. The SRT
  // file never needed one.
  expect(files()).toEqual([
    "film.ass",
    "film.ass.original",
    "film.en.vtt",
    "film.en.vtt.original",
    "film.zh.srt",
  ]);
  expect(readFileSync(at("film.ass.original"), "utf8")).toBe(styled);
  expect(await page.read(at("film.ass"))).toContain("Hello");

  // The content decides, not the extension: WebVTT text in an .ass file is copied too. The first
  // copy's name is taken, so this one gets a number, and the older copy must not be overwritten.
  writeFileSync(at("film.ass"), notes);
  await save("film.ass");
  expect(readFileSync(at("film.ass.original2"), "utf8")).toBe(notes);
  expect(readFileSync(at("film.ass.original"), "utf8")).toBe(styled);
});

/**
 * The first two cues make one sentence and the third another: three cues before, two after.
 */
const SPOKEN =
  "1\n00:00:01,000 --> 00:00:02,000\nWell,\n\n2\n00:00:02,100 --> 00:00:03,000\nis it?\n\n3\n00:00:05,000 --> 00:00:06,000\nYes.";
const TRANSLATED = "1\n00:00:01,000 --> 00:00:03,000\n是吗？";

// In the second row both tracks would be written to talk.sentence.srt, so the second keeps its old
// extension inside the name. In the third row that name is the second track itself, and the first
// one has to give way.
test.each([
  ["talk.srt", "talk.zh.srt", "talk.sentence.srt", "talk.zh.sentence.srt"],
  ["talk.srt", "talk.vtt", "talk.sentence.srt", "talk.vtt.sentence.srt"],
  ["talk.srt", "talk.sentence.srt", "talk.srt.sentence.srt", "talk.sentence.sentence.srt"],
])("%s is cut into sentences, and %s with it", async (first, second, out, out2) => {
  writeFileSync(at(first), SPOKEN);
  writeFileSync(at(second), TRANSLATED);
  expect(await page.resegment(at(first), "sentence", at(second))).toEqual({
    ok: true,
    outPath: at(out),
    outPath2: at(out2),
    count: 2,
    before: 3,
  });
  expect(files()).toEqual([first, second, out, out2].sort());
  expect(readFileSync(at(out), "utf8")).toMatch(/Well, is it\?[\s\S]*Yes\./);
  // The single translated cue is spread over as many cues as the first track has, here two.
  expect(readFileSync(at(out2), "utf8").match(/-->/g)).toHaveLength(2);
  expect(readFileSync(at(second), "utf8")).toBe(TRANSLATED);
});

test("a mode that isn't known never becomes part of a file name", async () => {
  writeFileSync(at("talk.srt"), SPOKEN);
  // An unknown mode falls back to "clause", and the file is named after that rather than after
  // what was passed.
  expect(await page.resegment(at("talk.srt"), "/../../x")).toMatchObject({
    ok: true,
    outPath: at("talk.clause.srt"),
  });
});

test("a file that can't be resegmented is named and nothing is written", async () => {
  writeFileSync(at("talk.srt"), "no cues");
  // 60,000 cues exceed the 50,000 allowed, while the file, with 1.6 MB, is well within the size
  // limit.
  writeFileSync(at("endless.srt"), "00:01.000 --> 00:02.000\nx\n\n".repeat(60_000));
  for (const name of ["talk.srt", "endless.srt", "gone.srt"]) {
    expect(await page.resegment(at(name), "sentence")).toEqual({
      ok: false,
      reason: expect.stringContaining(name),
    });
  }
  expect(files()).toEqual(["endless.srt", "talk.srt"]);
});

test("only a file that was named is shown in its folder", async () => {
  // The empty path must not reach the shell.
  for (const wanted of [at("a.srt"), ""]) await page.reveal(wanted);
  expect(shown).toEqual([at("a.srt")]);
});
