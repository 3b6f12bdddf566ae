/*
 * Runs the page server against a browser page and against plain HTTP requests. One server, one
 * browser and one small site serve all the tests, so a handler set in one test stays in place for
 * the later ones until its channel, or the media handler, is set again. openPage injects the
 * server's script before it navigates. The page then makes its calls through the `desktop` object,
 * while the tests of hosts, origins and broken streams go round the page with fetchRaw.
 */
import { once } from "node:events";
import { createServer, get, type IncomingMessage } from "node:http";
import type { AddressInfo } from "node:net";
import { PassThrough, Readable } from "node:stream";
import { buffer } from "node:stream/consumers";
import { type Browser, chromium, type Page } from "playwright-core";
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from "vitest";
import { findBrowser } from "./browser.ts";
import { JsonText } from "./jsonText.ts";
import type { PageLink } from "./pageLink.ts";
import { type PageServer, startPageServer } from "./pageServer.ts";
import type { AppWindow, MediaRequest } from "./shell.ts";

// A browser takes its time on a busy machine.
vi.setConfig({ testTimeout: 30_000, hookTimeout: 30_000 });

declare const desktop: PageLink;

/**
 * The server reads nothing of a window but `id` and `alive`, so these two fields are enough.
 * Sockets and waiting notices are kept per window object, which is why the test of waiting notices
 * has freshWindow to itself.
 */
const windows = [1, 2].map((id) => ({ id, alive: true }) as AppWindow);
const [appWindow, freshWindow] = windows as [AppWindow, AppWindow];
const site = createServer((_, response) => response.end("<!doctype html><title>Ours</title>"));
let origin: string;
let browser: Browser;
let server: PageServer;

beforeAll(async () => {
  // Port 0 lets the system choose a free port, which can be read only after "listening". The
  // origin has to be known before the page server starts, because that takes its list of origins
  // at the start.
  await once(site.listen(0, "127.0.0.1"), "listening");
  origin = `http://127.0.0.1:${(site.address() as AddressInfo).port}`;
  server = await startPageServer({
    origins: [origin],
    windowById: (id) => windows.find((one) => one.id === id),
    // Puts the ticket into the path, so that a test can see that the page's ticket came through.
    filePaths: async (_, ticket) => [`/dropped/${ticket}`],
  });
  browser = await chromium.launch({ executablePath: findBrowser(), args: ["--no-sandbox"] });
});

// The browser goes first, so that its pages have let go of their connections when the servers
// close.
afterAll(async () => {
  await browser.close();
  await server.close();
  site.close();
});

async function openPage(at = origin, shownIn = appWindow): Promise<Page> {
  const page = await browser.newPage();
  onTestFinished(() => page.close());
  // An init script runs again at every navigation, so the link is also there after a reload. It
  // must be added before `goto`, or the first page would go without it.
  await page.addInitScript(server.script(shownIn, { version: "1.2" }));
  await page.goto(at);
  return page;
}

test("calls reach their handler and bring back what it answers or throws", async () => {
  server.handle("add", (from, a, b) => `${from.id}: ${Number(a) + Number(b)}`);
  server.handle("fail", async () => {
    throw new Error("No such book");
  });
  // The server sends these bytes as they are, between `{"id":…,"result":` and `}`, so the page
  // must put three parts together before it can parse the answer.
  server.handle("ready", async () => new JsonText(Buffer.from('{"word":"平静"}')));
  server.handleSync("state", (_, name) => ({ name }));
  const page = await openPage();
  const seen = await page.evaluate(async () => ({
    values: desktop.values,
    sum: await desktop.request("add", [1, 2]),
    failed: await desktop.request("fail", []).catch((error) => error.message),
    unknown: await desktop.request("nobody", []).catch((error) => error.message),
    ready: await desktop.request("ready", []),
    sync: desktop.requestSync("state", ["a"]),
    paths: await desktop.pathsOf([new File([], "a.mp4")]),
  }));
  expect(seen).toEqual({
    values: { version: "1.2" },
    sum: "1: 3",
    failed: "No such book",
    unknown: "Nothing answers nobody",
    ready: { word: "平静" },
    sync: { name: "a" },
    paths: [expect.stringMatching(/^\/dropped\/\d+$/)],
  });
});

