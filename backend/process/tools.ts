import { existsSync } from "node:fs";
import path from "node:path";
import { appPath } from "../app/appFiles.ts";

/**
 * Looked for in the folder that TEMBLY_FFMPEG names, among the files that ship with the application, on
 * the search path and in the usual folders, in this order.
 */
export function ffmpegPath(): string {
  return findTool("ffmpeg");
}

export function ffprobePath(): string {
  return findTool("ffprobe");
}

/** Our environment, in which programs that start the media tools themselves find them. */
export function toolPathEnv(): NodeJS.ProcessEnv {
  const folders = [ffmpegPath(), ffprobePath()].filter(path.isAbsolute).map((tool) => path.dirname(tool));
  return { ...process.env, PATH: [...folders, process.env.PATH ?? ""].join(path.delimiter) };
}

/** Programs can't run from inside a packed application; they lie in a folder beside the archive. */
export function unpacked(file: string): string {
  return file.replace(PACKED, UNPACKED);
}

const PACKED = "tembly.pack";
const UNPACKED = "tembly-unpacked";

const USUAL_FOLDERS =
  process.platform === "win32"
    ? ["C:\\ffmpeg\\bin", "C:\\Program Files\\ffmpeg\\bin"]
    : ["/opt/homebrew/bin", "/usr/local/bin", "/usr/bin", "/snap/bin"];

function findTool(name: string): string {
  const file = process.platform === "win32" ? `${name}.exe` : name;
  const folders = [
    process.env.TEMBLY_FFMPEG ?? "",
    unpacked(appPath("tools")),
    ...(process.env.PATH ?? "").split(path.delimiter),
    ...USUAL_FOLDERS,
  ];
  const found = folders
    .filter(path.isAbsolute)
    .map((folder) => path.join(folder, file))
    .find(existsSync);
  return found ?? name;
}
