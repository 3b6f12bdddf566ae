import { spawnSync } from "node:child_process";
import { setUp } from "./setup.mjs";

// What follows "npm test --" goes to the test runner: "npm test -- library" runs what has "library" in its path.
setUp();
const failed = [
  ["type check", "node_modules/typescript/bin/tsc", "--project", "."],
  ["lint", "node_modules/@biomejs/biome/bin/biome", "check", "."],
  ["tests", "node_modules/vitest/vitest.mjs", "run", ...process.argv.slice(2)],
].filter(([, ...command]) => spawnSync(process.execPath, command, { stdio: "inherit" }).status !== 0);

if (failed.length > 0) {
  console.error(`Failed: ${failed.map(([name]) => name).join(", ")}`);
  process.exit(1);
}
