/** Cover art of MP4 files: moov / udta / meta / ilst / covr / data, boxes of the ISO base media format. */
import { type FileHandle, open } from "node:fs/promises";

/** The picture as a data URL; null when the file has none or isn't an MP4 file. */
export async function extractEmbeddedPoster(videoPath: string): Promise<string | null> {
  let file: FileHandle | undefined;
  try {
    file = await open(videoPath);
    return await readCover(file);
  } catch {
    return null;
  } finally {
    await file?.close();
  }
}

interface Range {
  start: number;
  end: number;
}

/** Start and end are those of its content. */
interface Box extends Range {
  /** With the header. */
  size: number;
}

interface BoxHead {
  type: string;
  /** With the header; 0 when the box runs to the end of what holds it. */
  size: number;
  headerSize: number;
}

const MAX_MOOV = 64 * 1024 ** 2;
/** More boxes side by side than any real file has before or beside its cover. */
const MAX_BOXES = 1000;
/** What can stand first in a meta box. */
const KNOWN_META_CHILDREN = new Set(["hdlr", "ilst", "keys", "free"]);
const JPEG = 13;
const PNG = 14;

async function readCover(file: FileHandle): Promise<string | null> {
  const moov = await findBox(file, "moov", { start: 0, end: (await file.stat()).size });
  if (!moov || moov.size > MAX_MOOV) return null;
  const meta = await findBox(file, "meta", await findBox(file, "udta", moov));
  if (!meta) return null;
  // Some writers put a version and flags before the first child.
  const first = await readHead(file, meta.start);
  const start = first && KNOWN_META_CHILDREN.has(first.type) ? meta.start : meta.start + 4;
  const covers = await findBox(file, "covr", await findBox(file, "ilst", { start, end: meta.end }));
  const data = await findBox(file, "data", covers);
  if (!data) return null;
  // The picture follows its type and a locale.
  const content = await read(file, data.start, data.end - data.start);
  const picture = content.subarray(8);
  const mediaType = picture.length > 0 && mediaTypeOf(content.readUInt32BE(0), picture);
  return mediaType ? `data:${mediaType};base64,${picture.toString("base64")}` : null;
}

async function findBox(file: FileHandle, type: string, within: Range | null): Promise<Box | null> {
  let at = within?.start ?? 0;
  const end = within?.end ?? 0;
  for (let count = 0; at + 8 <= end && count < MAX_BOXES; count++) {
    const head = await readHead(file, at);
    if (!head) return null;
    const size = head.size || end - at;
    if (size < head.headerSize) return null;
    if (head.type === type) return { start: at + head.headerSize, end: Math.min(at + size, end), size };
    at += size;
  }
  return null;
}

async function readHead(file: FileHandle, at: number): Promise<BoxHead | null> {
  const bytes = await read(file, at, 16);
  if (bytes.length < 8) return null;
  const size = bytes.readUInt32BE(0);
  const type = bytes.toString("latin1", 4, 8);
  if (size !== 1) return { type, size, headerSize: 8 };
  return { type, size: Number(bytes.readBigUInt64BE(8)), headerSize: 16 };
}

async function read(file: FileHandle, at: number, length: number): Promise<Buffer> {
  const { buffer, bytesRead } = await file.read(Buffer.alloc(length), 0, length, at);
  return buffer.subarray(0, bytesRead);
}

function mediaTypeOf(code: number, picture: Buffer): string | null {
  if (code === PNG) return "image/png";
  if (code === JPEG) return "image/jpeg";
  const signature = picture.toString("hex", 0, 2);
  if (signature === "8950") return "image/png";
  return signature === "ffd8" ? "image/jpeg" : null;
}
