import { mkdir, rmdir } from "node:fs/promises";
import path from "node:path";
import { type WebDavConfig, webdav } from "../../bridge/library.ts";
import { messageOf } from "../../common/result.ts";
import type { Secrets } from "../../desktop/shell.ts";
import { type Operation, serve } from "../app/operations.ts";
import { uniquePath } from "./newVideos.ts";
import { importCacheFolder } from "./ownFiles.ts";
import { webdavDownload, webdavList } from "./webdavClient.ts";
import { lastName } from "./webdavListing.ts";

export function webdavOperations(secrets: Secrets): Operation[] {
  return serve(webdav, {
    list: async (_from, config, remotePath) => {
      try {
        return { ok: true, entries: await webdavList(config, remotePath) };
      } catch (error) {
        return { ok: false, error: messageOf(error) };
      }
    },
    download: (_from, config, remotePaths) => downloadAll(config, remotePaths),
    encrypt: (_from, password) => seal(password, secrets),
    decrypt: (_from, stored) => unseal(stored, secrets),
  });
}

/** Answers the local copies of the files that arrived. */
async function downloadAll(config: WebDavConfig, remotePaths: string[]): Promise<string[]> {
  const folder = await newDownloadFolder();
  const arrived: string[] = [];
  for (const remotePath of remotePaths) {
    // Several may have one name here: from different folders, or where this system knows fewer characters.
    const file = uniquePath(path.join(folder, localName(remotePath) ?? `f_${arrived.length}`), []);
    await webdavDownload(config, remotePath, file).then(
      () => arrived.push(file),
      // Its message alone: some errors hold the whole address, where a password may stand.
      (error: Error) => console.error("A WebDAV download failed:", error.message),
    );
  }
  if (arrived.length === 0) await rmdir(folder).catch(() => {});
  return arrived;
}

async function newDownloadFolder(): Promise<string> {
  await mkdir(importCacheFolder(), { recursive: true });
  for (let time = Date.now(); ; time++) {
    const folder = path.join(importCacheFolder(), `webdav_${time.toString(36)}`);
    try {
      await mkdir(folder);
      return folder;
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== "EEXIST") throw error;
    }
  }
}

/** The server's own name for the file, as far as it is one here; it never leads out of a folder. */
function localName(remotePath: string): string | null {
  let name = path.basename(lastName(remotePath));
  if (process.platform === "win32") name = name.replace(/[<>:"|?*]/g, "_");
  return ["", ".", ".."].includes(name) ? null : name;
}

/** "" where the system has no key store: the learner then types the password again each time. */
function seal(password: string, secrets: Secrets): string {
  try {
    return password && secrets.encrypt(password);
  } catch {
    return "";
  }
}

function unseal(stored: string, secrets: Secrets): string {
  try {
    return stored && secrets.decrypt(stored);
  } catch {
    return plainBase64(stored);
  }
}

/** Earlier releases stored the password like this where there was no key store. */
function plainBase64(stored: string): string {
  try {
    return new TextDecoder("utf-8", { fatal: true }).decode(Buffer.from(stored, "base64"));
  } catch {
    return "";
  }
}
