import { createHash } from "node:crypto";
import { readFile, stat } from "node:fs/promises";
import { userDataPath } from "../app/userData.ts";
import { replaceFile } from "../stores/replaceFile.ts";
import { extract } from "./extractWaveform.ts";

/** The `Waveform` of a local media file as JSON in UTF-8. Each version of a file is decoded only once. */
export async function getWaveform(file: string): Promise<Buffer> {
  const cacheFile = userDataPath("waveforms", `${await cacheKey(file)}.json`);
  const cached = await readFile(cacheFile).catch(() => null);
  if (cached && isJson(cached)) return cached;
  const waveform = Buffer.from(JSON.stringify(await extract(file)));
  await replaceFile(cacheFile, waveform).catch(() => {});
  return waveform;
}

/** Raised when the same file gives another waveform than before. */
const VERSION = 3;

export async function cacheKey(file: string): Promise<string> {
  const signature = await stat(file).then(
    ({ size, mtimeMs }) => `${size}-${Math.round(mtimeMs)}`,
    () => "",
  );
  return createHash("sha256").update(`${file}|${signature}|v${VERSION}`).digest("hex");
}

function isJson(content: Buffer): boolean {
  try {
    JSON.parse(content.toString());
    return true;
  } catch {
    return false;
  }
}
