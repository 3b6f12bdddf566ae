/*
 * Gathers the built application, its external packages and the Node binary running this script in
 * a temporary folder, archives that, and writes a feed with the archive's SHA-512. The temporary
 * folder is removed even when a step fails, and the digest is taken only once the archive is
 * complete. The functions below read the constants at the top, so these must be set before the
 * first call.
 */
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { cpSync, existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import path from "node:path";
import { parseArgs } from "node:util";
import { bundle } from "./bundle.mjs";
import { setUp } from "./setup.mjs";

// Writes an archive that runs without Node on systems like this one, and the feed by which running copies
// learn of it. In the archive, "versions" lies beside the launcher and holds a folder for each version.
const { values } = parseArgs({
  options: {
    version: { type: "string", default: JSON.parse(readFileSync("package.json", "utf8")).version },
    /** The address of the folder where archives and feeds are published. Without it, nothing is updated. */
    updates: { type: "string" },
    folder: { type: "string", default: "dist/packages" },
  },
});
const { version, updates, folder } = values;
const { platform, arch, execPath } = process;
/**
 * Paths inside the archive. The first part is the folder that gets archived; the directory part
 * decides where "versions" goes, on macOS Tembly.app/Contents/MacOS/versions.
 */
const launcher = {
  linux: "Tembly/tembly",
  darwin: "Tembly.app/Contents/MacOS/Tembly",
  win32: "Tembly/Tembly.vbs",
}[platform];
const archive = `tembly-${version}-${platform}-${arch}.${platform === "win32" ? "zip" : "tar.gz"}`;
const feed = `tembly-${platform}-${arch}.json`;

setUp();
// The running binary is copied into the package, so one linked against shared system libraries
// could fail on a computer without them.
if (Object.entries(process.config.variables).some(([name, on]) => name.startsWith("node_shared") && on)) {
  console.error("This Node needs libraries of this system. Please package with the one from nodejs.org.");
  process.exit(1);
}
mkdirSync(folder, { recursive: true });
const contents = mkdtempSync(path.join(folder, "contents-"));
try {
  cpSync(`scripts/launchers/${platform}`, contents, { recursive: true });
  const versions = path.join(contents, path.dirname(launcher), "versions");
  await writeProgram(path.join(versions, version));
  writeFileSync(path.join(versions, "current"), `${version}\n`);
  writeArchive();
} finally {
  rmSync(contents, { recursive: true, force: true });
}
const sha512 = createHash("sha512")
  .update(readFileSync(path.join(folder, archive)))
  .digest("hex");
writeFileSync(path.join(folder, feed), `${JSON.stringify({ version, address: archive, sha512 }, null, 2)}\n`);
console.log(`Written to ${folder}: ${archive} and ${feed}`);

async function writeProgram(program) {
  await bundle(path.join(program, "dist"));
  if (existsSync("engines")) cpSync("engines", path.join(program, "engines"), { recursive: true });
  const { loadConfigFromFile } = await import("vite");
  const { config } = await loadConfigFromFile({ command: "build" }, "vite.backend.config.ts");
  // The back end's build leaves these packages as imports, so they must be found in a node_modules
  // folder above it.
  for (const name of config.ssr.external) copyPackage(name, path.join(program, "node_modules"));
  cpSync(execPath, path.join(program, path.basename(execPath)));
  const license = nodeLicense();
  if (license) cpSync(license, path.join(program, "node-license.txt"));
  // Without --updates, updateFeed is undefined and JSON.stringify leaves it out. A trailing slash
  // is cut, so the joined address has just one.
  const about = {
    version,
    type: "module",
    launcher,
    updateFeed: updates && `${updates.replace(/\/$/, "")}/${feed}`,
  };
  writeFileSync(path.join(program, "package.json"), JSON.stringify(about, null, 2));
}

/** With the packages that it needs itself. Those for other systems aren't installed. */
function copyPackage(name, target) {
  const source = path.join("node_modules", name);
  // Optional packages may be absent. The second check also ends cycles, because a package is
  // copied before its dependencies are visited.
  if (!existsSync(source) || existsSync(path.join(target, name))) return;
  cpSync(source, path.join(target, name), {
    recursive: true,
    // Leaves out source maps and type declarations, such as index.js.map and index.d.mts.
    filter: (file) => !/\.(map|d\.[cm]?ts)$/.test(file),
  });
  const { dependencies, optionalDependencies } = JSON.parse(
    readFileSync(path.join(source, "package.json"), "utf8"),
  );
  for (const other of Object.keys({ ...dependencies, ...optionalDependencies })) copyPackage(other, target);
}

/** Where Node's installers put it. */
function nodeLicense() {
  const home = path.dirname(execPath);
  return ["LICENSE", "../LICENSE", "../share/doc/node/LICENSE", "../share/doc/nodejs/LICENSE"]
    .map((file) => path.join(home, file))
    .find(existsSync);
}

function writeArchive() {
  const top = launcher.split("/")[0];
  // With -a, tar picks the format from the archive's suffix. It runs inside the contents folder to
  // keep the stored paths relative, so the output path must be absolute.
  const { status, error } = spawnSync("tar", ["-a", "-cf", path.resolve(folder, archive), top], {
    cwd: contents,
    stdio: "inherit",
  });
  // If tar could not be started, status is null and error tells why; if tar itself failed, error
  // is undefined.
  if (status !== 0) throw error ?? new Error("The archive could not be written");
}
