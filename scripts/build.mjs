/*
 * Installs what is missing, then builds into dist, changed or not.
 */
import { bundle } from "./bundle.mjs";
import { setUp } from "./setup.mjs";

setUp();
await bundle("dist");
