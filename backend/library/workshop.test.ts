/*
 * Runs splitVideo and mergeVideos with real FFmpeg on small generated videos, in a user data
 * folder that is new for each test. Lights, beeps and subtitle cues are placed at known seconds,
 * and the tests measure where they end up in the files made. Items reach the code through writeDb,
 * and results are read back with readDb and from the folder, so a library must be written before a
 * video is split or merged. Failed work must leave both the library and the folder as they were.
 */
import { mkdirSync, readdirSync, readFileSync, utimesSync, writeFileSync } from "node:fs";
import path from "node:path";
import { beforeEach, expect, test, vi } from "vitest";
import type { Cue } from "../../common/cue.ts";
import type { LibraryItem } from "../../common/library.ts";
import { parseSrtCues } from "../../common/subtitles/read.ts";
import { cuesToSrt } from "../../common/subtitles/srt.ts";
import { runFfmpeg } from "../process/ffmpeg.ts";
import { readDb, writeDb } from "../stores/library.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { mergeVideos } from "./mergeVideos.ts";
import { plainFileName } from "./plainFileName.ts";
import { splitVideo } from "./splitVideo.ts";

// Encoding takes its time when other work runs beside it.
vi.setConfig({ testTimeout: 30_000 });

/**
 * Set anew before each test; `at` and `files` read it when called, so they work only inside a
 * test.
 */
let folder = "";
beforeEach(async () => {
  folder = await freshUserData();
});

const at = (name: string) => path.join(folder, name);
/**
 * Names that begin with a dot are listed too, so a working folder left behind makes a comparison
 * fail. Sorting makes two listings comparable.
 */
const files = () =>
  readdirSync(folder)
    .filter((name) => name !== "library.json")
    .sort();
const item = (id: string, fields: Partial<LibraryItem> = {}): LibraryItem => ({
  id,
  title: id,
  addedAt: 1,
  ...fields,
});
/**
 * By default a cue lasts half a second, as long as the signals that `video` makes.
 */
const saying = (start: number, end = start + 0.5, text = "now"): Cue => ({ start, end, text });
const subtitles = (name: string, cues: Cue[]) => {
  writeFileSync(at(name), cuesToSrt(cues));
  return at(name);
};
const cuesOf = (file: string | undefined) => parseSrtCues(readFileSync(String(file), "utf8"));

interface Look {
  size?: string;
  rate?: number;
  /**
   * Leaves the file without a sound stream, which is a different case from a stream of silence.
   */
  silent?: boolean;
}

/** A dark and quiet video that lights up and beeps for half a second at each of the times. */
async function video(name: string, seconds: number, signals: number[], look: Look = {}): Promise<string> {
  const { size = "160x90", rate = 25, silent } = look;
  // The sum is 1 during a signal and 0 otherwise: the time 5 gives gte(t,5)*lt(t,5.5). With no
  // times it is "0", since an empty expression would break both filters.
  const on = signals.map((time) => `gte(t,${time})*lt(t,${time + 0.5})`).join("+") || "0";
  const picture = `color=black:s=${size}:r=${rate}:d=${seconds},drawbox=enable='${on}':color=white:t=fill`;
  const sound = `aevalsrc='(${on})*sin(2*PI*440*t)':s=48000:d=${seconds}`;
  const inputs = ["-f", "lavfi", "-i", picture, ...(silent ? [] : ["-f", "lavfi", "-i", sound])];
  // Forces keyframes ten seconds apart, at 0, 10 and 20 for a video of 24 seconds. Without the
  // last option the sudden white picture could bring a keyframe of its own, and a cut at 12 would
  // no longer have its nearest earlier keyframe at 10.
  const keyframes = ["-g", String(10 * rate), "-keyint_min", String(10 * rate), "-sc_threshold", "0"];
  expect(await runFfmpeg([...inputs, ...keyframes, at(name)])).toEqual({ ok: true });
  return at(name);
}

/** When a video lights up, and when it beeps. */
async function signalsOf(file: string | undefined) {
  const log = at("signals.log");
  // Used by both filters: an "a" in front turns it into ametadata for the sound, and ".sound" at
  // the end gives that its own file.
  const to = `metadata=print:file=${log}`;
  // The end of a black stretch is the moment of a light, and the end of a silence that of a beep.
  const result = await runFfmpeg([
    ...["-i", String(file), "-vf", `blackdetect=d=0.1:pix_th=0.3,${to}`],
    ...["-af", `silencedetect=n=-30dB:d=0.1,a${to}.sound`, "-f", "null", "-"],
  ]);
  expect(result).toEqual({ ok: true });
  const times = (name: string, key: string) =>
    [...readFileSync(name, "utf8").matchAll(new RegExp(`${key}=([\\d.]+)`, "g"))].map(([, time]) =>
      Number(time),
    );
  return { lights: times(log, "black_end"), beeps: times(`${log}.sound`, "silence_end") };
}

