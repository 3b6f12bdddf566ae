/*
 * Checks listing, downloading and password storage of the WebDAV operations, for the most part
 * against real HTTP servers on this machine. A test gives startServer a table of answers, calls
 * the handlers through a page object as a page would, and then looks at the results, the files on
 * disk and the requests that the server saw. Tests that download call freshUserData first, since
 * the files land in importCacheFolder and some tests check exactly what lies there.
 */
import { readdirSync, readFileSync } from "node:fs";
import type { IncomingMessage, ServerResponse } from "node:http";
import path from "node:path";
import { beforeEach, expect, test, vi } from "vitest";
import type { WebDavEntry, webdav } from "../../bridge/library.ts";
import type { PageNamespace } from "../../bridge/member.ts";
import type { Secrets } from "../../desktop/shell.ts";
import { startSite } from "../media/testServers.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { importCacheFolder } from "./ownFiles.ts";
import { webdavOperations } from "./webdav.ts";
import { webdavDownload } from "./webdavClient.ts";
import { parseMultistatus } from "./webdavListing.ts";

// Downloads that fail are logged and left out of the answer, and many here fail on purpose.
beforeEach(() => {
  vi.spyOn(console, "error").mockImplementation(() => {});
});

/**
 * Stands for a system without a key store; as it returns never, it fits both encrypt and decrypt.
 */
const noKeyStore = (): never => {
  throw new Error("no key store");
};

/** The operations as a page calls them. */
function pageWith(secrets: Secrets = { encrypt: noKeyStore, decrypt: noKeyStore }) {
  // Keys the handlers by channel name without "webdav:", and passes null for the sender, which
  // these handlers ignore.
  const served = webdavOperations(secrets).map(({ member, handler }) => [
    member.channel.replace("webdav:", ""),
    async (...args: unknown[]) => (handler as (...all: unknown[]) => unknown)(null, ...args),
  ]);
  return Object.fromEntries(served) as unknown as PageNamespace<typeof webdav>;
}
const page = pageWith();

/** A server for the learner "li" whose answers depend on the path that is asked for. */
async function startServer(answers: Record<string, (response: ServerResponse) => void>, root = "/dav/") {
  const site = await startSite((request, response) => {
    // The key holds the address just as it was sent, so an answer is found only if the client
    // encoded the path exactly like this.
    const answer = answers[`${request.method} ${request.url}`];
    // The password "a:b" has a colon of its own; only the first colon in "li:a:b" ends the user
    // name.
    if (request.headers.authorization !== `Basic ${btoa("li:a:b")}`) response.writeHead(401).end();
    else if (answer) answer(response);
    else response.writeHead(404).end("not here");
  });
  const server = `http://127.0.0.1:${site.port}`;
  return { ...site, server, config: { url: server + root, user: "li", pass: "a:b" } };
}

const asked = (requests: IncomingMessage[]) => requests.map(({ method, url }) => `${method} ${url}`);
const body = (text: string) => (response: ServerResponse) => response.end(text);
/**
 * Gives nothing but addresses, so each entry reads as a file of size 0, even a folder.
 */
const listing = (...hrefs: string[]) => {
  const responses = hrefs.map((href) => `<D:response><D:href>${href}</D:href></D:response>`);
  return (response: ServerResponse) =>
    response.writeHead(207).end(`<D:multistatus xmlns:D="DAV:">${responses.join("")}</D:multistatus>`);
};

test("listings are read whatever their prefixes and however their names are written", () => {
  const xml = `<?xml version="1.0"?><!DOCTYPE x [<!ENTITY big "bigbigbig">]>
    <multistatus xmlns="DAV:" xmlns:lp1="DAV:">
      <response><href>
        /dav/%E7%94%B5%E5%BD%B1/ </href><propstat><prop><lp1:resourcetype><D:collection/></lp1:resourcetype></prop></propstat>
      </response>
      <d-1.x:response a="1"><d-1.x:HREF>https://elsewhere.example/dav/Tom%20&amp;%20Jerry%27s%20100%25.mp4</d-1.x:HREF>
        <a:getcontentlength b="c"> 1234 </a:getcontentlength></d-1.x:response>
      <response><href>/dav/&#x7535;影 1&big;.srt</href><getcontentlength/></response>
      <response><status>HTTP/1.1 404</status></response>
    </multistatus>`;
  // The host of an href is dropped, "&amp;" is resolved before the percent signs are, and an empty
  // length counts as 0. "&big;" stays because the parser knows only the standard entities, and the
  // response without an href gives no entry.
  expect(parseMultistatus(xml, "http://nas.example:5005/dav")).toEqual([
    { name: "电影", path: "/dav/电影/", isDir: true, size: 0 },
    { name: "Tom & Jerry's 100%.mp4", path: "/dav/Tom & Jerry's 100%.mp4", isDir: false, size: 1234 },
    { name: "电影 1&big;.srt", path: "/dav/电影 1&big;.srt", isDir: false, size: 0 },
  ]);
});

