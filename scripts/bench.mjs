import { spawnSync } from "node:child_process";
import { setUp } from "./setup.mjs";

// "npm run bench -- launch" measures only what has "launch" in its path.
setUp();
const command = ["node_modules/vitest/vitest.mjs", "run", "--config", "tests/bench/vitest.config.ts"];
const { status } = spawnSync(process.execPath, [...command, ...process.argv.slice(2)], {
  stdio: "inherit",
  env: { ...process.env, NODE_ENV: "production" },
});
process.exit(status ?? 1);