/**
 * 0.041 seconds: one picture at 25 a second, and a millisecond for rounding, as SRT times are
 * whole milliseconds.
 */
const FRAME = 1 / 25 + 0.001;

// The last value is where the cue of second 13 should begin. An mp4 segment starts at 12, so 13 -
// 12 = 1; an mkv segment starts at the keyframe at 10, so 13 - 10 = 3.
test.each([
  ["mp4", "begins where it was asked to", 1],
  ["mkv", "begins at the keyframe before", 3],
])(
  "in a segment of an %s file, which %s, picture, sound and subtitles agree",
  async (extension, _, expected) => {
    const videoPath = await video(`talk.${extension}`, 24, [5, 13, 17]);
    const subtitlePath = subtitles("talk.srt", [saying(5), saying(13), saying(17)]);
    await writeDb([item("talk", { videoPath, subtitlePath })]);
    expect(await splitVideo("talk", [{ start: 12, end: 16 }])).toEqual({ ok: true, count: 1 });

    const [segment] = await readDb();
    const starts = cuesOf(segment?.subtitlePath).map((cue) => cue.start);
    const { lights, beeps } = await signalsOf(segment?.videoPath);
    // Only the cue at 13 lies in the segment, whether that starts at 10 or 12: the one at 5 is
    // over before, the one at 17 begins after 16.
    expect(starts).toHaveLength(1);
    const [start = 0] = starts;
    // The cut itself may be off by a tenth of a second, but picture, sound and subtitles must
    // agree to within a frame.
    expect(Math.abs(start - expected)).toBeLessThan(0.1);
    expect(Math.abs(start - Number(lights[0]))).toBeLessThan(FRAME);
    expect(Math.abs(start - Number(beeps[0]))).toBeLessThan(FRAME);
  },
);

test("segments join the library before the older items, under names that are free", async () => {
  const videoPath = await video("talk.mp4", 3, []);
  const talk = item("talk", {
    videoPath,
    subtitlePath: subtitles("talk.en.srt", [saying(0, 1.04, "a"), saying(0.5, 2, "b")]),
    subtitlePath2: subtitles("talk.zh.srt", [saying(0, 1, "甲")]),
    groupId: "g",
  });
  const plain = item("plain", { videoPath });
  await writeDb([talk, plain]);
  // Takes only a subtitle name, yet the video of the second segment is expected with "-2" as well:
  // the files of a segment share one free name.
  subtitles("talk 第2段.srt", [saying(0, 1, "the learner's own")]);
  const halves = [
    { start: 0, end: 1 },
    { start: 1, end: 2.5 },
  ];
  expect(await splitVideo("talk", halves)).toEqual({ ok: true, count: 2 });
  // Both items use talk.mp4, so this segment takes its title from the item but its file name from
  // the video, where the first split already holds "talk 第1段".
  expect(await splitVideo("plain", halves.slice(0, 1))).toEqual({ ok: true, count: 1 });

  // New items stand in front, the latest first, so the second half comes before the first.
  const [again, second, first, ...older] = await readDb();
  expect(older).toEqual([talk, plain]);
  expect(again).toEqual({
    id: expect.any(String),
    title: "plain 第1段",
    addedAt: expect.any(Number),
    source: "local",
    videoPath: at("talk 第1段-2.mp4"),
  });
  expect(second).toMatchObject({
    groupId: "g",
    videoPath: at("talk 第2段-2.mp4"),
    subtitlePath: at("talk 第2段-2.srt"),
    subtitlePath2: at("talk 第2段-2.zh.srt"),
  });
  expect(Number(second?.addedAt)).toBeGreaterThan(Number(first?.addedAt));
  expect(cuesOf(first?.subtitlePath)).toEqual([saying(0, 1, "a"), saying(0.5, 1, "b")]);
  // Cue "b" runs from 0.5 to 2 and is cut at 1: its rest, 1 to 2, becomes 0 to 1 here. Cue "a"
  // ends at 1.04, and the 0.04 seconds left of it are dropped.
  expect(cuesOf(second?.subtitlePath)).toEqual([saying(0, 1, "b")]);
  // The only cue ends exactly where this half begins, yet the file exists, without cues.
  expect(cuesOf(second?.subtitlePath2)).toEqual([]);
  expect(cuesOf(at("talk 第2段.srt"))).toEqual([saying(0, 1, "the learner's own")]);
});

