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
  const remove = () => rmSync(folder, { recursive: true, force: true });
  try {
    await bundle(folder, "tests/main.ts");
  } catch (error) {
    remove();
    throw error;
  }
  project.provide("builtFolder", folder);
  return remove;
}
