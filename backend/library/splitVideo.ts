import { existsSync } from "node:fs";
import path from "node:path";
import type { Cue } from "../../common/cue.ts";
import type { OpResult } from "../../common/result.ts";
import { probeDuration, runFfmpeg } from "../process/ffmpeg.ts";
import { execFileAsync } from "../process/run.ts";
import { ffmpegPath } from "../process/tools.ts";
import { readDb } from "../stores/library.ts";
import {
  addToLibrary,
  DEFAULT_VIDEO_EXTENSION,
  inWorkFolder,
  type NewVideo,
  readTrack,
  wsProgress,
} from "./newVideos.ts";
import { shortName } from "./plainFileName.ts";

export interface Segment {
  /** Seconds in the source video. */
  start: number;
  end: number;
}

/** Cuts a video without encoding it again. All segments join the library, or none. */
export async function splitVideo(id: string, segments: Segment[]): Promise<OpResult & { count?: number }> {
  const source = (await readDb()).find((item) => item.id === id);
  if (!source) return { ok: false, reason: "找不到该视频" };
  const { videoPath = "" } = source;
  if (!existsSync(videoPath)) return { ok: false, reason: "视频文件不存在" };

  const { dir, name, ext } = path.parse(videoPath);
  const extension = ext || DEFAULT_VIDEO_EXTENSION;
  const cues = await readTrack(source.subtitlePath);
  const cues2 = await readTrack(source.subtitlePath2);

  return inWorkFolder(dir, async (folder) => {
    const videos: NewVideo[] = [];
    for (const [at, segment] of segments.entries()) {
      const number = at + 1;
      wsProgress(`正在切割 ${number}/${segments.length} …`);
      const file = path.join(folder, `${number}${extension}`);
      const cut = await cutVideo(videoPath, segment, file);
      if (!cut.ok) return { ok: false, reason: `第 ${number} 段切割失败：${cut.reason ?? ""}` };

      const start = segment.start - (await leadOf(file, videoPath, segment.start));
      const slice = (track: Cue[] | null) => (track?.length ? sliceCues(track, start, segment.end) : null);
      videos.push({
        file,
        wishedPath: path.join(dir, `${shortName(name)} 第${number}段${extension}`),
        title: `${source.title} 第${number}段`,
        addedAt: Date.now() + at,
        groupId: source.groupId,
        cues: slice(cues),
        cues2: slice(cues2),
      });
    }
    await addToLibrary(videos);
    wsProgress(`切割完成，共 ${segments.length} 段`);
    return { ok: true, count: segments.length };
  });
}

/** The cues between two times, as they stand in a video that begins at the first. */
export function sliceCues(cues: Cue[], start: number, end: number): Cue[] {
  return cues
    .filter((cue) => cue.end > start + TOUCHING && cue.start < end - TOUCHING)
    .map((cue) => ({
      start: Math.max(0, cue.start - start),
      end: Math.min(end - start, cue.end - start),
      text: cue.text,
    }));
}

/** Seconds that a cue may reach into its neighbour's time. */
const TOUCHING = 0.05;

async function cutVideo(video: string, { start, end }: Segment, output: string): Promise<OpResult> {
  if (!(start >= 0 && end > start)) return { ok: false, reason: "时间范围无效" };
  const span = ["-ss", String(start), "-i", video, "-t", String(end - start)];
  // A copy begins at a keyframe. MP4 files hide what comes before the start; see leadOf for the others.
  const result = await runFfmpeg([...span, "-c", "copy", "-avoid_negative_ts", "auto", "-y", output]);
  if (!result.ok || (await probeDuration(output)) > 0) return result;
  return { ok: false, reason: "该时间段没有内容" };
}

/** How many seconds before the wished start a cut video begins to show. */
async function leadOf(segment: string, video: string, start: number): Promise<number> {
  const shownAt = await firstPicture(["-i", segment]);
  const wishedAt = await firstPicture(["-ss", String(start), "-i", video]);
  return shownAt === null || wishedAt === null ? 0 : shownAt - wishedAt;
}

/** When the first copied picture is decoded, counted from where reading was to begin; null without pictures. */
async function firstPicture(input: string[]): Promise<number | null> {
  const toText = ["-avoid_negative_ts", "disabled", "-f", "framecrc", "-"];
  const args = ["-v", "error", ...input, "-map", "0:V:0", "-c", "copy", "-frames:v", "1", ...toText];
  const { stdout } = await execFileAsync(ffmpegPath(), args).catch(() => ({ stdout: "" }));
  const [, numerator, denominator] = /^#tb 0: (\d+)\/(\d+)/m.exec(stdout) ?? [];
  const [, time] = /^0, *(-?\d+)/m.exec(stdout) ?? [];
  return time === undefined ? null : (Number(time) * Number(numerator)) / Number(denominator);
}
