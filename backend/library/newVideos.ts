/** How videos that the application makes join the learner's files and the library. */
import { existsSync, rmSync } from "node:fs";
import { mkdtemp, readdir, rm, stat, writeFile } from "node:fs/promises";
import path from "node:path";
import { workshop } from "../../bridge/library.ts";
import type { Cue } from "../../common/cue.ts";
import type { LibraryItem } from "../../common/library.ts";
import { parseSrtCues } from "../../common/subtitles/read.ts";
import { cuesToSrt } from "../../common/subtitles/srt.ts";
import { mainWindow } from "../app/mainWindow.ts";
import { tell } from "../app/operations.ts";
import { newItemId, readDb, withDb, writeDb } from "../stores/library.ts";
import { putInPlace } from "../stores/replaceFile.ts";
import { stemOf } from "../subtitles/besideVideo.ts";
import { readSubtitleText } from "../subtitles/subtitleText.ts";

export const DEFAULT_VIDEO_EXTENSION = ".mp4";

export interface NewVideo {
  /** The finished file in the work folder. */
  file: string;
  /** Where it is to lie. Takes another name when this one isn't free. */
  wishedPath: string;
  title: string;
  addedAt: number;
  groupId?: string;
  /** Null for a video without that track. */
  cues: Cue[] | null;
  cues2?: Cue[] | null;
}

/**
 * Lends a folder beside the learner's videos. What is made in it moves into place whole, and the rest goes
 * with it, so that a run which fails leaves nothing.
 */
export async function inWorkFolder<T>(parent: string, work: (folder: string) => Promise<T>): Promise<T> {
  await removeLeftovers(parent).catch(() => {});
  const folder = await mkdtemp(path.join(parent, WORK_FOLDER));
  const remove = () => {
    try {
      rmSync(folder, { recursive: true, force: true });
    } catch {
      // The next run in this place finds it.
    }
  };
  process.once("exit", remove);
  try {
    return await work(folder);
  } finally {
    process.off("exit", remove);
    remove();
  }
}

/** Moves the videos into place with their subtitles and puts their items at the head of the library. */
export async function addToLibrary(videos: NewVideo[]): Promise<void> {
  for (const { file, cues, cues2 } of videos) {
    if (cues) await writeFile(stemOf(file) + FIRST_TRACK, cuesToSrt(cues));
    if (cues2) await writeFile(stemOf(file) + SECOND_TRACK, cuesToSrt(cues2));
  }
  // In the library's turn, so that two runs never choose the same free name.
  await withDb(async () => {
    const items = await readDb();
    const added: LibraryItem[] = [];
    for (const video of videos) added.unshift(await putBesideOthers(video));
    await writeDb([...added, ...items]);
  });
}

/**
 * The path itself, or the first free one with "-2", "-3" … before its extension. It is free when files with
 * the same stem and these endings, as a rule the video's subtitles, would be new too.
 */
export function uniquePath(file: string, companions = [FIRST_TRACK, SECOND_TRACK]): string {
  const extension = path.extname(file);
  const stem = stemOf(file);
  for (let count = 1; ; count++) {
    const candidate = count === 1 ? stem : `${stem}-${count}`;
    if (![extension, ...companions].some((end) => existsSync(candidate + end))) return candidate + extension;
  }
}

/** Null when there is no such file. */
export async function readTrack(file: string | undefined): Promise<Cue[] | null> {
  return file && existsSync(file) ? parseSrtCues(await readSubtitleText(file)) : null;
}

export function wsProgress(line: string): void {
  tell(mainWindow, workshop.onProgress, line);
}

/** The endings of subtitle files by which they are paired with their video. */
const FIRST_TRACK = ".srt";
const SECOND_TRACK = ".zh.srt";

const WORK_FOLDER = ".tembly-work-";

async function putBesideOthers({ file, wishedPath, cues, cues2, ...fields }: NewVideo): Promise<LibraryItem> {
  const videoPath = uniquePath(wishedPath);
  const item: LibraryItem = { ...fields, id: newItemId(), source: "local", videoPath };
  if (cues) item.subtitlePath = stemOf(videoPath) + FIRST_TRACK;
  if (cues2) item.subtitlePath2 = stemOf(videoPath) + SECOND_TRACK;
  if (item.subtitlePath) await putInPlace(stemOf(file) + FIRST_TRACK, item.subtitlePath);
  if (item.subtitlePath2) await putInPlace(stemOf(file) + SECOND_TRACK, item.subtitlePath2);
  await putInPlace(file, videoPath);
  return item;
}

/** A run that was killed left its folder; none takes a day. */
async function removeLeftovers(parent: string): Promise<void> {
  for (const name of await readdir(parent)) {
    if (!name.startsWith(WORK_FOLDER)) continue;
    const leftover = path.join(parent, name);
    const age = Date.now() - (await stat(leftover)).mtimeMs;
    if (age > 24 * 3_600_000) await rm(leftover, { recursive: true });
  }
}
