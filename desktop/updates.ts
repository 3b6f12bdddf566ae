import { execFile, spawn } from "node:child_process";
import { EventEmitter } from "node:events";
import { mkdir, open, readdir, readFile, rename, rm, writeFile } from "node:fs/promises";
import path from "node:path";
import { promisify } from "node:util";
import type { Off, Shell } from "./shell.ts";
import { type DownloadProgress, fetchPackage, type Release, readFeed } from "./updateFeed.ts";

/**
 * Brings newer versions of a packaged application. In a package, a folder "versions" lies beside the launcher.
 * It holds each version in a folder of its name, and a file "current" that names the one to start.
 */
export interface Updates {
  /** Answers the published version. When that is newer, its download starts, unless it is here already. */
  check(): Promise<string>;
  /** Brings what the last check found; the next start takes it. Waits for a download that is under way. */
  download(): Promise<void>;
  /** Quits, unless a window refuses, and starts the downloaded version. Does nothing when there is none. */
  install(shell: Pick<Shell, "quit" | "windows">): Promise<void>;
  on(event: "progress", listener: (progress: DownloadProgress) => void): Off;
  on(event: "downloaded", listener: (version: string) => void): Off;
  /** A download that a check had started has failed. */
  on(event: "failed", listener: (error: Error) => void): Off;
}

export interface UpdatesOptions {
  /** The address of the file that describes the newest package. */
  feed: string;
  /** The running version, and the folder that holds it. */
  version: string;
  folder: string;
  /** Where a package holds its launcher. */
  launcher: string;
}

export function createUpdates({ feed, version, folder, launcher }: UpdatesOptions): Updates {
  const versions = path.dirname(folder);
  const incoming = path.join(versions, "incoming");
  const events = new EventEmitter();
  const tidied = removeOldVersions(versions, version);
  let found: Release | undefined;
  let ready: Release | undefined;
  let running: Promise<void> | undefined;

  async function download(): Promise<void> {
    if (!found) throw new Error("No update has been found");
    if (found.sha512 === ready?.sha512) return;
    running ??= bring(found).finally(() => {
      running = undefined;
    });
    await running;
  }

  async function bring(release: Release): Promise<void> {
    await tidied;
    try {
      const unpacked = path.join(incoming, "unpacked");
      await mkdir(unpacked, { recursive: true });
      await fetchPackage(release, path.join(incoming, "package"), (now) => events.emit("progress", now));
      // "o": the files belong to whoever runs this, not to whom the package names.
      await promisify(execFile)("tar", ["-xof", "package", "-C", "unpacked"], { cwd: incoming });
      const program = path.join(unpacked, path.dirname(launcher), "versions", release.version);
      await flush(program);
      await rm(path.join(versions, release.version), { recursive: true, force: true });
      await rename(program, path.join(versions, release.version));
      await writeFile(path.join(incoming, "current"), `${release.version}\n`, { flush: true });
      await rename(path.join(incoming, "current"), path.join(versions, "current"));
    } finally {
      await rm(incoming, { recursive: true, force: true });
    }
    ready = release;
    events.emit("downloaded", release.version);
  }

  function restart(): void {
    const file = path.join(path.dirname(versions), path.basename(launcher));
    const [program, ...args] = process.platform === "win32" ? ["wscript.exe", file] : [file];
    spawn(program, args, { detached: true, stdio: "ignore" }).unref();
  }

  return {
    async check() {
      const published = await readFeed(new URL(feed));
      found = isNewer(published.version, version) ? published : undefined;
      if (found && found.sha512 === ready?.sha512) events.emit("downloaded", found.version);
      else if (found && !running) download().catch((error) => events.emit("failed", error));
      return published.version;
    },
    download,
    async install(shell) {
      if (!ready) return;
      // At the very end, when nothing of this run writes any more.
      process.off("exit", restart).once("exit", restart);
      await shell.quit();
      if (shell.windows().length > 0) process.off("exit", restart);
    },
    on(event: string, listener: (...args: never[]) => void) {
      events.on(event, listener as () => void);
      return () => events.off(event, listener as () => void);
    },
  };
}

function isNewer(version: string, than: string): boolean {
  return version.localeCompare(than, "en", { numeric: true }) > 0;
}

async function removeOldVersions(versions: string, running: string): Promise<void> {
  try {
    const current = (await readFile(path.join(versions, "current"), "utf8")).trim();
    for (const name of await readdir(versions)) {
      if (["current", current, running].includes(name)) continue;
      await rm(path.join(versions, name), { recursive: true, force: true });
    }
  } catch {
    // The next start tries again.
  }
}

/** Has every file of a folder on disk before something relies on them. */
async function flush(folder: string): Promise<void> {
  for (const entry of await readdir(folder, { recursive: true, withFileTypes: true })) {
    if (!entry.isFile()) continue;
    // Windows flushes only what is open for writing, which elsewhere a read-only file refuses.
    const mode = process.platform === "win32" ? "r+" : "r";
    const file = await open(path.join(entry.parentPath, entry.name), mode);
    await file.sync().finally(() => file.close());
  }
}