test("what has no value stays apart from null", async () => {
  // Set before the page sends: a message whose channel has no handler is dropped without a word.
  const received = new Promise((resolve) => server.receive("patch", (_, ...args) => resolve(args)));
  const page = await openPage();
  await page.evaluate(() => desktop.send("patch", [undefined, { kept: 1, none: null, gone: undefined }, []]));
  // JSON drops undefined fields and turns undefined list items into null, so argumentsOf puts
  // undefined back at argument 0 and at `gone` in argument 1. Only the strict comparison tells a
  // field that is undefined from one that is missing.
  expect(await received).toStrictEqual([undefined, { kept: 1, none: null, gone: undefined }, []]);
});

test("large and many calls at once all get their own answer", async () => {
  server.handle("later", async (_, text, delay) => {
    await new Promise((resolve) => setTimeout(resolve, Number(delay)));
    return text;
  });
  const page = await openPage();
  const wrong = await page.evaluate(async () => {
    // Texts 0, 100 and 200 are repeated 100,000 times, which makes "0汉" 400,000 bytes of UTF-8;
    // the other 297 stay a few bytes long.
    const texts = Array.from({ length: 300 }, (_, i) => `${i}汉`.repeat(i % 100 === 0 ? 100_000 : 1));
    // The delays run 0, 7, 14, 1, 8 and so on, so call 3 is due before call 1. Answers come back
    // out of order and must be matched to their calls by id, not by position.
    const answers = await Promise.all(texts.map((text, i) => desktop.request("later", [text, (i * 7) % 20])));
    return texts.filter((text, i) => text !== answers[i]).length;
  });
  expect(wrong).toBe(0);
});

test("a page hears what was sent before it listened, also after a reload", async () => {
  server.handle("ping", () => "pong");
  // No page of this window is connected yet, so the notice goes into the window's waiting list and
  // is sent when the first socket is welcomed.
  server.send(freshWindow, "init", ["first"]);
  const page = await openPage(origin, freshWindow);
  // `push` returns the new length, so the promise resolves at the second notice. The listener
  // starts only when this is called, after the notices were sent, so the page itself has to keep
  // what it received until then.
  const hearTwo = () =>
    page.evaluate(
      () =>
        new Promise((resolve) => {
          const heard: unknown[] = [];
          desktop.on("init", (payload) => heard.push(payload) === 2 && resolve(heard));
        }),
    );
  server.send(freshWindow, "init", ["second"]);
  expect(await hearTwo()).toEqual(["first", "second"]);
  await page.reload();
  // The answer proves that the reloaded page's socket has been welcomed. Without this wait the old
  // socket could still be the only one in the set, and "third" would go to a page that has gone.
  await page.evaluate(() => desktop.request("ping", []));
  server.send(freshWindow, "init", ["third"]);
  server.send(freshWindow, "init", ["fourth"]);
  expect(await hearTwo()).toEqual(["third", "fourth"]);
});

test("foreign pages get no link", async () => {
  // "localhost" leads to the same site under an origin that isn't on the server's list, so the
  // injected script leaves no `desktop` behind.
  const page = await openPage(origin.replace("127.0.0.1", "localhost"));
  expect(await page.evaluate(() => "desktop" in globalThis)).toBe(false);
});

test("only the run's secret, the right host and our own origin open the server", async () => {
  server.serveMedia(async () => ({ status: 200, body: "secret" }));
  const address = new URL(server.mediaSource("media://local/a.mp4"));
  // Resolving against the media address keeps its host and port, so each check changes just the
  // path or a header.
  const status = async (path: string, headers: Record<string, string>) =>
    (await fetchRaw(new URL(path, address).href, headers)).statusCode;
  // Programs outside the browser send no Origin header, so its absence has to be accepted. The
  // text "null", which browsers send for opaque origins, counts as foreign.
  expect(await status(address.pathname, {})).toBe(200);
  expect(await status(address.pathname, { origin })).toBe(200);
  expect(await status(address.pathname, { origin: "http://evil.test" })).toBe(403);
  expect(await status(address.pathname, { origin: "null" })).toBe(403);
  expect(await status(address.pathname, { host: `evil.test:${address.port}` })).toBe(403);
  expect(await status("/wrong/media/local/a.mp4", {})).toBe(403);
  // What a program was given opens nothing else.
  expect(await status(address.pathname.replace("a.mp4", "b.mp4"), {})).toBe(403);
  // The script ends in `)({…});`, and the pattern takes the JSON argument back out to learn the
  // address for calls. The `s` flag lets the dot match line breaks too.
  const link = JSON.parse(/\)\((\{.*\})\);$/s.exec(server.script(appWindow, {}))?.[1] ?? "");
  const upgrade = { connection: "upgrade", upgrade: "websocket", origin: "http://evil.test" };
  expect((await fetchRaw(`http://${link.calls}`, upgrade)).statusCode).toBe(403);
});

