import { execFile } from "node:child_process";
import { randomUUID } from "node:crypto";
import { existsSync } from "node:fs";
import { mkdir, rename } from "node:fs/promises";
import path from "node:path";
import { promisify } from "node:util";
import { inject } from "vitest";

const picture = "-f lavfi -i testsrc2=size=320x180:rate=25";
const tone = "-f lavfi -i sine=frequency=440:sample_rate=44100";

/** Media files that tests use, by name, with what FFmpeg makes them from. Each is made once in a run. */
const recipes = {
  "clip.mp4": `${picture} ${tone} -t 4 -c:v libx264 -pix_fmt yuv420p -g 25 -c:a aac`,
  "film.mp4": `${picture} ${tone} -t 12 -c:v libx264 -pix_fmt yuv420p -g 25 -c:a aac`,
  "tone.mp3": `${tone} -t 4`,
  "tone.wav": `${tone} -t 4 -ac 1 -ar 16000`,
};

/** The path of a media file. It is shared between tests: copy it before you change it. */
export async function media(name: keyof typeof recipes): Promise<string> {
  const folder = path.join(inject("builtFolder"), "media");
  const file = path.join(folder, name);
  if (existsSync(file)) return file;
  await mkdir(folder, { recursive: true });
  const unfinished = path.join(folder, `${randomUUID()}-${name}`);
  await promisify(execFile)("ffmpeg", ["-v", "error", ...recipes[name].split(" "), unfinished]);
  await rename(unfinished, file);
  return file;
}
