import { spawn } from "node:child_process";
import { randomUUID } from "node:crypto";
import { once } from "node:events";
import { open, rm, stat } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { Worker } from "node:worker_threads";
import type { Waveform } from "../../bridge/player.ts";
import { ffmpegPath } from "../process/tools.ts";
import { BUCKET, type Heard, type SoundPart } from "./hearSound.ts";
import { medianSmooth, PITCH_HOP, SR } from "./pitch.ts";

/** Decodes the sound of a local media file and hears it. */
export async function extract(file: string): Promise<Waveform> {
  const sound = path.join(tmpdir(), `tembly-sound-${randomUUID()}`);
  try {
    await decode(file, sound);
    const sampleCount = Math.floor((await stat(sound)).size / 2);
    const parts = await Promise.all(partsOf(sound, sampleCount).map(hearInWorker));
    return waveformOf(parts, sampleCount);
  } finally {
    await rm(sound, { force: true });
  }
}

const TIME_LIMIT_MS = 60_000;
/** What is worth a worker of its own: ten minutes. */
const MIN_PART = 600 * SR;
const MAX_PARTS = 4;

/** Writes the sound as 16-bit samples. A file, unlike a pipe, never lets the decoder wait. */
async function decode(file: string, sound: string): Promise<void> {
  const timeLimit = AbortSignal.timeout(TIME_LIMIT_MS);
  const output = await open(sound, "wx", 0o600);
  try {
    // "file:" keeps FFmpeg from taking a path for an address.
    const args = ["-v", "error", "-i", `file:${file}`, "-ac", "1", "-ar", `${SR}`, "-f", "s16le"];
    // Unless told otherwise, it writes every few samples on their own.
    const decoder = spawn(ffmpegPath(), [...args, "-flush_packets", "0", "-"], {
      stdio: ["ignore", output.fd, "pipe"],
      windowsHide: true,
      signal: timeLimit,
      killSignal: "SIGKILL",
    });
    let complaint = "";
    decoder.stderr?.setEncoding("utf8").on("data", (text: string) => {
      complaint = (complaint + text).slice(0, 300);
    });
    const [code, killedBy] = await once(decoder, "close");
    if (code !== 0 || (await output.stat()).size < 2) {
      throw new Error(`The decoder gave no sound (exit code ${code ?? killedBy}): ${complaint}`);
    }
  } catch (error) {
    throw timeLimit.aborted ? new Error(`Decoding took longer than ${TIME_LIMIT_MS / 1000} s`) : error;
  } finally {
    await output.close();
  }
}

function partsOf(file: string, sampleCount: number): SoundPart[] {
  const count = Math.min(MAX_PARTS, Math.ceil(sampleCount / MIN_PART));
  const length = Math.ceil(sampleCount / count / PITCH_HOP) * PITCH_HOP;
  return Array.from({ length: count }, (_, at) => ({
    file,
    start: at * length,
    end: Math.min((at + 1) * length, sampleCount),
  }));
}

async function hearInWorker(part: SoundPart): Promise<Heard> {
  const worker = new Worker(path.join(import.meta.dirname, "soundWorker.js"), { workerData: part });
  const [heard] = await once(worker, "message");
  return heard;
}

function waveformOf(parts: Heard[], sampleCount: number): Waveform {
  const levels: number[] = [];
  const pitch: number[] = [];
  let loudest = 0.0001;
  for (const { peaks } of parts) for (const peak of peaks) loudest = Math.max(loudest, peak);
  for (const part of parts) {
    for (const peak of part.peaks) levels.push(Math.round((peak / loudest) * 1000) / 1000);
    for (const value of part.pitch) pitch.push(value);
  }
  return {
    step: BUCKET / SR,
    duration: sampleCount / SR,
    levels,
    pitch: medianSmooth(pitch),
    pitchStep: PITCH_HOP / SR,
  };
}
