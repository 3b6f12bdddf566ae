/*
 * Reads a whole 1 GB file over HTTP from the app's media address and from a small Node server that
 * pipes the same file, and compares the speeds. The bare server runs in a process of its own, so
 * it doesn't share this test's event loop. speed does the reading for both, in turns, and checks
 * that every byte came.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { truncate, writeFile } from "node:fs/promises";
import { get, type IncomingMessage } from "node:http";
import path from "node:path";
import { expect } from "vitest";
import { test } from "../app.ts";
import { median, report } from "./figure.ts";

const megabytes = 1024;

test("a 1 GB video through its media address, against a bare file stream", async ({ app }) => {
  const file = path.join(app.folder, "film.mp4");
  await writeFile(file, "");
  // Lengthens the empty file with zeros, which needs no gigabyte of data written by the test.
  await truncate(file, megabytes * 1024 ** 2);
  const address = await app.page.evaluate(
    (name) => globalThis.desktop.mediaSource(`media://local/${encodeURIComponent(name)}`),
    file,
  );
  const server = spawn(process.execPath, ["-e", bareServer, file]);
  // The server prints its port once it listens, so this waits for its start too.
  const [port] = await once(server.stdout, "data");

  const ours: number[] = [];
  const bare: number[] = [];
  for (let round = 0; round < 5; round++) {
    ours.push(await speed(address));
    bare.push(await speed(`http://127.0.0.1:${port}/`));
  }
  server.kill();
  report("Reading a video", {
    ours: median(ours),
    bare: median(bare),
    unit: "MB/s",
    limit: { atLeast: 0.8 },
  });
});

/**
 * Under node -e there is no script path, so argv[1] is already the film.
 */
const bareServer = `
  const server = require("http").createServer((_, response) =>
    require("fs").createReadStream(process.argv[1]).pipe(response));
  server.listen(0, "127.0.0.1", () => process.stdout.write(String(server.address().port)));`;

async function speed(address: string): Promise<number> {
  const start = performance.now();
  const [response] = (await once(get(address, { agent: false }), "response")) as [IncomingMessage];
  let bytes = 0;
  // The chunks are counted and dropped. Without this listener the response would not flow, and
  // "end" would never come.
  response.on("data", (chunk: Buffer) => {
    bytes += chunk.length;
  });
  await once(response, "end");
  expect(bytes).toBe(megabytes * 1024 ** 2);
  // 1,024 MB in 512 ms makes 2,000 MB/s.
  return (megabytes * 1000) / (performance.now() - start);
}
