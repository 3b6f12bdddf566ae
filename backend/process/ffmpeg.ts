import type { OpResult } from "../../common/result.ts";
import { ABORT_REASON, runProcess } from "./run.ts";
import { ffmpegPath, ffprobePath } from "./tools.ts";

export interface FfmpegOptions {
  /** Hears how many seconds of the output are written. */
  onProgress?: (seconds: number) => void;
  /** Ends the run with `ABORT_REASON`. What was written until then stays. */
  signal?: AbortSignal;
}

/** Runs FFmpeg with exactly these arguments. Never rejects; a failure's reason is FFmpeg's own last word. */
export async function runFfmpeg(
  args: string[],
  { onProgress, signal }: FfmpegOptions = {},
): Promise<OpResult> {
  let output = "";
  const result = await runProcess(
    ffmpegPath(),
    args,
    (chunk) => {
      output = (output + chunk).slice(-REMEMBERED);
      const time = onProgress && lastTime(output);
      if (time !== undefined) onProgress?.(time);
    },
    undefined,
    undefined,
    signal,
  );
  if (result.ok || result.reason === ABORT_REASON) return result;
  return { ok: false, reason: lastWord(output) ?? result.reason };
}

/** The length of a media file in seconds; 0 when it can't be told. */
export async function probeDuration(file: string): Promise<number> {
  const args = ["-v", "quiet", "-show_entries", "format=duration", "-of", "csv=p=0", "-i", file];
  let output = "";
  const { ok } = await runProcess(ffprobePath(), args, (chunk) => {
    output += chunk;
  });
  const seconds = Number.parseFloat(output);
  return ok && seconds > 0 ? seconds : 0;
}

const REMEMBERED = 4096;

function lastTime(output: string): number | undefined {
  const time = [...output.matchAll(/time=(\d+):(\d+):(\d+\.\d+)/g)].at(-1);
  return time && Number(time[1]) * 3600 + Number(time[2]) * 60 + Number(time[3]);
}

function lastWord(output: string): string | undefined {
  return output
    .split(/[\r\n]+/)
    .map((line) => line.trim())
    .findLast((line) => line !== "" && line !== "Conversion failed!");
}
