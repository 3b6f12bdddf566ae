import { open, stat } from "node:fs/promises";
import path from "node:path";
import type { MediaAnswer } from "../../desktop/shell.ts";
import { MEDIA_LOCAL_EXTS, mimeForExt } from "./fileTypes.ts";

/** Answers with a file of this machine, or with the range of it that was asked for. */
export async function serveLocalFile(file: string, range: string | null): Promise<MediaAnswer> {
  const extension = path.extname(file).toLowerCase();
  if (!MEDIA_LOCAL_EXTS.has(extension)) return { status: 403, body: "This kind of file is not served" };
  const info = path.isAbsolute(file) ? await stat(file) : null;
  if (!info?.isFile()) throw new Error(`${file} is no media file`);

  const { size } = info;
  const headers = {
    "Content-Type": mimeForExt(extension),
    "Accept-Ranges": "bytes",
    "Access-Control-Allow-Origin": "*",
  };
  if (!range) {
    const body = size > 0 ? await readRange(file, 0, size - 1) : "";
    return { status: 200, headers: { ...headers, "Content-Length": String(size) }, body };
  }
  if (size === 0) throw new Error(`${file} is empty`);
  const { start, end } = byteRange(range, size);
  return {
    status: 206,
    headers: {
      ...headers,
      "Content-Length": String(end - start + 1),
      "Content-Range": `bytes ${start}-${end}/${size}`,
    },
    body: await readRange(file, start, end),
  };
}

/** The first range of the header. Whatever it asks for, some range of the file is the answer. */
function byteRange(header: string, size: number): { start: number; end: number } {
  const [, first, last] = /bytes=(\d*)-(\d*)/.exec(header) ?? [];
  const end = last && Number(last) < size ? Number(last) : size - 1;
  const start = Number(first || 0);
  return { start: start > end ? 0 : start, end };
}

/** Large pieces keep fast disks busy; what the page doesn't read isn't read here either. */
async function readRange(file: string, start: number, end: number): Promise<NodeJS.ReadableStream> {
  return (await open(file)).createReadStream({ start, end, highWaterMark: 256 * 1024 });
}