test("when one segment fails, none stays", async () => {
  const library = [
    item("talk", { videoPath: await video("talk.mp4", 2, []) }),
    item("gone", { videoPath: at("gone.mp4") }),
  ];
  await writeDb(library);
  const before = files();
  // Each list begins with a good segment, so there is finished work to remove. The bad ones lie
  // past the end of the 2 seconds, have no length, or have no number as start; the reason names
  // them by position, counted from 1.
  for (const bad of [
    { start: 60, end: 70 },
    { start: 1, end: 1 },
    { start: Number.NaN, end: 1 },
  ]) {
    expect(await splitVideo("talk", [{ start: 0, end: 1 }, bad])).toEqual({
      ok: false,
      reason: expect.stringMatching(/^第 2 /),
    });
  }
  for (const id of ["gone", "nobody"]) expect(await splitVideo(id, [])).toMatchObject({ ok: false });
  expect(files()).toEqual(before);
  expect(await readDb()).toEqual(library);
});

test("videos of any kind are joined with their subtitles", async () => {
  const wide = await video("wide.mp4", 3.01, [1]);
  const tall = await video("tall.mkv", 2, [1], { size: "90x161", rate: 29.97, silent: true });
  const sound = at("sound.mp3");
  expect(await runFfmpeg(["-i", await video("sound.mp4", 2, [1]), "-vn", sound])).toEqual({ ok: true });
  const last = await video("last.mp4", 3, [1], { size: "320x180", rate: 30 });
  // The library's order differs from the order asked for below, which is the one that counts.
  // "gone" has no file and is passed over without failing the merge.
  const library = [
    item("last", { videoPath: last, subtitlePath: subtitles("last.srt", [saying(1, 2, "last")]) }),
    item("sound", { videoPath: sound }),
    item("tall", { videoPath: tall }),
    item("gone", { videoPath: at("gone.mp4") }),
    item("wide", { videoPath: wide, subtitlePath: subtitles("wide.srt", [saying(1, 2, "wide")]) }),
  ];
  await writeDb(library);
  subtitles("What a day.srt", []);
  const title = " ../What: a day? ";
  expect(await mergeVideos(["wide", "gone", "tall", "sound", "last"], title)).toEqual({ ok: true });

  const [merged, ...older] = await readDb();
  expect(older).toEqual(library);
  expect(merged).toMatchObject({ title: title.trim(), videoPath: at("What a day-2.mp4") });
  const cues = cuesOf(merged?.subtitlePath);
  expect(cues.map(({ text }) => text)).toEqual(["wide", "last"]);
  const { lights, beeps } = await signalsOf(merged?.videoPath);
  // Three of each, but not of the same videos: "sound" has no picture and "tall" no sound. In both
  // lists the first belongs to "wide" and the third to "last", which are the two with subtitles.
  expect(lights).toHaveLength(3);
  expect(beeps).toHaveLength(3);
  for (const [cue, light, beep] of [
    [cues[0], lights[0], beeps[0]],
    [cues[1], lights[2], beeps[2]],
  ] as const) {
    expect(Math.abs(Number(cue?.start) - Number(light))).toBeLessThan(FRAME);
    expect(Math.abs(Number(cue?.start) - Number(beep))).toBeLessThan(FRAME);
  }
});

test("a merge that can't be done leaves nothing", async () => {
  const good = await video("good.mp4", 1, []);
  const broken = at("broken.mp4");
  writeFileSync(broken, "no video");
  const cut = at("cut.mkv");
  writeFileSync(cut, readFileSync(await video("whole.mkv", 1, [])).subarray(0, 700));
  const library = [good, broken, cut].map((videoPath) => item(path.parse(videoPath).name, { videoPath }));
  await writeDb(library);
  const before = files();
  // Made after the folder was listed and dated 1970, so the last check holds only if a merge
  // clears away this old working folder.
  mkdirSync(at(".tembly-work-killed"));
  utimesSync(at(".tembly-work-killed"), 0, 0);
  // One video is too few to merge, though further down the same one may be given twice.
  expect(await mergeVideos(["good"], "x")).toMatchObject({ ok: false });
  for (const bad of ["broken", "cut"]) {
    expect(await mergeVideos(["good", bad], "x")).toEqual({
      ok: false,
      reason: expect.stringContaining(bad),
    });
  }
  await mergeVideos(["good", "good"], "");
  expect(files()).toEqual([...before, "合并视频.mp4"].sort());
});

// CON is a device name on Windows and can't name a file there. The long title is cut by bytes: 73
// of these characters take 219 in UTF-8, while 100 would take 300, more than the 255 that common
// file systems allow.
test.each([
  ["CON", "CON_"],
  ["a\u0000b\n", "a b"],
  [" .. ", ""],
  ["字".repeat(100), "字".repeat(73)],
])("%j becomes the file name %j", (title, name) => {
  expect(plainFileName(title)).toBe(name);
});
