import { parentPort } from "node:worker_threads";
import { hearSound, type Piece } from "./hearSound.ts";

parentPort?.on("message", (piece: Piece) => parentPort?.postMessage(hearSound(piece)));
