import { mkdirSync, mkdtempSync, rmSync } from "node:fs";
import path from "node:path";
import { bundle } from "./bundle.mjs";

/**
 * Builds the application for one run of the test runner, in a folder of its own: what is tested is always
 * the current source, and runs side by side don't disturb each other.
 */
export async function setup(project) {
  mkdirSync("dist", { recursive: true });
  const folder = mkdtempSync(path.resolve("dist/test-"));
  project.provide("builtFolder", folder);
  try {
    await bundle(folder, "tests/main.ts");
  } catch (error) {
    // Tests that don't need the application run all the same.
    project.provide("buildError", error.message);
  }
  return () => rmSync(folder, { recursive: true, force: true });
}
