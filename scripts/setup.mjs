import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import path from "node:path";

/** Installs what is missing: first the packages, then the programs that Tembly runs. */
export function setUp() {
  if (!packagesAreInstalled()) installPackages();
  installPrograms();
}

/** Whether every package is there in the version of the lock file. */
function packagesAreInstalled() {
  if (!existsSync("node_modules/.package-lock.json")) return false;
  const installed = readPackages("node_modules/.package-lock.json");
  return Object.entries(readPackages("package-lock.json")).every(
    ([folder, wanted]) => folder === "" || wanted.optional || installed[folder]?.version === wanted.version,
  );
}

function readPackages(lockFile) {
  return JSON.parse(readFileSync(lockFile, "utf8")).packages;
}

function installPackages() {
  console.log("Installing packages …");
  const { status } = spawnSync("npm ci --no-audit --no-fund", { shell: true, stdio: "inherit" });
  if (status !== 0) {
    console.error("The packages could not be installed; npm says above why.");
    process.exit(1);
  }
}

/** What Tembly needs beside Node: how to see that it is there, and the Debian packages that bring it. */
const ffmpeg = {
  name: "FFmpeg",
  packages: ["ffmpeg"],
  isThere: () => isOnPath("ffmpeg") || Boolean(process.env.TEMBLY_FFMPEG),
};
const linuxPrograms = [
  {
    name: "Chromium",
    packages: ["chromium"],
    // The names by which desktop/browser.ts finds a browser.
    isThere: () =>
      Boolean(process.env.CHROME_PATH) ||
      ["chromium", "chromium-browser", "google-chrome-stable", "google-chrome"].some(isOnPath) ||
      ["microsoft-edge-stable", "microsoft-edge"].some(isOnPath),
  },
  ffmpeg,
  { name: "zenity", packages: ["zenity"], isThere: () => isOnPath("zenity") },
  {
    name: "Chinese fonts",
    packages: ["fontconfig", "fonts-noto-cjk", "fonts-urw-base35"],
    isThere: () => Boolean(spawnSync("fc-list", [":lang=zh-cn"], { encoding: "utf8" }).stdout),
  },
];

/** On macOS and Windows the application itself finds the browser, or says that there is none. */
function installPrograms() {
  const missing = (process.platform === "linux" ? linuxPrograms : [ffmpeg]).filter((it) => !it.isThere());
  if (missing.length === 0) return;
  const names = missing.map((program) => program.name).join(", ");
  const packages = missing.flatMap((program) => program.packages);
  if (isOnPath("apt-get") && process.getuid?.() === 0) {
    console.log(`Installing ${names} …`);
    if (aptGet("update") && aptGet("install", "--yes", "--no-install-recommends", ...packages)) return;
  }
  console.error(`Tembly needs ${names}. Please install ${howToInstall(packages)}`);
}

function howToInstall(packages) {
  if (isOnPath("apt-get")) return `with: sudo apt-get install ${packages.join(" ")}`;
  if (process.platform === "darwin") return "it with: brew install ffmpeg";
  if (process.platform === "win32") return "it with: winget install ffmpeg";
  return "what is missing with your system's package manager.";
}

function aptGet(...args) {
  const { status } = spawnSync("apt-get", ["--quiet", "-o", "DPkg::Lock::Timeout=300", ...args], {
    stdio: "inherit",
    env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" },
  });
  return status === 0;
}

function isOnPath(command) {
  const file = process.platform === "win32" ? `${command}.exe` : command;
  return process.env.PATH.split(path.delimiter).some((folder) => existsSync(path.join(folder, file)));
}
