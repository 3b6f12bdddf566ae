import type { ResegmentResult } from "../../bridge/subtitles.ts";
import type { Cue } from "../../common/cue.ts";
import { messageOf } from "../../common/result.ts";
import { parseSrtCues } from "../../common/subtitles/read.ts";
import { SEG_MODES, type SegMode, type SegUnit } from "../../common/subtitles/segmentation.ts";
import { cuesToSrt } from "../../common/subtitles/srt.ts";
import { replaceFile } from "../stores/replaceFile.ts";
import { alignCuesTo } from "./alignment.ts";
import { stemOf } from "./besideVideo.ts";
import { padCueTimes } from "./padding.ts";
import { resegmentCues } from "./sentenceCues.ts";
import { readSubtitleText } from "./subtitleText.ts";

/**
 * Cuts a subtitle file's cues anew and writes them beside it, named after the mode: talk.srt gives
 * talk.sentence.srt. A second track keeps pace with the first, cue by cue. The files read stay as they are.
 */
export async function resegmentSubtitleFile(
  subtitlePath: string,
  mode: string,
  subtitlePath2?: string | null,
  longChars?: number | null,
  unit?: string | null,
): Promise<ResegmentResult> {
  try {
    const given = await readCues(subtitlePath);
    if (!given.length) return { ok: false, reason: `No cues in ${subtitlePath}` };
    const second = subtitlePath2 ? await readCues(subtitlePath2) : [];

    const known = SEG_MODES.find((name) => name === mode) ?? "clause";
    const counted: SegUnit = unit === "word" ? "word" : "char";
    const cues = padCueTimes(resegmentCues(given, known, longChars ?? undefined, counted));
    const outPath = freeName(subtitlePath, known, [subtitlePath2]);
    await replaceFile(outPath, cuesToSrt(cues));
    const result = { ok: true, outPath, count: cues.length, before: given.length };
    if (!subtitlePath2 || !second.length) return result;

    const outPath2 = freeName(subtitlePath2, known, [subtitlePath, outPath]);
    await replaceFile(outPath2, cuesToSrt(alignCuesTo(cues, second)));
    return { ...result, outPath2 };
  } catch (error) {
    return { ok: false, reason: messageOf(error) };
  }
}

/** Far above any recording: a film has 2,000 cues. */
const MOST_CUES = 50_000;

async function readCues(file: string): Promise<Cue[]> {
  const cues = parseSrtCues(await readSubtitleText(file));
  if (cues.length > MOST_CUES) throw new Error(`Too many cues in ${file}`);
  return cues;
}

/** The file's name for the mode; with the old extension inside where a file of this call has that name. */
function freeName(file: string, mode: SegMode, taken: (string | null | undefined)[]): string {
  const name = `${stemOf(file)}.${mode}.srt`;
  const isTaken = taken.some((other) => other?.toLowerCase() === name.toLowerCase());
  return isTaken ? `${file}.${mode}.srt` : name;
}
