import { mkdir, open, writeFile } from "node:fs/promises";
import path from "node:path";
import { expect, test } from "vitest";
import { freshUserData } from "../stores/testFolder.ts";
import { MEDIA_LOCAL_EXTS, mimeForExt } from "./fileTypes.ts";
import { serveLocalFile } from "./localFile.ts";
import { startMedia } from "./testServers.ts";

/**
 * The path is encoded as a single piece, or the "#" and "%" of a file name would be read as parts
 * of the address.
 */
const addressOf = (file: string) => `media://local/${encodeURIComponent(file)}`;

test("any range header is answered with a range of the file", async () => {
  const file = path.join(await freshUserData(), "片 #1 100%.MP4");
  // The pattern repeats only every 251 bytes, so a range read from a slightly wrong place doesn't
  // match.
  const content = Buffer.from(Array.from({ length: 1000 }, (_, at) => at % 251));
  await writeFile(file, content);
  const { get } = await startMedia();
  // An end past the file becomes 999, and a start behind the end becomes 0, as with 500-100. The
  // 400 nines turn into Infinity, which is handled the same way: the end becomes 999, then the
  // start 0.
  for (const [range, start, end] of [
    ["bytes=0-", 0, 999],
    ["bytes=100-199", 100, 199],
    ["bytes=0-0", 0, 0],
    ["bytes=900-5000", 900, 999],
    ["bytes=-100", 0, 100],
    ["bytes=1500-", 0, 999],
    ["bytes=500-100", 0, 100],
    ["bytes=100-199,300-399", 100, 199],
    [`bytes=${"9".repeat(400)}-${"9".repeat(400)}`, 0, 999],
    ["seconds", 0, 999],
  ] as const) {
    const response = await get(addressOf(file), { headers: { Range: range } });
    expect([range, response.status, response.headers.get("Content-Range")]).toEqual([
      range,
      206,
      `bytes ${start}-${end}/1000`,
    ]);
    expect(response.headers.get("Content-Length")).toBe(String(end - start + 1));
    expect(Buffer.from(await response.arrayBuffer())).toEqual(content.subarray(start, end + 1));
  }
  const whole = await get(addressOf(file), { headers: { Range: "" } });
  expect(whole.status).toBe(200);
  expect(Object.fromEntries(whole.headers)).toMatchObject({
    "accept-ranges": "bytes",
    "access-control-allow-origin": "*",
    "content-length": "1000",
    "content-type": "video/mp4",
  });
  expect(Buffer.from(await whole.arrayBuffer())).toEqual(content);
});

test("only media files are served, and bad addresses are not found", async () => {
  const folder = await freshUserData();
  await writeFile(path.join(folder, "empty.wav"), "");
  await writeFile(path.join(folder, "secret.txt"), "secret");
  await mkdir(path.join(folder, "folder.mp4"));
  const { get } = await startMedia();
  const status = async (address: string, headers = {}) => (await get(address, { headers })).status;

  expect(await status(addressOf(path.join(folder, "empty.wav")))).toBe(200);
  // No range fits a file without bytes, so this is an error, while the whole file above is a valid
  // empty answer.
  expect(await status(addressOf(path.join(folder, "empty.wav")), { Range: "bytes=0-" })).toBe(404);
  // The extension is judged before the disk is touched: "none" gets 403 although it doesn't exist,
  // "none.mp4" gets 404. The path with "\0" passes as .mp4, and then stat rejects it.
  for (const [file, expected] of [
    [path.join(folder, "secret.txt"), 403],
    [path.join(folder, "none"), 403],
    [`${folder}/x.mp4/../secret.txt`, 403],
    [path.join(folder, "folder.mp4"), 404],
    [path.join(folder, "none.mp4"), 404],
    [path.relative(process.cwd(), path.join(folder, "empty.wav")), 404],
    [`${folder}/empty.wav\0.mp4`, 404],
  ] as const) {
    expect([file, await status(addressOf(file))]).toEqual([file, expected]);
  }
  expect(await status("media://local/%E0%A4%A.mp4")).toBe(404);
  expect(await status("media://local/")).toBe(403);
});

test("a 2 GB video is read only as far as the page reads", async () => {
  const file = path.join(await freshUserData(), "long.mkv");
  const size = 2 * 1024 ** 3;
  const handle = await open(file, "w");
  // Sets the size without writing 2 GB; only the last seven bytes are written.
  await handle.truncate(size);
  await handle.write("the end", size - 7);
  await handle.close();

  const { get } = await startMedia();
  const tail = await get(addressOf(file), { headers: { Range: `bytes=${size - 7}-` } });
  expect(await tail.text()).toBe("the end");

  const { body } = await serveLocalFile(file, null);
  const stream = body as import("node:fs").ReadStream;
  // Listening for "readable" starts the reading but takes nothing out, so the stream must stop
  // once its buffer is full.
  stream.once("readable", () => {});
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(stream.bytesRead).toBeLessThan(2 * 1024 ** 2);
  stream.destroy();
});

// MIME has 14 entries, so the second count also shows that each of them belongs to a served kind.
test("29 kinds of file are served, 14 of them with a type of their own", () => {
  const types = [...MEDIA_LOCAL_EXTS].map(mimeForExt);
  expect(types).toHaveLength(29);
  expect(types.filter((type) => type !== mimeForExt(".unknown"))).toHaveLength(14);
});
