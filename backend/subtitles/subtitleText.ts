import { readFile, stat } from "node:fs/promises";

/** Far above any subtitle file: a film has 100 KB, one with drawings and fonts inside some MB. */
const LARGEST = 32 * 1024 * 1024;

/** A subtitle file's text. Rejects for a file that is too large for one or isn't text. */
export async function readSubtitleText(file: string): Promise<string> {
  const { size } = await stat(file);
  if (size > LARGEST) throw new Error(`Too large for a subtitle file: ${file}`);
  const bytes = await readFile(file);
  if (bytes[0] === 0xff && bytes[1] === 0xfe) return new TextDecoder("utf-16le").decode(bytes);
  if (bytes[0] === 0xfe && bytes[1] === 0xff) return new TextDecoder("utf-16be").decode(bytes);
  if (bytes.subarray(0, 8192).includes(0)) throw new Error(`Not a text file: ${file}`);
  return bytes.toString("utf8");
}
