import { homedir } from "node:os";
import path from "node:path";

let folder: string | null = null;

/** The folder that holds everything the application keeps for its user, or a path inside it. */
export function userDataPath(...parts: string[]): string {
  return path.join(folder ?? usualFolder(), ...parts);
}

export function setUserData(newFolder: string): void {
  folder = path.resolve(newFolder);
}

function usualFolder(): string {
  const { TEMBLY_DATA, APPDATA, XDG_CONFIG_HOME } = process.env;
  if (TEMBLY_DATA) return path.resolve(TEMBLY_DATA);
  const home = homedir();
  if (process.platform === "darwin") return path.join(home, "Library", "Application Support", "Tembly");
  if (process.platform === "win32")
    return path.join(APPDATA || path.join(home, "AppData", "Roaming"), "Tembly");
  return path.join(XDG_CONFIG_HOME || path.join(home, ".config"), "Tembly");
}
