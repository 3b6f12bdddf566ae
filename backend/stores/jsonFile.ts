import { isUtf8 } from "node:buffer";
import { readFile } from "node:fs/promises";
import { type InTurn, startQueue } from "./inTurn.ts";
import { atomicWriteJson } from "./replaceFile.ts";
import { setAside } from "./setAside.ts";

/** A store that is one JSON file, read whole and written whole. Nothing of it stays in memory. */
export interface JsonFile<T> {
  path(): string;
  /** Needs no turn: it always meets a whole file. Rejects when there is a file that can't be read. */
  read(): Promise<T>;
  write(value: T): Promise<void>;
  /** Everything that reads, changes and writes the file runs here. A step must not ask for another turn. */
  inTurn: InTurn;
  /** One turn: reads the file, lets `edit` change the value in place, writes it. */
  change<R>(edit: (value: T) => R): Promise<R>;
}

export interface JsonFileOptions<T> {
  path: () => string;
  /** The value while there is no file. */
  empty: () => T;
  /** Content of another shape counts as damaged. */
  fits: (content: unknown) => content is T;
  /** What can still be read of damaged text; its whole content is set aside in any case. */
  salvage?: (text: string) => unknown;
  indent?: number;
}

export function jsonFile<T>({ path, empty, fits, salvage, indent }: JsonFileOptions<T>): JsonFile<T> {
  const inTurn = startQueue();
  /** The file holds damaged content of which there is no copy yet, so it must stay. */
  let irreplaceable = false;
  return {
    path,
    read,
    write,
    inTurn,
    change: (edit) =>
      inTurn(async () => {
        const value = await read();
        const result = edit(value);
        await write(value);
        return result;
      }),
  };

  async function read(): Promise<T> {
    const file = path();
    const bytes = await readFile(file).catch((error: NodeJS.ErrnoException) => {
      if (error.code === "ENOENT") return null;
      throw error;
    });
    irreplaceable = false;
    if (!bytes?.length) return empty();
    const text = new TextDecoder().decode(bytes);
    const content = parse(text);
    const isWhole = fits(content);
    if (!isWhole || !isUtf8(bytes)) {
      try {
        setAside(file, bytes);
      } catch (error) {
        irreplaceable = true;
        console.error(`${file} is damaged and could not be copied:`, error);
      }
    }
    if (isWhole) return content;
    const rest = salvage?.(text);
    return fits(rest) ? rest : empty();
  }

  async function write(value: T): Promise<void> {
    if (irreplaceable) throw new Error(`${path()} is damaged and stays as it is until it can be copied`);
    await atomicWriteJson(path(), value, indent);
  }
}

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
