import { spawn } from "node:child_process";
import { once } from "node:events";
import path from "node:path";
import type { Readable } from "node:stream";
import { Worker } from "node:worker_threads";
import type { Waveform } from "../../bridge/player.ts";
import { ffmpegPath } from "../process/tools.ts";
import { BUCKET, type Heard, OVERLAP, type Piece } from "./hearSound.ts";
import { medianSmooth, PITCH_HOP, SR } from "./pitch.ts";

/** Decodes the sound of a local media file, and hears it at the same time. */
export async function extract(file: string): Promise<Waveform> {
  const timeLimit = AbortSignal.timeout(TIME_LIMIT_MS);
  // "file:" keeps FFmpeg from taking a path for an address or an option.
  const input = ["-v", "error", "-i", `file:${file}`];
  // Unless told otherwise, it writes every few samples on their own.
  const output = ["-ac", "1", "-ar", `${SR}`, "-f", "s16le", "-flush_packets", "0", "-"];
  const decoder = spawn(ffmpegPath(), [...input, ...output], {
    stdio: ["ignore", "pipe", "pipe"],
    windowsHide: true,
    signal: timeLimit,
    killSignal: "SIGKILL",
  });
  let complaint = "";
  decoder.stderr.setEncoding("utf8").on("data", (text: string) => {
    complaint = (complaint + text).slice(0, 300);
  });
  const [[code, killedBy], heard] = await Promise.all([
    once(decoder, "close").catch((error: unknown) => {
      throw timeLimit.aborted ? new Error(`Decoding took longer than ${TIME_LIMIT_MS / 1000} s`) : error;
    }),
    hearAll(decoder.stdout),
  ]);
  if (killedBy || heard.sampleCount === 0) {
    throw new Error(`The decoder gave no sound (exit code ${code ?? killedBy}): ${complaint}`);
  }
  return waveformOf(heard);
}

const TIME_LIMIT_MS = 60_000;
/** Samples that are heard together: a minute. */
const PIECE = 60 * SR;
const WORKERS = 2;

interface HeardSound {
  sampleCount: number;
  pieces: Heard[];
}

function waveformOf({ sampleCount, pieces }: HeardSound): Waveform {
  const peaks = pieces.flatMap((piece) => [...piece.peaks]);
  const loudest = peaks.reduce((a, b) => Math.max(a, b), 0.0001);
  return {
    step: BUCKET / SR,
    duration: sampleCount / SR,
    levels: peaks.map((peak) => Math.round((peak / loudest) * 1000) / 1000),
    pitch: medianSmooth(pieces.flatMap((piece) => [...piece.pitch])),
    pitchStep: PITCH_HOP / SR,
  };
}

/** Shares the pieces out among workers, of which each has one at a time. */
async function hearAll(stream: Readable): Promise<HeardSound> {
  const workers = Array.from(
    { length: WORKERS },
    () => new Worker(path.join(import.meta.dirname, "soundWorker.js")),
  );
  try {
    const heard: Promise<Heard>[] = [];
    let sampleCount = 0;
    for await (const piece of piecesOf(stream)) {
      await heard.at(-WORKERS);
      heard.push(hear(workers[heard.length % WORKERS] as Worker, piece));
      sampleCount += piece.own;
    }
    return { sampleCount, pieces: await Promise.all(heard) };
  } finally {
    for (const worker of workers) void worker.terminate();
  }
}

async function hear(worker: Worker, piece: Piece): Promise<Heard> {
  worker.postMessage(piece);
  const [heard] = await once(worker, "message");
  return heard;
}

/** Cuts a stream of 16-bit samples, which come in chunks of any length. */
async function* piecesOf(stream: Readable): AsyncGenerator<Piece> {
  const samples = new Int16Array(PIECE + OVERLAP);
  const bytes = Buffer.from(samples.buffer);
  let filled = 0;
  for await (const chunk of stream as AsyncIterable<Buffer>) {
    for (let at = 0; at < chunk.length; ) {
      const copied = chunk.copy(bytes, filled, at);
      at += copied;
      filled += copied;
      if (filled < bytes.length) continue;
      yield { samples, own: PIECE };
      samples.copyWithin(0, PIECE);
      filled = 2 * OVERLAP;
    }
  }
  const left = Math.floor(filled / 2);
  if (left > 0) yield { samples: samples.slice(0, left), own: left };
}
