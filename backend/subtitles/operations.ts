import { existsSync } from "node:fs";
import { access, copyFile } from "node:fs/promises";
import path from "node:path";
import { subtitle } from "../../bridge/subtitles.ts";
import type { Cue } from "../../common/cue.ts";
import { hasExtension, SUBTITLE_EXTENSIONS } from "../../common/mediaKinds.ts";
import { messageOf, type OpResult } from "../../common/result.ts";
import { cuesToSrt } from "../../common/subtitles/srt.ts";
import type { Shell } from "../../desktop/shell.ts";
import { type Operation, serve } from "../app/operations.ts";
import { startQueue } from "../stores/inTurn.ts";
import { replaceFile } from "../stores/replaceFile.ts";
import { deleteSubtitlesOf, findSubtitle, findSubtitlePair, pairSubtitleImports } from "./besideVideo.ts";
import { resegmentSubtitleFile } from "./resegmentFile.ts";
import { readSubtitleText } from "./subtitleText.ts";

export function subtitleOperations(shell: Pick<Shell, "showInFolder">): Operation[] {
  return serve(subtitle, {
    read: (_from, file) => readForPage(file),
    autoFind: (_from, videoPath) => findSubtitle(videoPath),
    autoFindPair: (_from, videoPath) => findSubtitlePair(videoPath),
    pairImport: (_from, paths) => pairSubtitleImports(paths),
    reveal: (_from, file) => {
      if (file) shell.showInFolder(file);
    },
    deleteForVideo: (_from, videoPath, options) => deleteSubtitlesOf(videoPath, options),
    save: (_from, file, cues) => save(file, cues),
    resegment: (_from, ...request) => resegmentSubtitleFile(...request),
  });
}

/** What pages may read as subtitles. */
const READABLE = [...SUBTITLE_EXTENSIONS, "sub", "sbv", "lrc"];

async function readForPage(file: unknown): Promise<string | null> {
  if (typeof file !== "string" || !hasExtension(file, READABLE)) return null;
  return readSubtitleText(file).catch(() => null);
}

/** So that the last one asked for is the one that stays. */
const saveInTurn = startQueue();

async function save(file: string, cues: Cue[]): Promise<OpResult> {
  if (!file) return { ok: false, reason: "No path was given" };
  try {
    await saveInTurn(async () => {
      // A folder that has gone, such as a removed disk's, is not made anew.
      await access(path.dirname(file));
      const text = cuesToSrt(cues);
      await keepStyles(file);
      await replaceFile(file, text);
    });
    return { ok: true };
  } catch (error) {
    return { ok: false, reason: messageOf(error) };
  }
}

/**
 * SRT has no place for the styles, notes and positions of other formats: before SRT text takes the place of such
 * a file, a copy is put beside it, under a name that no search takes for subtitles.
 */
async function keepStyles(file: string): Promise<void> {
  if (!existsSync(file) || !OTHER_FORMAT.test(await readSubtitleText(file))) return;
  let copy = `${file}.original`;
  for (let n = 2; existsSync(copy); n++) copy = `${file}.original${n}`;
  await copyFile(file, copy);
}

const OTHER_FORMAT = /^WEBVTT|^\[Script Info\]|^\[Events\]/im;
