import { readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import path from "node:path";

/** Builds the pages and the back end into a folder; `entry` is what the back end starts with. */
export async function bundle(folder, entry = "backend/main.ts") {
  const { build } = await import("vite");
  const common = { logLevel: "warn" };
  // Of the packages that go into the files.
  const license = { fileName: "licenses.md" };
  await Promise.all([
    build({ ...common, build: { license, outDir: path.resolve(folder, "pages") } }),
    build({
      ...common,
      configFile: "vite.backend.config.ts",
      build: {
        license,
        outDir: path.resolve(folder, "backend"),
        rolldownOptions: { input: { main: entry } },
      },
    }),
  ]);
}

/** Builds the application into dist/ when a source has changed since the last time. */
export async function bundleIfChanged() {
  const state = sourceState();
  if (state === readBuiltState()) return;
  console.log("Building Tembly …");
  await bundle("dist");
  writeFileSync(stateFile, state);
}

const stateFile = "dist/built-from.txt";

function readBuiltState() {
  try {
    return readFileSync(stateFile, "utf8");
  } catch {
    return null;
  }
}

/** Every source with its size and time of change, as text. */
function sourceState() {
  const folders = ["desktop", "common", "bridge", "backend", "frontend"];
  const inFolders = folders.flatMap((folder) =>
    readdirSync(folder, { recursive: true }).map((file) => path.join(folder, file)),
  );
  return [...inFolders, "package-lock.json", "vite.config.ts", "vite.backend.config.ts"]
    .map((file) => [file, statSync(file)])
    .filter(([file, stat]) => stat.isFile() && !/\.test\.tsx?$/.test(file))
    .map(([file, stat]) => `${file} ${stat.size} ${stat.mtimeMs}`)
    .join("\n");
}
