import { closeSync, openSync, readSync } from "node:fs";
import { setTimeout as sleep } from "node:timers/promises";
import type { Waveform } from "../../bridge/player.ts";
import { medianSmooth, PITCH_HOP, SR } from "./pitch.ts";
import { pitchTrack, REACH } from "./pitchTrack.ts";

/** Hears a file of 16-bit samples while it is being written. Keeps its thread busy, so it runs in a worker. */
export async function hearSound(file: string, isComplete: () => boolean): Promise<Waveform> {
  const peaks: number[] = [];
  const pitch: number[] = [];
  const pcm = new Int16Array(PIECE + OVERLAP);
  const space = new Float64Array(pcm.length);
  const handle = openSync(file, "r");
  let start = 0;
  try {
    for (let isLast = false; !isLast; ) {
      const wasComplete = isComplete();
      const count = Math.floor(readSync(handle, pcm, 0, pcm.byteLength, 2 * start) / 2);
      isLast = wasComplete && count < pcm.length;
      if (isLast || count === pcm.length) {
        for (let at = 0; at < count; at++) space[at] = (pcm[at] as number) / 32768;
        const samples = space.subarray(0, count);
        const own = isLast ? count : PIECE;
        for (let at = 0; at < own; at += BUCKET) peaks.push(peakOf(samples, at, Math.min(at + BUCKET, own)));
        for (const value of pitchTrack(samples, own)) pitch.push(value);
        start += own;
      }
      // Also lets this thread learn that the file is complete.
      await sleep(count === pcm.length ? 0 : 20);
    }
  } finally {
    closeSync(handle);
  }
  const loudest = peaks.reduce((a, b) => Math.max(a, b), 0.0001);
  return {
    step: BUCKET / SR,
    duration: start / SR,
    levels: peaks.map((peak) => Math.round((peak / loudest) * 1000) / 1000),
    pitch: medianSmooth(pitch),
    pitchStep: PITCH_HOP / SR,
  };
}

const BUCKETS_PER_SEC = 200;
/** Samples in one level value. */
const BUCKET = SR / BUCKETS_PER_SEC;
/** Samples that are heard together, and how many more their last frames reach into. */
const PIECE = 30 * SR;
const OVERLAP = REACH - PITCH_HOP;

function peakOf(samples: Float64Array, start: number, end: number): number {
  let peak = 0;
  for (let at = start; at < end; at++) peak = Math.max(peak, Math.abs(samples[at] as number));
  return peak;
}
