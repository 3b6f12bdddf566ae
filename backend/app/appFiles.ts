import { existsSync, readFileSync } from "node:fs";
import path from "node:path";

/** A path inside the application's own folder: the one that holds package.json, dist/ and engines/. */
export function appPath(...parts: string[]): string {
  return path.join(root, ...parts);
}

const root = folderAbove(import.meta.dirname, "package.json");

/** What package.json tells. Only a packaged copy has a launcher, and a feed where updates are published. */
export const about: { version: string; launcher?: string; updateFeed?: string } = JSON.parse(
  readFileSync(appPath("package.json"), "utf8"),
);

function folderAbove(start: string, mark: string): string {
  if (existsSync(path.join(start, mark))) return start;
  const parent = path.dirname(start);
  if (parent === start) throw new Error(`No folder above ${import.meta.dirname} holds ${mark}`);
  return folderAbove(parent, mark);
}