test("hostile listings are read in no time", () => {
  const start = performance.now();
  // A pattern that scans the rest again from each of a million places needs some 10^12 steps and
  // misses the limit by far; one that stops at the next "<" passes easily.
  for (const piece of ["<", "<a", "<response><href>", "</", "&#", "<response ", "/"]) {
    parseMultistatus(`<response><href>${piece.repeat(1_000_000)}`, "http://nas.example");
  }
  expect(performance.now() - start).toBeLessThan(30_000);
});

test("a folder is listed without itself, and its files are fetched by the names they have", async () => {
  await freshUserData();
  const name = "第1课 #1? 50% & more.mp4";
  const href = `/dav/films/${encodeURIComponent(name)}`;
  const { config, requests } = await startServer({
    "PROPFIND /dav/films": (response) => response.writeHead(301, { Location: "/dav/films/" }).end(),
    "PROPFIND /dav/films/": listing("/dav/films/", href),
    [`GET ${href}`]: body("film"),
  });
  const answer = await page.list(config, "/dav/films/");
  const file = { name, path: `/dav/films/${name}`, isDir: false, size: 0 };
  expect(answer).toEqual({ ok: true, entries: [file] });
  // Without the slash the first answer is 301; webdavList then adds the slash itself and asks once
  // more. The folder's own entry is left out either way, as end slashes don't count in the
  // comparison.
  expect(await page.list(config, "/dav/films")).toEqual(answer);
  expect(requests[0]?.headers.depth).toBe("1");

  const [local = ""] = await page.download(config, [file.path]);
  expect(path.basename(local)).toBe(name);
  expect(path.dirname(path.dirname(local))).toBe(importCacheFolder());
  expect(readFileSync(local, "utf8")).toBe("film");
});

test("names that aren't UTF-8 are listed as far as they can be read, and lead to their files", async () => {
  await freshUserData();
  const { config } = await startServer({
    "PROPFIND /dav/": listing("/dav/", "/dav/%B5%E7/"),
    "PROPFIND /dav/%B5%E7/": listing(
      ...["", "%B5%DA1%bf%ce.mp4", "%FF%20%41.srt", "100%.mp4"].map((name) => `/dav/%B5%E7/${name}`),
    ),
    "GET /dav/%B5%E7/%B5%DA1%BF%CE.mp4": body("lesson"),
    "GET /dav/%B5%E7/%FF%20A.srt": body("subtitles"),
    "GET /dav/%B5%E7/100%25.mp4": body("percent"),
  });
  /** As it reaches the page. */
  const entriesOf = async (folder: string): Promise<WebDavEntry[]> =>
    JSON.parse(JSON.stringify(await page.list(config, folder))).entries;

  const [folder] = await entriesOf("/dav/");
  expect(folder?.name).toBe("电");
  // The path must go back, not the name. It holds the bytes B5 and E7 as U+DCB5 and U+DCE7, which
  // encodedPath turns into "%B5%E7" again; the name "电" would be sent as "%E7%94%B5" and not be
  // found.
  const files = await entriesOf(String(folder?.path));
  expect(files.map(({ name }) => name)).toEqual(["第1课.mp4", "\uFFFD A.srt", "100%.mp4"]);
  const local = await page.download(
    config,
    files.map((file) => file.path),
  );
  expect(local.map((file) => readFileSync(file, "utf8"))).toEqual(["lesson", "subtitles", "percent"]);
});

test("a server that falls silent fails a download", async () => {
  const folder = await freshUserData();
  const { config } = await startServer({
    "GET /dav/half.mp4": (response) => response.writeHead(200, { "Content-Length": "8" }).write("half"),
    "GET /dav/nothing.mp4": () => {},
  });
  // One stops after 4 of 8 bytes, with a partial file begun; the other never sends a header, so no
  // file is opened. Both must end after 200 milliseconds of silence.
  for (const name of ["half.mp4", "nothing.mp4"]) {
    await expect(webdavDownload(config, `/dav/${name}`, path.join(folder, name), 200)).rejects.toThrow();
  }
  expect(readdirSync(folder)).toEqual([]);
});

