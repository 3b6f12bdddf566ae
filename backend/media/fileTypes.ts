import { AUDIO_EXTENSIONS, IMAGE_EXTENSIONS, VIDEO_EXTENSIONS } from "../../common/mediaKinds.ts";

const OTHER_VIDEOS = ["wmv", "flv", "ogv", "3gp", "mpg", "mpeg", "ts", "mts", "m2ts"];

/** What pages may load from this machine: the files that the library opens and those that we write. */
export const MEDIA_LOCAL_EXTS = new Set(
  [...VIDEO_EXTENSIONS, ...OTHER_VIDEOS, ...AUDIO_EXTENSIONS, ...IMAGE_EXTENSIONS].map((name) => `.${name}`),
);

export function mimeForExt(extension: string): string {
  return MIME[extension.toLowerCase()] ?? "application/octet-stream";
}

/** Browsers recognise the other kinds, as far as they play them, by their content. */
const MIME: Record<string, string> = {
  ".mp4": "video/mp4",
  ".m4v": "video/mp4",
  ".webm": "video/webm",
  ".mov": "video/quicktime",
  ".mkv": "video/x-matroska",
  ".mp3": "audio/mpeg",
  ".m4a": "audio/mp4",
  ".ogg": "audio/ogg",
  ".wav": "audio/wav",
  ".jpg": "image/jpeg",
  ".jpeg": "image/jpeg",
  ".png": "image/png",
  ".webp": "image/webp",
  ".gif": "image/gif",
};
