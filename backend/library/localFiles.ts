import { constants } from "node:fs";
import { access, copyFile, mkdir, rm, stat } from "node:fs/promises";
import path from "node:path";
import { userDataPath } from "../app/userData.ts";
import { randomText } from "../stores/records.ts";
import { importCacheFolder } from "./ownFiles.ts";

/** False for remote sources, whether they exist or not. */
export async function fileExists(file: string): Promise<boolean> {
  if (!file || /^https?:/i.test(file)) return false;
  return access(file).then(
    () => true,
    () => false,
  );
}

/** Answers where each file is to be used from: its copy, or its own place when it can't be copied. */
export async function copyToCache(files: string[]): Promise<Record<string, string>> {
  const places = new Map<string, string>();
  await mkdir(importCacheFolder(), { recursive: true }).catch(() => {});
  // One after another: several at once are slower on the disks that films are copied from.
  for (const file of files) {
    if (file && !places.has(file)) places.set(file, (await copyOf(file)) ?? file);
  }
  return Object.fromEntries(places);
}

/** The files that lie on another drive than the application's data. */
export async function externalPaths(files: string[]): Promise<string[]> {
  const home = await driveOf(userDataPath());
  if (home === null) return [];
  const drives = await Promise.all(files.map((file) => (file ? driveOf(file) : null)));
  return files.filter((_, at) => drives[at] !== null && drives[at] !== home);
}

async function copyOf(file: string): Promise<string | null> {
  const name = `import_${Date.now().toString(36)}_${randomText(6)}${path.extname(file)}`;
  const copy = path.join(importCacheFolder(), name);
  try {
    await copyFile(file, copy, constants.COPYFILE_EXCL);
    return copy;
  } catch {
    await rm(copy, { force: true }).catch(() => {});
    return null;
  }
}

function driveOf(file: string): Promise<number | null> {
  return stat(file).then(
    ({ dev }) => dev,
    () => null,
  );
}
