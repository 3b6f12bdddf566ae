/*
 * Tells an identifier for this device and the folder for downloads. Both come from the system, by
 * a command or a file that depends on the platform, and both have a fallback, so a command that
 * fails or a file that is missing never reaches the caller as an exception. The identifier is
 * formed once and kept for the run, even when it is the fallback; the folder is looked up at each
 * call.
 */
import { execFileSync } from "node:child_process";
import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import { homedir } from "node:os";
import path from "node:path";
import { NO_MACHINE_ID } from "../../common/device.ts";

let known: string | undefined;

/** Stands for this device, the same in every run. The system's own identifier can't be read from it. */
export function machineId(): string {
  known ??= formMachineId();
  return known;
}

export function downloadsDir(): string {
  return namedDownloadsDir() ?? path.join(homedir(), "Downloads");
}

function formMachineId(): string {
  try {
    const id = systemId()?.trim();
    // An empty identifier counts as none. A change to the prefix or the length would give every
    // device a new identity.
    return id ? createHash("sha256").update(`tembly:${id}`).digest("hex").slice(0, 32) : NO_MACHINE_ID;
  } catch {
    return NO_MACHINE_ID;
  }
}

function systemId(): string | undefined {
  if (process.platform === "win32") {
    return registryValue("HKLM\\SOFTWARE\\Microsoft\\Cryptography", "MachineGuid");
  }
  if (process.platform === "darwin") {
    const device = execFileSync("ioreg", ["-rd1", "-c", "IOPlatformExpertDevice"], { encoding: "utf8" });
    return /"IOPlatformUUID" = "([^"]+)"/.exec(device)?.[1];
  }
  return readFileSync("/etc/machine-id", "utf8");
}

/** The folder that the user chose in the system's settings, where the system has such a setting. */
function namedDownloadsDir(): string | undefined {
  try {
    if (process.platform === "win32") {
      const folders = "HKCU\\Software\\Microsoft\\Windows\\CurrentVersion\\Explorer\\Shell Folders";
      return registryValue(folders, "{374DE290-123F-4565-9164-39C4925E467B}");
    }
    if (process.platform === "linux") {
      const config = process.env.XDG_CONFIG_HOME || path.join(homedir(), ".config");
      const folders = readFileSync(path.join(config, "user-dirs.dirs"), "utf8");
      // With the home folder /home/me, the line XDG_DOWNLOAD_DIR="$HOME/Loads" gives
      // /home/me/Loads.
      return /^XDG_DOWNLOAD_DIR="(.+)"/m.exec(folders)?.[1]?.replace("$HOME", homedir());
    }
  } catch {
    // The usual folder serves.
  }
  return undefined;
}

function registryValue(key: string, name: string): string | undefined {
  const answer = execFileSync("reg", ["query", key, "/v", name], { encoding: "utf8", windowsHide: true });
  // Takes all that follows the type on its line, so a path with spaces stays whole. For a missing
  // value reg fails and execFileSync throws, which both callers catch.
  return /REG_\w+\s+(.+)/.exec(answer)?.[1]?.trim();
}
