/*
 * Joins library videos into one new file with FFmpeg and adds it to the library. The ids become
 * items whose files exist, each file is probed, and its length is rounded to whole pictures at the
 * common frame rate. Those rounded lengths feed both the filter graph and the cue offsets, which
 * keeps subtitles in step with the picture. The encoding runs in a work folder beside the first
 * video, and the result moves into place from there.
 */
import { existsSync } from "node:fs";
import path from "node:path";
import type { Cue } from "../../common/cue.ts";
import type { LibraryItem } from "../../common/library.ts";
import type { OpResult } from "../../common/result.ts";
import { runFfmpeg } from "../process/ffmpeg.ts";
import { readDb } from "../stores/library.ts";
import { type Clip, commonLook, inWholePictures, joinGraph, probeClip } from "./joinGraph.ts";
import { addToLibrary, DEFAULT_VIDEO_EXTENSION, inWorkFolder, readTrack, wsProgress } from "./newVideos.ts";
import { plainFileName } from "./plainFileName.ts";

/** Joins videos of any kind into a new one, with one subtitle track. */
export async function mergeVideos(ids: string[], title: string): Promise<OpResult> {
  const items = await readDb();
  // The order of the ids is kept, and a repeated id joins its video twice. Unknown ids and items
  // without a file drop out silently.
  const sources = ids
    .map((id) => items.find((item) => item.id === id))
    .filter((item): item is Source => existsSync(item?.videoPath ?? ""));
  const [first] = sources;
  if (!first || sources.length < 2) return { ok: false, reason: "至少需要两个可用的视频" };

  // All that can be wrong with the sources shows before the long encoding.
  const probed: Clip[] = [];
  for (const { videoPath } of sources) {
    const clip = await probeClip(videoPath);
    if (!clip) return { ok: false, reason: `无法读取视频：${path.basename(videoPath)}` };
    probed.push(clip);
  }
  const look = commonLook(probed);
  // At 25 pictures a second, 10.03 seconds become 251 pictures, or 10.04 seconds.
  const clips = probed.map((clip) => inWholePictures(clip, look));
  const cues = await joinedCues(sources, clips);

  const folder = path.dirname(first.videoPath);
  return inWorkFolder(folder, async (workFolder) => {
    wsProgress(`正在合并 ${sources.length} 个视频 …`);
    const file = path.join(workFolder, `merged${DEFAULT_VIDEO_EXTENSION}`);
    // The inputs must stand in the order of the clips, because the graph addresses them by
    // position.
    const result = await runFfmpeg([
      ...sources.flatMap(({ videoPath }) => ["-i", videoPath]),
      ...["-filter_complex", joinGraph(clips, look), "-map", "[v]", "-map", "[a]"],
      ...["-c:v", "libx264", "-preset", "veryfast", "-crf", "23", "-c:a", "aac", "-y", file],
    ]);
    if (!result.ok) return { ok: false, reason: result.reason || "合并失败" };

    const name = plainFileName(title) || DEFAULT_TITLE;
    await addToLibrary([
      {
        file,
        wishedPath: path.join(folder, name + DEFAULT_VIDEO_EXTENSION),
        title: title.trim() || DEFAULT_TITLE,
        addedAt: Date.now(),
        cues,
      },
    ]);
    wsProgress("合并完成");
    return { ok: true };
  });
}

type Source = LibraryItem & { videoPath: string };

const DEFAULT_TITLE = "合并视频";

/** Null when no video has subtitles. */
async function joinedCues(sources: Source[], clips: Clip[]): Promise<Cue[] | null> {
  const joined: Cue[] = [];
  let found = false;
  let offset = 0;
  for (const [at, { subtitlePath }] of sources.entries()) {
    const cues = await readTrack(subtitlePath);
    // A track without cues still counts, so the answer is then an empty list.
    found ||= cues !== null;
    for (const cue of cues ?? []) {
      joined.push({ ...cue, start: cue.start + offset, end: cue.end + offset });
    }
    // Videos without subtitles move the offset too. After clips of 10.04 and 5 seconds, a cue at 1
    // second starts at 16.04.
    offset += clips[at]?.duration ?? 0;
  }
  return found ? joined : null;
}
