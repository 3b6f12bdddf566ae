import { spawn } from "node:child_process";
import { randomUUID } from "node:crypto";
import { once } from "node:events";
import { type FileHandle, open, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import type { Waveform } from "../../bridge/player.ts";
import { ffmpegPath } from "../process/tools.ts";
import { hearSound } from "./hearSound.ts";
import { SR } from "./pitch.ts";

/** Decodes the sound of a local media file and hears it meanwhile. */
export async function extract(file: string): Promise<Waveform> {
  // Through a file, unlike a pipe, the decoder never waits for us.
  const sound = path.join(tmpdir(), `tembly-sound-${randomUUID()}`);
  const output = await open(sound, "wx", 0o600);
  let isDecoded = false;
  try {
    const decoding = decode(file, output).finally(() => {
      isDecoded = true;
    });
    const [waveform] = await Promise.all([hearSound(sound, () => isDecoded), decoding]);
    return waveform;
  } finally {
    await output.close();
    await rm(sound, { force: true });
  }
}

const TIME_LIMIT_MS = 60_000;

async function decode(file: string, output: FileHandle): Promise<void> {
  const timeLimit = AbortSignal.timeout(TIME_LIMIT_MS);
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
  const [code, killedBy] = await once(decoder, "close").catch((error: unknown) => {
    throw timeLimit.aborted ? new Error(`Decoding took longer than ${TIME_LIMIT_MS / 1000} s`) : error;
  });
  // A decoder that broke off leaves a part of the sound, which would be kept for the whole.
  if (code !== 0 || (await output.stat()).size < 2) {
    throw new Error(`The decoder gave no sound (exit code ${code ?? killedBy}): ${complaint}`);
  }
}
