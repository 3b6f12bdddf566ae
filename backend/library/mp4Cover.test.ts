/*
 * Checks that the cover reader finds pictures in MP4 files and answers null for damaged, oversized
 * or foreign ones. One test takes a real film from FFmpeg; the others assemble their bytes with
 * box, cover and film, which nest the boxes in the order the reader descends. Very large files are
 * stretched with truncateSync instead of being written out.
 */
import { execFileSync } from "node:child_process";
import { appendFileSync, statSync, truncateSync, writeFileSync } from "node:fs";
import path from "node:path";
import { beforeEach, expect, test } from "vitest";
import { ffmpegPath } from "../process/tools.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { extractEmbeddedPoster } from "./mp4Cover.ts";

let folder = "";
beforeEach(async () => {
  folder = await freshUserData();
});

const at = (name: string) => path.join(folder, name);
const ffmpeg = (...args: string[]) => execFileSync(ffmpegPath(), ["-v", "error", ...args]);

/**
 * The size comes first and counts its own four bytes and the type's four. Strings are read as
 * latin1 so that "\x89" stays one byte; with UTF-8 it would become two.
 */
function box(type: string, ...content: (Buffer | string)[]): Buffer {
  const body = Buffer.concat(content.map((part) => Buffer.from(part as string, "latin1")));
  return Buffer.concat([uint32(8 + body.length), Buffer.from(type), body]);
}

function uint32(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
}

/** A file that holds nothing but a cover. */
function film(data: Buffer, flags = uint32(0)): Buffer {
  // By default four zero bytes stand before hdlr, which the reader has to skip. An empty buffer
  // gives the other form, where the first child follows at once.
  return box(
    "moov",
    box("mvhd"),
    box("udta", box("meta", flags, box("hdlr"), box("ilst", box("covr", data)))),
  );
}

/**
 * Type code and locale take four bytes each, the eight that the reader cuts off before the
 * picture.
 */
function cover(code: number, picture: string): Buffer {
  return box("data", uint32(code), uint32(0), picture);
}

const PNG = "\x89PNG";
const JPEG = "\xff\xd8\xff";
const url = (type: string, picture: string) =>
  `data:image/${type};base64,${Buffer.from(picture, "latin1").toString("base64")}`;

test.each([["png"], ["jpg"]])("the %s cover of a real film, after its media", async (extension) => {
  ffmpeg("-f", "lavfi", "-i", "testsrc=size=64x48", "-frames:v", "1", at(`cover.${extension}`));
  const inputs = ["-f", "lavfi", "-i", "testsrc2=size=64x48:duration=1", "-i", at(`cover.${extension}`)];
  // The cover is copied, not encoded again, so the picture found must be as long as the cover
  // file.
  const streams = ["-map", "0", "-map", "1", "-c:v:0", "libx264", "-c:v:1", "copy"];
  ffmpeg(...inputs, ...streams, "-disposition:v:1", "attached_pic", at("film.mp4"));
  const found = await extractEmbeddedPoster(at("film.mp4"));
  expect(found).toMatch(extension === "png" ? /^data:image\/png;base64,/ : /^data:image\/jpeg;base64,/);
  const picture = Buffer.from(found?.split(",")[1] ?? "", "base64");
  expect(picture).toHaveLength(statSync(at(`cover.${extension}`)).size);
});

// A size of 0 stretches mdat to the end of the file, so the moov behind it counts as its content.
// A size of 7 is less than a header of 8 bytes, and the search stops there.
test.each<[string, Buffer, string | null]>([
  ["without version and flags", film(cover(14, PNG), Buffer.alloc(0)), url("png", PNG)],
  ["named JPEG, whatever its bytes say", film(cover(13, PNG)), url("jpeg", PNG)],
  ["of no named type, a JPEG picture", film(cover(0, JPEG)), url("jpeg", JPEG)],
  ["of no named type, no picture", film(cover(0, "GIF8")), null],
  ["empty", film(cover(13, "")), null],
  ["cut off within its type", film(box("data", "\0\0")), null],
  [
    "behind a box that runs to the end",
    Buffer.concat([uint32(0), Buffer.from("mdat"), film(cover(13, JPEG))]),
    null,
  ],
  ["behind endless tiny boxes", Buffer.concat([Buffer.alloc(8e7, box("free")), film(cover(13, JPEG))]), null],
  ["behind a box that is smaller than its head", Buffer.concat([uint32(7), film(cover(13, JPEG))]), null],
  ["in a text", Buffer.from("moov moov moov moov"), null],
])("a cover %s", async (_, content, expected) => {
  writeFileSync(at("film.mp4"), content);
  // The 80 MB of tiny boxes hold ten million heads. Without the limit on boxes, the search would
  // read them one by one.
  const start = performance.now();
  expect(await extractEmbeddedPoster(at("film.mp4"))).toBe(expected);
  expect(performance.now() - start).toBeLessThan(10_000);
});

test("a film of 5 GB with its cover at the end", async () => {
  // 5,000,000,000 doesn't fit into 32 bits, so a size of 1 announces that the real one follows the
  // type in eight bytes.
  const length = Buffer.alloc(8);
  length.writeBigUInt64BE(5_000_000_000n);
  writeFileSync(at("film.mp4"), Buffer.concat([uint32(1), Buffer.from("mdat"), length]));
  truncateSync(at("film.mp4"), 5_000_000_000);
  appendFileSync(at("film.mp4"), film(cover(13, JPEG)));
  expect(await extractEmbeddedPoster(at("film.mp4"))).toBe(url("jpeg", JPEG));
});

test("a movie box of more than 64 MB is passed over", async () => {
  const limit = 64 * 1024 ** 2;
  for (const size of [limit, limit + 1]) {
    // The film's own size is cut off and replaced. The zeros added next lie inside moov behind
    // udta, so the cover is still found at exactly the limit.
    writeFileSync(at("film.mp4"), Buffer.concat([uint32(size), film(cover(13, JPEG)).subarray(4)]));
    truncateSync(at("film.mp4"), size);
    expect(await extractEmbeddedPoster(at("film.mp4"))).toBe(size === limit ? url("jpeg", JPEG) : null);
  }
});
