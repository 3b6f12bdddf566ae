/*
 * Gets a file's waveform in a worker thread and posts its JSON bytes back.
 */
import { parentPort, workerData } from "node:worker_threads";
import { setUserData } from "../app/userData.ts";
import { getWaveform } from "./waveform.ts";

export interface WaveformTask {
  file: string;
  userData: string;
}

const { file, userData } = workerData as WaveformTask;
// A worker has its own module state, so the folder must be set before getWaveform builds the cache
// path.
setUserData(userData);
/**
 * The copy has a buffer to itself, which can be transferred; a small Buffer may share its memory
 * with others.
 */
const waveform = new Uint8Array(await getWaveform(file));
parentPort?.postMessage(waveform, [waveform.buffer]);
