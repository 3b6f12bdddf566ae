import { homedir } from "node:os";
import path from "node:path";

let folder: string | null = null;

/** The folder that holds everything the application keeps for its user, or a path inside it. */
export function userDataPath(...parts: string[]): string {
  folder ??= process.env.TEMBLY_DATA ? path.resolve(process.env.TEMBLY_DATA) : usualFolder();
  return path.join(folder, ...parts);
}

export function setUserData(newFolder: string): void {
  folder = path.resolve(newFolder);
}

/** Where programs keep their users' data on this system. */
export function usualDataRoot(): string {
  const home = homedir();
  if (process.platform === "darwin") return path.join(home, "Library", "Application Support");
  if (process.platform === "win32") return process.env.APPDATA || path.join(home, "AppData", "Roaming");
  return process.env.XDG_CONFIG_HOME || path.join(home, ".config");
}

function usualFolder(): string {
  return path.join(usualDataRoot(), "Tembly");
}
