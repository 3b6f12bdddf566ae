import { spawn } from "node:child_process";
import { existsSync } from "node:fs";
import { homedir } from "node:os";
import path from "node:path";
import { pathToFileURL } from "node:url";

/** Opens a web address in the user's own browser; anything else is left alone. */
export function openExternal(address: string): void {
  const url = URL.canParse(address) ? new URL(address) : null;
  if (url?.protocol !== "http:" && url?.protocol !== "https:") return;
  if (process.platform === "darwin") run("open", [url.href]);
  else if (process.platform === "win32") run("rundll32", ["url.dll,FileProtocolHandler", url.href]);
  else run("xdg-open", [url.href]);
}

/**
 * Shows a file in the system's file manager, selected where the system can do that. When it has gone, the
 * nearest folder that is left opens in its place.
 */
export function showInFolder(file: string): void {
  const full = path.resolve(file);
  if (!existsSync(full)) openFolder(nearestFolder(full));
  else if (process.platform === "darwin") run("open", ["-R", full]);
  else if (process.platform === "win32") run("explorer", [`/select,"${full}"`], { verbatim: true });
  else {
    const fileManager = ["--dest=org.freedesktop.FileManager1", "--type=method_call", "--print-reply"];
    const show = ["/org/freedesktop/FileManager1", "org.freedesktop.FileManager1.ShowItems"];
    const items = [`array:string:${pathToFileURL(full).href.replaceAll(",", "%2C")}`, "string:"];
    run("dbus-send", [...fileManager, ...show, ...items], { failed: () => openFolder(path.dirname(full)) });
  }
}

function openFolder(folder: string): void {
  if (process.platform === "darwin") run("open", ["-a", "Finder", folder]);
  else if (process.platform === "win32") run("explorer", [`"${folder}"`], { verbatim: true });
  else run("xdg-open", [folder]);
}

/** The user's own folder when nothing is left, not even the drive. */
function nearestFolder(missing: string): string {
  const parent = path.dirname(missing);
  if (parent === missing) return homedir();
  return existsSync(parent) ? parent : nearestFolder(parent);
}

function run(
  program: string,
  args: string[],
  options: { verbatim?: boolean; failed?: () => void } = {},
): void {
  const child = spawn(program, args, {
    stdio: "ignore",
    detached: true,
    windowsVerbatimArguments: options.verbatim ?? false,
  });
  const failed = options.failed ?? (() => console.error(`${program} could not be run`));
  child.on("error", failed);
  if (options.failed) child.on("exit", (code) => code !== 0 && options.failed?.());
  child.unref();
}
