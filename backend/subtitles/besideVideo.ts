/**
 * Subtitle files lie beside their video and are named after it, with an optional language tag:
 * lesson.mp4, lesson.en.srt, lesson.zh.srt.
 */
import { existsSync, readdirSync, unlinkSync } from "node:fs";
import path from "node:path";
import type { DeletedSubtitles, SubtitlePair } from "../../bridge/subtitles.ts";
import {
  AUDIO_EXTENSIONS,
  hasExtension,
  SUBTITLE_EXTENSIONS,
  VIDEO_EXTENSIONS,
} from "../../common/mediaKinds.ts";
import { messageOf } from "../../common/result.ts";

const ENGLISH = ["en", "eng"];
/** Spelt as other programs spell them: on some systems letter case matters. */
const CHINESE = ["zh", "zh-Hans", "zh-hans", "zh-CN", "zh-cn", "zho", "chs", "cn"];
const OTHERS = ["ja", "ko", "fr", "de", "es"];
const LANGUAGE_TAG = new RegExp(`\\.(${[...ENGLISH, ...CHINESE, ...OTHERS].join("|")})$`, "i");

/** The subtitle file named exactly after the video. */
export function findSubtitle(videoPath: string): string | null {
  return firstBeside(videoPath, [""]) ?? null;
}

export function findSubtitlePair(videoPath: string): Omit<SubtitlePair, "videoPath"> {
  const english = firstBeside(videoPath, [...ENGLISH.map(dotted), ""]);
  const chinese = firstBeside(videoPath, CHINESE.map(dotted));
  return {
    subtitlePath: english ?? chinese ?? firstBeside(videoPath, OTHERS.map(dotted)),
    subtitlePath2: english && chinese,
  };
}

/** Gives every video among the paths its subtitles: those among the paths, else those on disk. */
export function pairSubtitleImports(paths: string[]): SubtitlePair[] {
  const subtitles = paths.filter((file) => hasExtension(file, SUBTITLE_EXTENSIONS)).map(describe);
  const videos = paths.filter((file) => !hasExtension(file, SUBTITLE_EXTENSIONS));
  return videos.map((videoPath) => {
    const own = subtitles.filter(({ base }) => base === stemOf(videoPath));
    if (!own.length) return { videoPath, ...findSubtitlePair(videoPath) };
    const isChinese = ({ language }: Described) => CHINESE.includes(language);
    const primary =
      own.find(({ language }) => ENGLISH.includes(language)) ??
      own.find(({ language }) => !language) ??
      own.find((file) => !isChinese(file));
    const chinese = own.find(isChinese);
    return {
      videoPath,
      subtitlePath: (primary ?? chinese)?.path,
      subtitlePath2: primary && chinese?.path,
    };
  });
}

/** With `dryRun` it deletes nothing and answers what it would delete. */
export function deleteSubtitlesOf(videoPath: string, { dryRun = false } = {}): DeletedSubtitles {
  try {
    const files = subtitlesOf(videoPath);
    return dryRun ? { ok: true, files } : { ok: true, count: files.filter(deletes).length };
  } catch (error) {
    return { ok: false, reason: messageOf(error) };
  }
}

/** A path without its last extension. */
export function stemOf(file: string): string {
  return file.slice(0, file.length - path.extname(file).length);
}

interface Described {
  path: string;
  /** The path without extension and language tag. */
  base: string;
  /** In lower case; "" without a tag. */
  language: string;
}

function describe(file: string): Described {
  const stem = stemOf(file);
  const [tag = "", language = ""] = LANGUAGE_TAG.exec(stem) ?? [];
  return { path: file, base: stem.slice(0, stem.length - tag.length), language: language.toLowerCase() };
}

function firstBeside(videoPath: string, suffixes: string[]): string | undefined {
  if (!videoPath) return undefined;
  return suffixes
    .flatMap((suffix) => SUBTITLE_EXTENSIONS.map((extension) => `${stemOf(videoPath)}${suffix}.${extension}`))
    .find((file) => existsSync(file));
}

function dotted(tag: string): string {
  return `.${tag}`;
}

function isNamedAfter(file: string, stem: string): boolean {
  return stemOf(file) === stem || stemOf(file).startsWith(`${stem}.`);
}

/** Every subtitle file named after a video, but none that belongs to a neighbour such as lesson.2.mp4. */
function subtitlesOf(videoPath: string): string[] {
  const folder = path.dirname(videoPath);
  const video = path.parse(videoPath).name;
  if (!video || !existsSync(folder)) return [];
  const files = readdirSync(folder, { withFileTypes: true })
    .filter((entry) => !entry.isDirectory())
    .map(({ name }) => name);
  const neighbours = files
    .filter((file) => hasExtension(file, [...VIDEO_EXTENSIONS, ...AUDIO_EXTENSIONS]))
    .map(stemOf)
    .filter((stem) => stem.startsWith(`${video}.`));
  return files
    .filter((file) => hasExtension(file, SUBTITLE_EXTENSIONS) && isNamedAfter(file, video))
    .filter((file) => !neighbours.some((neighbour) => isNamedAfter(file, neighbour)))
    .map((file) => path.join(folder, file));
}

function deletes(file: string): boolean {
  try {
    unlinkSync(file);
    return true;
  } catch {
    return false;
  }
}
