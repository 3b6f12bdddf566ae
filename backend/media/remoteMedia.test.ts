/*
 * Tests remote media against small sites on this machine that record the requests they get. Plain
 * media is passed on, while audio goes through FFmpeg, which reads its source back through our own
 * media address. The tests cover which hosts are refused, what is passed in each direction, where
 * audio begins, and that everything stops with the page.
 */
import { execFile } from "node:child_process";
import { once } from "node:events";
import { readFile } from "node:fs/promises";
import path from "node:path";
import { promisify } from "node:util";
import { expect, test, vi } from "vitest";
import { BROWSER_UA } from "../online/requestHeaders.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { resolvePublicHost } from "./publicHost.ts";
import { startMedia, startSite } from "./testServers.ts";

const run = promisify(execFile);

// FFmpeg is started many times.
vi.setConfig({ testTimeout: 30_000 });

test.each([
  ["not an address", 400],
  ["ftp://videos.example/a.mp4", 403],
  ["file:///etc/passwd", 403],
  ["http://localhost/a.mp4", 403],
  ["http://printer.local/a.mp4", 403],
  ["http://127.0.0.1/a.mp4", 403],
  ["http://2130706433/a.mp4", 403],
  ["http://0x7f.1/a.mp3", 403],
  ["http://0.0.0.0/a.mp4", 403],
  ["http://10.1.2.3/a.mp4", 403],
  ["http://172.16.0.1/a.mp4", 403],
  ["http://172.31.255.255/a.mp4", 403],
  ["http://192.168.1.1/a.mp4", 403],
  ["http://169.254.1.1/a.mp4", 403],
  ["http://100.64.0.1/a.mp4", 403],
  ["http://[fd12::1]/a.mp4", 403],
  ["http://[FE80::1]/a.mp4", 403],
  ["http://[::]/a.mp4", 403],
  ["http://[0:0::1]/a.mp4", 403],
  ["http://[::ffff:127.0.0.1]/a.mp4", 403],
])("%s gets %i", async (address, expected) => {
  const { getRemote } = await startMedia();
  expect((await getRemote(address)).status).toBe(expected);
});

// The IPv4 addresses lie just outside the refused ranges, 172.16 to 172.31 and 100.64 to 100.127.
test.each(["172.15.0.1", "172.32.0.1", "100.63.0.1", "100.128.0.1", "2606:4700::1111"])(
  "%s is a public address",
  async (address) => {
    const found = [{ address, family: address.includes(":") ? 6 : 4 }];
    expect(await resolvePublicHost("videos.example", async () => found)).toEqual(found);
  },
);

test("remote media passes through with its status, its range and the headers that describe it", async () => {
  const site = await startSite((request, response) => {
    if (request.url === "/moved.mp4?a=1&b=2") {
      response.writeHead(302, { Location: "/found.mp4" }).end("moved");
    } else if (request.url === "/found.mp4") {
      const headers = { "Content-Type": "video/mp4", "Content-Range": "bytes 2-5/9", "Set-Cookie": "a=b" };
      response.writeHead(206, headers).end("deo ");
    } else response.writeHead(404).end("no such video");
  });
  const { getRemote } = await startMedia();
  const address = `http://videos.example:${site.port}`;

  const video = await getRemote(`${address}/moved.mp4?a=1&b=2`, "?bili=1", {
    headers: { Range: "bytes=2-5" },
  });
  expect([video.status, await video.text()]).toEqual([206, "deo "]);
  expect(Object.fromEntries(video.headers)).toMatchObject({
    "accept-ranges": "bytes",
    "access-control-allow-origin": "*",
    "content-range": "bytes 2-5/9",
    "content-type": "video/mp4",
  });
  expect(video.headers.has("Set-Cookie")).toBe(false);
  // Covers the redirected request too: range and site headers must be sent again to the new place.
  for (const { headers } of site.requests) {
    expect(headers).toMatchObject({
      "user-agent": BROWSER_UA,
      range: "bytes=2-5",
      origin: "https://www.bilibili.com",
    });
  }
  const none = await getRemote(`${address}/none.mp4`);
  expect([none.status, await none.text()]).toEqual([404, "no such video"]);
  expect(site.requests.at(-1)?.headers).not.toHaveProperty("referer");
});

