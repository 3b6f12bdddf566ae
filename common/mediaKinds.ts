/** File name extensions, in lower case and without the dot. */
export const VIDEO_EXTENSIONS = ["mp4", "mov", "mkv", "webm", "avi", "m4v"];
export const AUDIO_EXTENSIONS = ["mp3", "m4a", "aac", "ogg", "oga", "opus", "wav", "flac"];
/** SRT first: the one that the application writes. */
export const SUBTITLE_EXTENSIONS = ["srt", "ass", "ssa", "vtt"];
export const IMAGE_EXTENSIONS = ["jpg", "jpeg", "png", "webp", "gif", "bmp"];

/** A path, or the path of an address. */
export function isAudioPath(path: string): boolean {
  return hasExtension(path, AUDIO_EXTENSIONS);
}

/** Whether a path, or the path of an address, ends in one of these extensions, in capitals or not. */
export function hasExtension(path: string, extensions: string[]): boolean {
  return extensions.includes(/\.([^./\\]+)$/.exec(path)?.[1]?.toLowerCase() ?? "");
}
