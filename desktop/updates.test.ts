/*
 * Runs the updater against a local server that hands out a feed and a package, and looks at what
 * ends up among the installed versions. beforeEach sets up an installation of 1.9.0 and a package
 * of 1.10.0 anew. A test then changes `release`, `archive` or `sendArchive`, which the server
 * reads at each request.
 */
import { execFileSync } from "node:child_process";
import { createHash } from "node:crypto";
import { once } from "node:events";
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from "node:fs/promises";
import { createServer, type RequestListener, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import path from "node:path";
import { afterEach, beforeEach, expect, test } from "vitest";
import type { AppWindow } from "./shell.ts";
import { createUpdates, type Updates } from "./updates.ts";

let folder: string;
/**
 * Holds a folder for each version and the file `current`, which names the one to start.
 */
let versions: string;
let server: Server;
let address: string;
let archive: Buffer;
let release: { version: string; address: string; sha512: string };
/**
 * Counts every request except those for the feed, to show whether a download was even tried.
 */
let archiveRequests: number;
/** How the archive is sent. */
let sendArchive: RequestListener;
let updates: Updates;
let reports: unknown[][];

beforeEach(async () => {
  folder = await mkdtemp(path.join(tmpdir(), "updates-"));
  versions = path.join(folder, "installed", "versions");
  await mkdir(path.join(versions, "1.9.0"), { recursive: true });
  await writeFile(path.join(versions, "current"), "1.9.0\n");
  // Packed beside `installed`, so nothing of it shows up when a test lists the versions.
  archive = await pack("1.10.0");
  archiveRequests = 0;
  sendArchive = (_request, response) => void response.end(archive);
  server = createServer((request, response) => {
    if (request.url === "/feed.json") return void response.end(JSON.stringify(release));
    archiveRequests++;
    sendArchive(request, response);
  }).listen(0, "127.0.0.1");
  // Port 0 lets the system choose, so the address is known only from here on.
  await once(server, "listening");
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  // The relative address is resolved against the feed's. The sum belongs to this archive and stays
  // when a test exchanges the content.
  release = { version: "1.10.0", address: "package", sha512: sum(archive) };

  updates = createUpdates({
    feed: `${address}/feed.json`,
    version: "1.9.0",
    folder: path.join(versions, "1.9.0"),
    launcher: "App/start",
  });
  reports = [];
  updates.on("downloaded", (version) => reports.push(["downloaded", version]));
  updates.on("failed", (error) => reports.push(["failed", error.message]));
});

afterEach(async () => {
  server.closeAllConnections();
  server.close();
  await rm(folder, { recursive: true, force: true });
});

test("a newer version is downloaded once, and the next start takes it", async () => {
  expect(await updates.check()).toBe("1.10.0");
  await updates.download();
  expect(await readFile(path.join(versions, "current"), "utf8")).toBe("1.10.0\n");
  expect(await readFile(path.join(versions, "1.10.0", "program"), "utf8")).toBe("the program");
  expect((await readdir(versions)).toSorted()).toEqual(["1.10.0", "1.9.0", "current"]);

  // The version is in place already, so this reports it again without a second request for the
  // package.
  await updates.check();
  expect(reports).toEqual([
    ["downloaded", "1.10.0"],
    ["downloaded", "1.10.0"],
  ]);
  expect(archiveRequests).toBe(1);
});

test("when a window refuses to close, a later end doesn't start the application again", async () => {
  await updates.check();
  await updates.download();
  // Others may listen for the exit as well, so the count is compared with the one before and not
  // with zero.
  const listeners = process.listenerCount("exit");
  // A `quit` that returns while a window is left is what a refusal looks like.
  await updates.install({ quit: async () => {}, windows: () => [{} as AppWindow] });
  expect(process.listenerCount("exit")).toBe(listeners);
});

// In 1.8.11 the second number decides: 8 is below 9, whatever follows. `check` still answers the
// version; only the download is refused.
test.each(["1.9.0", "1.8.11"])("%s isn't downloaded over 1.9.0", async (version) => {
  release.version = version;
  expect(await updates.check()).toBe(version);
  await expect(updates.download()).rejects.toThrow();
  expect(archiveRequests).toBe(0);
});

/**
 * Refused for its plain http before a request is sent, so nothing has to answer there.
 */
const foreign = "http://192.0.2.1/package";
const refusals: [string, () => void, RegExp][] = [
  [
    "another content",
    () => {
      archive = Buffer.from("exchanged");
    },
    /isn't what was published/,
  ],
  [
    "half of the content",
    () => {
      // Announces the full length but cuts the connection once half is written. Destroying in the
      // callback lets that half go out first.
      sendArchive = (_request, response) => {
        response.setHeader("Content-Length", archive.length);
        response.write(archive.subarray(0, archive.length / 2), () => response.destroy());
      };
    },
    /aborted/,
  ],
  [
    "a redirect to an unprotected address",
    () => {
      sendArchive = (_request, response) => void response.writeHead(302, { Location: foreign }).end();
    },
    /isn't https/,
  ],
  [
    "a package without the version",
    () => {
      // The package still holds 1.10.0 and its sum is right, so only the missing folder for 1.11.0
      // can give it away.
      release.version = "1.11.0";
    },
    /1\.11\.0/,
  ],
];

test.each(refusals)("%s is refused and leaves nothing behind", async (_name, prepare, reason) => {
  prepare();
  await updates.check();
  await expect(updates.download()).rejects.toThrow(reason);
  // A failure is told twice, by the rejected promise and by one `failed` event with the same
  // reason.
  await expect.poll(() => reports).toEqual([["failed", expect.stringMatching(reason)]]);
  expect((await readdir(versions)).toSorted()).toEqual(["1.9.0", "current"]);
  expect(await readFile(path.join(versions, "current"), "utf8")).toBe("1.9.0\n");
});

// `check` itself must refuse these, before the package is asked for. The second version would lead
// out of the folder of versions, as it becomes a folder's name.
test.each([{ address: foreign }, { version: "../1.10.0" }, { sha512: "" }])(
  "a feed with %o is refused",
  async (part) => {
    Object.assign(release, part);
    await expect(updates.check()).rejects.toThrow();
    expect(archiveRequests).toBe(0);
  },
);

/**
 * The archive's paths begin with `App`, as tar runs in the folder above it: for 1.10.0 the program
 * is `App/versions/1.10.0/program`.
 */
async function pack(version: string): Promise<Buffer> {
  const program = path.join(folder, "App", "versions", version);
  await mkdir(program, { recursive: true });
  await writeFile(path.join(program, "program"), "the program");
  execFileSync("tar", ["-czf", "package", "App"], { cwd: folder });
  return readFile(path.join(folder, "package"));
}

function sum(content: Buffer): string {
  return createHash("sha512").update(content).digest("hex");
}
