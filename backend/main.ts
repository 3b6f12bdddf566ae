/*
 * Runs start and waits for it, so its rejection fails this module.
 */
import { start } from "./app/start.ts";

await start();
