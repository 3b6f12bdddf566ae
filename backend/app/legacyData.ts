import { cpSync, existsSync, mkdirSync, renameSync, rmSync, writeFileSync } from "node:fs";
import path from "node:path";
import { chunkbookPath, wordbookPath } from "../stores/books.ts";
import { groupsPath } from "../stores/groups.ts";
import { dbPath } from "../stores/library.ts";
import { userDataPath } from "./userData.ts";

/** How earlier releases named their user-data folders, beside ours. There are none so far. */
const LEGACY_FOLDERS: string[] = [];

const MARKER = "legacy-migration.txt";
const DATABASE = path.basename(dbPath());
const ITEMS = [
  path.basename(wordbookPath()),
  path.basename(chunkbookPath()),
  "float-bounds.json",
  "clip-bounds.json",
  path.basename(groupsPath()),
  "thumbnails",
  // Last: once it is here, the migration counts as done.
  DATABASE,
];

/** Takes over, once, what an earlier release kept for this user. Never overwrites anything. */
export function migrateLegacyUserData(folders = LEGACY_FOLDERS): void {
  try {
    if (existsSync(userDataPath(MARKER))) return;
    if (existsSync(userDataPath(DATABASE))) {
      mark("nothing to copy\n");
      return;
    }
    const source = findSource(folders);
    if (!source) return;
    mkdirSync(userDataPath(), { recursive: true });
    const copied = ITEMS.filter((item) => copyItem(source, item));
    // Without the library the next start tries again.
    if (copied.includes(DATABASE)) mark(`copied from ${source}: ${copied.join(", ")}\n`);
  } catch (error) {
    console.error("Data of an earlier release could not be taken over:", error);
  }
}

function findSource(folders: string[]): string | undefined {
  const own = userDataPath();
  return folders
    .filter((name) => name.toLowerCase() !== path.basename(own).toLowerCase())
    .map((name) => path.join(path.dirname(own), name))
    .find((folder) => existsSync(path.join(folder, DATABASE)));
}

/** True when the item was there, wasn't here, and is here now, whole. */
function copyItem(source: string, item: string): boolean {
  const from = path.join(source, item);
  const to = userDataPath(item);
  if (!existsSync(from) || existsSync(to)) return false;
  const halfway = `${to}.copying`;
  try {
    rmSync(halfway, { recursive: true, force: true });
    cpSync(from, halfway, { recursive: true });
    renameSync(halfway, to);
    return true;
  } catch (error) {
    console.error(`${item} of an earlier release could not be copied:`, error);
    return false;
  }
}

function mark(note: string): void {
  writeFileSync(userDataPath(MARKER), note);
}
