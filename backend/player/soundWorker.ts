/*
 * Runs hearSound on the worker's data and posts the result back.
 */
import { parentPort, workerData } from "node:worker_threads";
import { hearSound } from "./hearSound.ts";

parentPort?.postMessage(hearSound(workerData));
