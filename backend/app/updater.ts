import path from "node:path";
import { updater } from "../../bridge/app.ts";
import { messageOf } from "../../common/result.ts";
import type { Shell } from "../../desktop/shell.ts";
import { createUpdates, type Updates } from "../../desktop/updates.ts";
import { about, appPath } from "./appFiles.ts";
import { type Operation, serve, tell } from "./operations.ts";

/** Finds, downloads and installs newer versions, when a page asks. Without updates, nothing happens. */
export function updaterOperations(shell: Shell, updates: Updates | null = packagedUpdates()): Operation[] {
  const notices = updater.on.events;
  const tellError = (error: unknown) => {
    for (const window of shell.windows()) tell(window, notices.error, messageOf(error).slice(0, 300));
  };

  updates?.on("progress", ({ percent, bytesPerSecond }) => {
    const progress = { percent: Math.round(percent), bytesPerSecond };
    for (const window of shell.windows()) tell(window, notices.progress, progress);
  });
  updates?.on("downloaded", (version) => {
    for (const window of shell.windows()) tell(window, notices.downloaded, { version });
  });
  updates?.on("failed", tellError);

  return serve(updater, {
    async check() {
      try {
        const version = await updates?.check();
        return version && version !== about.version ? { version } : null;
      } catch (error) {
        console.error("Looking for a newer version failed:", messageOf(error).slice(0, 200));
        return null;
      }
    },
    async download() {
      if (!updates) return false;
      try {
        await updates.download();
        return true;
      } catch (error) {
        tellError(error);
        return false;
      }
    },
    install() {
      // The page has its answer before the end begins.
      setImmediate(() => updates?.install(shell).catch(tellError));
    },
  });
}

/** Null for a copy that isn't packaged, or was packaged without a place where updates are published. */
function packagedUpdates(): Updates | null {
  const { version, launcher, updateFeed } = about;
  if (!launcher || !updateFeed) return null;
  return createUpdates({ feed: updateFeed, version, folder: path.resolve(appPath()), launcher });
}
