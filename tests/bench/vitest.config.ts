import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    include: ["tests/bench/*.bench.ts"],
    globalSetup: "scripts/bundleForTests.mjs",
    // One after another, with nothing beside them that takes the processor.
    fileParallelism: false,
    testTimeout: 120_000,
    // The figures are printed as they stand.
    disableConsoleIntercept: true,
  },
});
