import {
  closeSync,
  fsyncSync,
  openSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from "node:fs";
import path from "node:path";

/**
 * Keeps a copy of a damaged file's content beside the file, once for each content. When that fails, the
 * file can't be replaced until a later call succeeds.
 */
export function setAside(file: string, content: Uint8Array): void {
  const target = path.resolve(file);
  try {
    if (!isKept(target, content)) keep(`${target}${INFIX}${Date.now()}.json`, content);
    unsaved.delete(target);
  } catch (error) {
    unsaved.add(target);
    console.error(`The damaged content of ${target} could not be copied:`, error);
  }
}

/** Throws when a file's content would be lost by replacing it. */
export function refuseUnsaved(file: string): void {
  if (unsaved.has(path.resolve(file)))
    throw new Error(`${file} is damaged and stays as it is until its content can be copied`);
}

const INFIX = ".damaged-";
const unsaved = new Set<string>();

function isKept(target: string, content: Uint8Array): boolean {
  const folder = path.dirname(target);
  return readdirSync(folder)
    .filter((name) => name.startsWith(path.basename(target) + INFIX))
    .map((name) => path.join(folder, name))
    .some((copy) => statSync(copy).size === content.length && readFileSync(copy).equals(content));
}

function keep(copy: string, content: Uint8Array): void {
  const handle = openSync(copy, "wx");
  try {
    writeFileSync(handle, content);
    fsyncSync(handle);
  } catch (error) {
    rmSync(copy, { force: true });
    throw error;
  } finally {
    closeSync(handle);
  }
}
