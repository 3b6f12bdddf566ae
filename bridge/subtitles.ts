import type { Cue } from "../common/cue.ts";
import type { OpResult } from "../common/result.ts";
import { namespace, request } from "./member.ts";

/** The subtitle files of one video: its own language first, the Chinese track second. */
export interface SubtitlePair {
  videoPath: string;
  subtitlePath?: string;
  subtitlePath2?: string;
}

export interface DeletedSubtitles extends OpResult {
  count?: number;
  files?: string[];
}

export interface ResegmentResult extends OpResult {
  outPath?: string;
  outPath2?: string;
  /** Cues in the new file and in the one it was made from. */
  count?: number;
  before?: number;
}

export const subtitle = namespace("subtitle", {
  read: request<(path: string) => string | null>(),
  autoFind: request<(videoPath: string) => string | null>(),
  autoFindPair: request<(videoPath: string) => Omit<SubtitlePair, "videoPath">>(),
  /** Deletes the subtitle files beside a video. With `dryRun` it only tells which those are. */
  deleteForVideo: request<(videoPath: string, options?: { dryRun: boolean }) => DeletedSubtitles>(),
  reveal: request<(path: string) => void>(),
  realign: request<(videoPath: string, subtitlePath: string, opts: unknown) => unknown>(),
  realignCloud: request<(videoPath: string, subtitlePath: string, opts: unknown) => unknown>(),
  pairImport: request<(paths: string[]) => SubtitlePair[]>(),
  save: request<(path: string, cues: Cue[]) => OpResult>(),
  resegment:
    request<
      (
        subtitlePath: string,
        mode: string,
        subtitlePath2?: string,
        longChars?: number,
        unit?: string,
      ) => ResegmentResult
    >(),
});
