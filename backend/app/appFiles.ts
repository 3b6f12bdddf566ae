import { existsSync } from "node:fs";
import path from "node:path";

/** A path inside the application's own folder: the one that holds package.json, dist/ and engines/. */
export function appPath(...parts: string[]): string {
  return path.join(root, ...parts);
}

const root = folderAbove(import.meta.dirname, "package.json");

function folderAbove(start: string, mark: string): string {
  if (existsSync(path.join(start, mark))) return start;
  const parent = path.dirname(start);
  if (parent === start) throw new Error(`No folder above ${import.meta.dirname} holds ${mark}`);
  return folderAbove(parent, mark);
}
