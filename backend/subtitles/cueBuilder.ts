import type { Cue, Transcript } from "../../common/cue.ts";
import type { SegMode, SegUnit } from "../../common/subtitles/segmentation.ts";
import { buildClauseCues, optsForMode } from "./clauseCues.ts";
import { PAD_END_WORDLEVEL, padCueTimes } from "./padding.ts";
import { buildSentenceCuesFromWords, DEFAULT_LONG_CHARS, resegmentCues } from "./sentenceCues.ts";

/** The cues of a recognition result, ready to be shown. `limit` and `unit` say when a sentence is split. */
export function buildCuesFromWhisperX(
  transcript: Transcript,
  mode: SegMode = "clause",
  limit = DEFAULT_LONG_CHARS,
  unit: SegUnit = "char",
): Cue[] {
  return padCueTimes(buildRawCuesFromWhisperX(transcript, mode, limit, unit), PAD_END_WORDLEVEL);
}

/** The same cues with the exact times of their words. */
export function buildRawCuesFromWhisperX(
  transcript: Transcript,
  mode: SegMode = "clause",
  limit = DEFAULT_LONG_CHARS,
  unit: SegUnit = "char",
): Cue[] {
  if (mode !== "sentence") return buildClauseCues(transcript, optsForMode(mode));
  // Some engines give segments without words: their texts can still be merged into sentences.
  return (
    buildSentenceCuesFromWords(transcript, limit, unit) ??
    resegmentCues(buildClauseCues(transcript), mode, limit, unit)
  );
}
