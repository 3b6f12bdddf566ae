/** What pages may load from this machine: the files that the library opens and those that we write. */
export const MEDIA_LOCAL_EXTS = new Set([
  ...[".mp4", ".m4v", ".mov", ".mkv", ".webm", ".avi", ".wmv", ".flv", ".ogv", ".3gp"],
  ...[".mpg", ".mpeg", ".ts", ".mts", ".m2ts"],
  ...[".mp3", ".m4a", ".aac", ".ogg", ".oga", ".opus", ".wav", ".flac"],
  ...[".jpg", ".jpeg", ".png", ".webp", ".gif", ".bmp"],
]);

export function mimeForExt(extension: string): string {
  return MIME[extension.toLowerCase()] ?? "application/octet-stream";
}

/** Whether a path, or the path of an address, names an audio file. */
export function isAudioPath(path: string): boolean {
  return /\.(mp3|m4a|aac|ogg|oga|opus|wav|flac)$/i.test(path);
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