test("whatever a listing says, the password goes to the learner's own server only", async () => {
  await freshUserData();
  const other = await startSite((_, response) => response.end("film"));
  const elsewhere = `127.0.0.1:${other.port}`;
  const { config, requests } = await startServer({
    "PROPFIND /dav/": listing(`http://${elsewhere}/a.mp4`, `//${elsewhere}/b.mp4`, `/%2F${elsewhere}/c.mp4`),
    "GET /a.mp4": (response) => response.writeHead(302, { Location: `http://${elsewhere}/a.mp4` }).end(),
  });
  const answer = await page.list(config, "");
  const paths = answer.ok ? answer.entries.map((entry) => entry.path) : [];
  // Each path is asked of the configured server: the first becomes "/a.mp4", and the last, which
  // has no slash in front, is put below "/dav/".
  expect(await page.download(config, [...paths, `http://${elsewhere}/d.mp4`])).toEqual([]);
  // One listing and four downloads. The 302 counts as a failure and isn't followed.
  expect(requests).toHaveLength(5);
  expect(other.requests).toEqual([]);
});

test("only whole files arrive, inside their own folder", async () => {
  await freshUserData();
  // Breaks off after four bytes: with a Content-Length the count falls short, without one the
  // closing chunk is lacking. Either must reject.
  const short = (headers: Record<string, string>) => (response: ServerResponse) => {
    response.writeHead(200, headers).write("half");
    setTimeout(() => response.destroy(), 50);
  };
  const { config, requests } = await startServer({
    "GET /dav/a.mp4": body("a"),
    "GET /dav/short.mp4": short({ "Content-Length": "8" }),
    "GET /dav/chunked.mp4": short({}),
    "GET /": body("root"),
    "GET /dav/b.srt": body("b"),
    "GET /dav/more/a.mp4": body("another"),
  });
  const names = ["a.mp4", "short.mp4", "chunked.mp4", "gone.mp4", "..", "b.srt", "more/a.mp4"];
  const local = await page.download(
    config,
    names.map((name) => `/dav/${name}`),
  );
  const folder = path.dirname(String(local[0]));
  expect(asked(requests)).toContain("GET /");
  // "/dav/.." is fetched as "/", but ".." can't name a local file, so it becomes "f_" and the
  // number of files that have arrived, here 1. The second "a.mp4" gets a free name instead of
  // replacing the first.
  expect(local).toEqual(["a.mp4", "f_1", "b.srt", "a-2.mp4"].map((name) => path.join(folder, name)));
  expect(readdirSync(folder).sort()).toEqual(["a-2.mp4", "a.mp4", "b.srt", "f_1"]);

  expect(await page.download({ ...config, pass: "wrong" }, ["/dav/a.mp4"])).toEqual([]);
  // The download with the wrong password made a folder too, and removed it again because nothing
  // arrived.
  expect(readdirSync(importCacheFolder())).toEqual([path.basename(folder)]);
});

test("a listing that fails says why", async () => {
  const { config, server } = await startServer({
    "PROPFIND /moved/": (response) => response.writeHead(301, { Location: "/dav/" }).end(),
    "PROPFIND /page": body("<html>Welcome</html>"),
    "PROPFIND /endless": (response) => {
      response.writeHead(207);
      // Writes the next million spaces whenever the last are handed on, until the client hangs up.
      // Its limit of 16 MiB is passed with the 17th million.
      const more = () => !response.destroyed && response.write(" ".repeat(1e6), more);
      more();
    },
  });
  // "/moved/" already ends with a slash, so its 301 gets no second try. "/page" answers with
  // success, but its text has no multistatus element.
  const errors = [
    [{ ...config, pass: "wrong" }, "", "unauthorized"],
    [config, "/gone", "404"],
    [config, "/moved/", "301"],
    [config, "/page", "WebDAV"],
    [config, "/endless", "too long"],
    [{ ...config, url: "nas" }, "", "URL"],
    [{ ...config, url: server.replace("http", "ftp") }, "", "ftp"],
  ] as const;
  for (const [settings, folder, error] of errors) {
    expect(await page.list(settings, folder)).toEqual({ ok: false, error: expect.stringContaining(error) });
  }
});

test("the password is stored sealed, or not at all", async () => {
  const sealing = pageWith({
    encrypt: (text) => btoa(`sealed ${text}`),
    decrypt: (text) => atob(text).slice(7),
  });
  expect(await sealing.decrypt(await sealing.encrypt("secret"))).toBe("secret");
  expect(await page.encrypt("secret")).toBe("");
  // Stored by an earlier release; sealed by a key store that has gone.
  expect(await page.decrypt(Buffer.from("密码").toString("base64"))).toBe("密码");
  // These bytes aren't UTF-8, so the strict decoder throws and the answer is "" rather than a
  // garbled password.
  expect(await page.decrypt(Buffer.from([1, 0xff, 0xc0]).toString("base64"))).toBe("");
  for (const each of [page, sealing])
    expect([await each.encrypt(""), await each.decrypt("")]).toEqual(["", ""]);
});
