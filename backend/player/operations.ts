/*
 * Answers a request for a waveform by starting a new worker thread for the file and waiting for
 * its first message, which keeps the long work off this thread.
 */
import { once } from "node:events";
import path from "node:path";
import { Worker } from "node:worker_threads";
import { audio } from "../../bridge/player.ts";
import { JsonText } from "../../desktop/jsonText.ts";
import { type Operation, serve } from "../app/operations.ts";
import { userDataPath } from "../app/userData.ts";
import type { WaveformTask } from "./waveformWorker.ts";

export const playerOperations: Operation[] = serve(audio, {
  waveform: (_from, file) => waveformInWorker(file),
});

async function waveformInWorker(file: string): Promise<JsonText> {
  const workerData: WaveformTask = { file, userData: userDataPath() };
  const worker = new Worker(path.join(import.meta.dirname, "waveformWorker.js"), { workerData });
  // An error that the worker doesn't catch makes `once` reject, and so fails the request.
  const [waveform] = await once(worker, "message");
  return new JsonText(waveform);
}
