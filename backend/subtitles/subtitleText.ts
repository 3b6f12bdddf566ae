import { isUtf8 } from "node:buffer";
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
  return isUtf8(bytes) ? bytes.toString("utf8") : decodeOlderText(bytes);
}

/** Text that isn't whole UTF-8: what older programs wrote on Chinese or Western systems, or a damaged file. */
function decodeOlderText(bytes: Buffer): string {
  // The beginning tells, and a huge file holds nobody up.
  const sample = bytes.subarray(0, 1024 * 1024);
  // Node 20 can't read the curly quotes of the Western set itself. This one differs from it in six rare letters.
  if (isWestern(sample)) return new TextDecoder("windows-1254").decode(bytes);
  return new TextDecoder(isMostlyUtf8(sample) ? "utf-8" : "gb18030").decode(bytes);
}

/** Western texts hold bytes beyond ASCII one by one, as in "it’s"; a Chinese character has two. */
function isWestern(sample: Buffer): boolean {
  const runs = sample.toString("latin1").match(/[\x80-\xff]+/g) ?? [];
  return runs.filter((run) => run.length === 1).length > runs.length / 2;
}

function isMostlyUtf8(sample: Buffer): boolean {
  const beyondAscii = sample.toString("utf8").match(/[\x80-\uffff]/g) ?? [];
  return beyondAscii.filter((character) => character === "\uFFFD").length < beyondAscii.length / 2;
}
