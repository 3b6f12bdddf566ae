import { closeSync, fsyncSync, mkdirSync, openSync, renameSync, rmSync, writeFileSync } from "node:fs";
import { mkdir, open, readdir, rename, rm, stat } from "node:fs/promises";
import path from "node:path";
import { setTimeout as wait } from "node:timers/promises";
import { type InTurn, startQueue } from "./inTurn.ts";

/**
 * Replaces a file whole: a reader sees the old content or the new, also after a crash. Writes to one path
 * land in the order of their calls. When the promise resolves, the content is on disk.
 */
export function replaceFile(file: string, content: string | Uint8Array): Promise<void> {
  const target = path.resolve(file);
  let inTurn = writeChains.get(target);
  if (!inTurn) {
    inTurn = startQueue();
    writeChains.set(target, inTurn);
    void inTurn(() => removeLeftovers(target));
  }
  return inTurn(() => write(target, content));
}

export async function atomicWriteJson(file: string, value: unknown, indent?: number): Promise<void> {
  // Made into text at once: what the caller changes later belongs to a later write.
  const text = JSON.stringify(value, null, indent);
  if (text === undefined) throw new TypeError(`There is no JSON for what should go to ${file}`);
  await replaceFile(file, text);
}

/**
 * Replaces a small file whole, readable for its owner only. It is on disk when the call returns; when
 * writing fails, the old content stays.
 */
export function replaceFileSync(file: string, content: string): void {
  mkdirSync(path.dirname(file), { recursive: true });
  const temporary = `${file}.${process.pid}.tmp`;
  try {
    const handle = openSync(temporary, "w", 0o600);
    try {
      writeFileSync(handle, content);
      fsyncSync(handle);
    } finally {
      closeSync(handle);
    }
    renameSync(temporary, file);
  } catch (error) {
    rmSync(temporary, { force: true });
    throw error;
  }
}

const writeChains = new Map<string, InTurn>();

async function write(target: string, content: string | Uint8Array): Promise<void> {
  const folder = path.dirname(target);
  const temporary = `${target}.${process.pid}.tmp`;
  await mkdir(folder, { recursive: true });
  try {
    const handle = await open(temporary, "w");
    try {
      await handle.writeFile(content);
      await handle.sync();
    } finally {
      await handle.close();
    }
    await putInPlace(temporary, target);
  } catch (error) {
    await rm(temporary, { force: true }).catch(() => {});
    throw error;
  }
  await syncFolder(folder);
}

/** Renames; on Windows, a virus scanner that looks at one of the files holds it for a moment. */
export async function putInPlace(temporary: string, target: string): Promise<void> {
  for (let tries = 1; ; tries++) {
    try {
      return await rename(temporary, target);
    } catch (error) {
      const held = ["EPERM", "EACCES", "EBUSY"].includes((error as NodeJS.ErrnoException).code ?? "");
      if (process.platform !== "win32" || !held || tries === 10) throw error;
      await wait(tries * 20);
    }
  }
}

/** Without this a power cut can undo the renaming. Windows neither needs nor allows it. */
async function syncFolder(folder: string): Promise<void> {
  if (process.platform === "win32") return;
  const handle = await open(folder);
  try {
    await handle.sync();
  } catch {
    // Some network drives can't; the content itself is safe.
  } finally {
    await handle.close();
  }
}

/** A run that was killed while it wrote left its temporary file. */
async function removeLeftovers(target: string): Promise<void> {
  const folder = path.dirname(target);
  const start = `${path.basename(target)}.`;
  const names = await readdir(folder);
  for (const name of names) {
    if (!name.startsWith(start) || !/^\d+\.tmp$/.test(name.slice(start.length))) continue;
    const leftover = path.join(folder, name);
    const age = Date.now() - (await stat(leftover)).mtimeMs;
    if (age > 60_000) await rm(leftover);
  }
}
