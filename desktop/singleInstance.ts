import { createHash } from "node:crypto";
import { mkdir, rm, rmdir, stat } from "node:fs/promises";
import { connect, createServer, type Server } from "node:net";
import { tmpdir } from "node:os";
import path from "node:path";
import { setTimeout as sleep } from "node:timers/promises";

/** The system's limit for a socket's path is 103 bytes at the least. */
const longestSocketPath = 103;
const abandonedAfter = 5000;

/**
 * Makes this process the one instance that uses the folder. When another process holds it already, that
 * one hears of this launch and the answer is null.
 */
export async function claimInstance(
  folder: string,
  onLaunch: () => void,
): Promise<{ release(): void } | null> {
  const address = addressFor(path.resolve(folder));
  for (;;) {
    const server = await listen(address, onLaunch);
    if (server) return { release: () => void server.close() };
    if (await knock(address)) return null;
    await removeAbandoned(address);
  }
}

function addressFor(folder: string): string {
  const hash = createHash("sha256").update(folder).digest("hex").slice(0, 32);
  if (process.platform === "win32") return `\\\\.\\pipe\\${hash}`;
  const address = path.join(folder, "instance.sock");
  return Buffer.byteLength(address) <= longestSocketPath ? address : path.join(tmpdir(), `${hash}.sock`);
}

/** Null when the address is taken. */
function listen(address: string, onLaunch: () => void): Promise<Server | null> {
  return new Promise((resolve, reject) => {
    const server = createServer((launch) => {
      launch.on("error", () => {});
      launch.destroy();
      onLaunch();
    });
    server.once("error", (error: NodeJS.ErrnoException) =>
      error.code === "EADDRINUSE" ? resolve(null) : reject(error),
    );
    server.listen(address, () => resolve(server.unref()));
  });
}

/** Tells the holder of the address that it was launched again; false when nobody is there. */
function knock(address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const socket = connect(address, () => {
      socket.destroy();
      resolve(true);
    });
    socket.once("error", () => resolve(false));
  });
}

/**
 * Removes the socket of a process that was killed. Only one process at a time may do so: else a second one
 * could remove the socket that the first has just put in its place.
 */
async function removeAbandoned(address: string): Promise<void> {
  if (process.platform === "win32") return sleep(20);
  const turn = `${address}.removal`;
  try {
    await mkdir(turn);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== "EEXIST") throw error;
    const since = await stat(turn).catch(() => null);
    if (since && Date.now() - since.mtimeMs > abandonedAfter) await rmdir(turn).catch(() => {});
    return sleep(20);
  }
  try {
    if (!(await knock(address))) await rm(address, { force: true });
  } finally {
    await rmdir(turn).catch(() => {});
  }
}
