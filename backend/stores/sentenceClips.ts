import { rm } from "node:fs/promises";
import path from "node:path";
import { userDataPath } from "../app/userData.ts";
import { replaceFile } from "./replaceFile.ts";

/** Keeps the recorded audio of a sentence; answers its path, or null when that fails. */
export async function saveClip(videoId: string, seconds: number, wavBase64: string): Promise<string | null> {
  if (!wavBase64) return null;
  const video = String(videoId)
    .replace(/[^\w.-]/g, "_")
    .slice(0, 80);
  const file = path.join(clipsFolder(), `${video}__${Math.round((seconds || 0) * 1000)}.wav`);
  const audio = Buffer.from(wavBase64, "base64");
  // Node skips what isn't Base64, which shows in the length.
  if (audio.length !== Buffer.byteLength(wavBase64, "base64")) return null;
  return replaceFile(file, audio).then(
    () => file,
    () => null,
  );
}

/** Entries also come from other devices, so a path in one proves nothing: only our own clips are deleted. */
export async function deleteClip(file: string): Promise<void> {
  if (path.dirname(path.resolve(file)) === clipsFolder()) await rm(file, { force: true }).catch(() => {});
}

function clipsFolder(): string {
  return userDataPath("sentence-clips");
}