test("media addresses reach their handler with range, query and encoding as the page wrote them", async () => {
  let asked: MediaRequest | undefined;
  server.serveMedia(async (request) => {
    asked = request;
    return { status: 206, headers: { "Content-Range": "bytes 1-2/9" }, body: Readable.from(["b", "c"]) };
  });
  const page = await openPage();
  const answer = await page.evaluate(async () => {
    // `%2F` and `%3F` must arrive still encoded: decoded, the first would split the path and the
    // second would start the query too early.
    const source = desktop.mediaSource("media://local/%2Fa%20b%3F%E6%B1%89.mp4?t=3");
    const response = await fetch(source, { headers: { range: "bytes=1-2" } });
    return [response.status, response.headers.get("content-range"), await response.text()];
  });
  expect(answer).toEqual([206, "bytes 1-2/9", "bc"]);
  expect(asked?.url.href).toBe("media://local/%2Fa%20b%3F%E6%B1%89.mp4?t=3");
  expect(asked?.headers.get("range")).toBe("bytes=1-2");
});

test("a slow reader holds the source back, and one that leaves closes it", async () => {
  let made = 0;
  // `read` runs only when the stream wants more, so `made` counts the bytes that were really asked
  // of the source.
  const endless = new Readable({
    read() {
      made += 65536;
      this.push(Buffer.alloc(65536));
    },
  });
  let signal: AbortSignal | undefined;
  server.serveMedia(async (request) => {
    signal = request.signal;
    return { status: 200, body: endless };
  });
  const response = await fetchRaw(server.mediaSource("media://local/a.mp4"));
  response.pause();
  await new Promise((resolve) => setTimeout(resolve, 300));
  // The limit allows 305 chunks of 65,536 bytes, room for what the buffers on the way take in. A
  // source that ignored the paused reader would keep on producing for the whole 300 ms.
  expect(made).toBeLessThan(20_000_000);
  // Listens before the response is destroyed, so that the close can't be missed.
  const closed = new Promise<void>((resolve) => endless.on("close", resolve));
  response.destroy();
  await closed;
  expect(signal?.aborted).toBe(true);
});

test("a source that breaks off fails the reader, and one that can't open answers an error", async () => {
  const broken = new PassThrough();
  // Ten bytes are promised and four are sent, so the reader can tell that the body was cut short.
  server.serveMedia(async () => ({ status: 200, headers: { "Content-Length": "10" }, body: broken }));
  const reading = fetchRaw(server.mediaSource("media://local/a.mp4")).then(buffer);
  broken.write("half");
  // The delay lets the status and "half" go out first, so the failure comes in the middle of the
  // body. The handler below throws before there is any answer, which still leaves room for a
  // status of 500.
  setTimeout(() => broken.destroy(new Error("disk gone")), 50);
  await expect(reading).rejects.toThrow();
  server.serveMedia(async () => {
    throw new Error("no such file");
  });
  expect((await fetchRaw(server.mediaSource("media://local/a.mp4"))).statusCode).toBe(500);
});

/**
 * Resolves as soon as the headers are in, with the body unread, so a caller can pause, destroy or
 * collect it. A connection that fails before that rejects.
 */
async function fetchRaw(address: string, headers: Record<string, string> = {}): Promise<IncomingMessage> {
  const [response] = await once(get(address, { headers }), "response");
  return response;
}