test("no redirect, name or playlist leads to this machine", async () => {
  const inner = await startSite((_request, response) => response.end("secret"));
  const local = `http://127.0.0.1:${inner.port}`;
  const site = await startSite((request, response) => {
    // The playlist is served under an audio name. FFmpeg has to refuse it by its content, as
    // playlists aren't among the formats it is allowed.
    if (request.url?.startsWith("/list")) {
      response.end(`#EXTM3U\n#EXT-X-TARGETDURATION:9\n#EXTINF:9,\n${local}/a.mp3\n#EXT-X-ENDLIST\n`);
    } else response.writeHead(307, { Location: `${local}/a.mp4` }).end();
  });
  const { getRemote } = await startMedia();
  const address = `http://videos.example:${site.port}`;
  expect((await getRemote(`${address}/a.mp4`)).status).toBe(403);
  // An audio answer has its status before FFmpeg has read anything, so a failure shows only when
  // the body is read.
  for (const audio of ["a.mp3", "list.mp3"]) {
    const content = getRemote(`${address}/${audio}`).then((response) => response.text());
    await expect(content).rejects.toThrow();
  }

  // One of the two addresses is public, but a single local one refuses the name. The port is that
  // of the inner site, so a connection would be recorded there.
  const rebinding = await startMedia({
    resolveHost: (host) =>
      resolvePublicHost(host, async () => [
        { address: "203.0.113.1", family: 4 },
        { address: "127.0.0.1", family: 4 },
      ]),
  });
  expect((await rebinding.getRemote(`http://videos.example:${inner.port}/a.mp4`)).status).toBe(403);
  // Shows that all three attempts did reach the outer site; otherwise the empty list below would
  // prove nothing.
  expect(site.requests.length).toBeGreaterThan(2);
  expect(inner.requests.map(({ url }) => url)).toEqual([]);
});

test("remote audio is streamed from the second that the page asks for", async () => {
  const wav = path.join(await freshUserData(), "tone.wav");
  await run("ffmpeg", ["-v", "error", "-f", "lavfi", "-i", "sine=duration=6", wav]);
  const content = await readFile(wav);
  const site = await startSite((request, response) => {
    // Answers from the byte asked for, so that FFmpeg can jump ahead in the file.
    const start = Number(/bytes=(\d+)/.exec(request.headers.range ?? "")?.[1] ?? 0);
    const range = `bytes ${start}-${content.length - 1}/${content.length}`;
    response.writeHead(206, { "Content-Range": range }).end(content.subarray(start));
  });
  const { getRemote } = await startMedia();
  // The second is rounded down, so 4.9 starts at 4 and leaves 6 - 4 = 2 seconds. Negative numbers
  // and words start at 0.
  for (const [query, seconds] of [
    ["", 6],
    ["?t=4.9", 2],
    ["?t=-3", 6],
    ["?t=soon", 6],
  ] as const) {
    const response = await getRemote(`http://videos.example:${site.port}/tone.WAV?key=1`, query);
    expect([response.status, response.headers.get("Content-Type")]).toEqual([200, "audio/mpeg"]);
    // 128,000 bits a second
    expect((await response.arrayBuffer()).byteLength / 16_000).toBeCloseTo(seconds, 0);
  }
});

test("FFmpeg and the remote request end when the page goes away", async () => {
  const site = await startSite((_request, response) => {
    const header = Buffer.from(
      "524946460000007057415645666d74201000000001000100401f0000803e0000020010006461746100000070",
      "hex",
    );
    response.writeHead(200, { "Content-Type": "audio/wav" }).write(header);
    // The site never ends its answer, so only the page's leaving can close the connection.
    const more = setInterval(() => response.write(Buffer.alloc(64_000)), 10);
    response.on("close", () => clearInterval(more));
  });
  const { getRemote } = await startMedia();
  // The wav is read by FFmpeg, the mp4 passed on directly; each has its own way of stopping.
  for (const file of ["endless.wav", "endless.mp4"]) {
    const page = new AbortController();
    const response = await getRemote(`http://videos.example:${site.port}/${file}`, "", {
      signal: page.signal,
    });
    // Waits for the first piece, so that the abort hits a stream that is already running.
    await response.body?.getReader().read();
    const last = site.requests.at(-1);
    page.abort();
    // A socket that is already destroyed may have sent its "close", and waiting for another would
    // hang. One that stays open fails the test by its timeout.
    if (last && !last.socket.destroyed) await once(last.socket, "close");
  }
});
