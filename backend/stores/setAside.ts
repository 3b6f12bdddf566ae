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

/** Keeps a copy of a damaged file's content beside the file, once for each content. Throws when it can't. */
export function setAside(file: string, content: Uint8Array): void {
  const folder = path.dirname(file);
  const isKept = readdirSync(folder)
    .filter((name) => name.startsWith(path.basename(file) + INFIX))
    .map((name) => path.join(folder, name))
    .some((copy) => statSync(copy).size === content.length && readFileSync(copy).equals(content));
  if (!isKept) keep(`${file}${INFIX}${Date.now()}.json`, content);
}

const INFIX = ".damaged-";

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
