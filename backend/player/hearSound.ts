import { closeSync, openSync, readSync } from "node:fs";
import { PITCH_HOP, SR } from "./pitch.ts";
import { pitchTrack, REACH } from "./pitchTrack.ts";

/** Samples in one level value. */
export const BUCKET = SR / 200;

/** A part of a file of 16-bit samples. It starts and ends with a bucket and a frame, or with the file. */
export interface SoundPart {
  file: string;
  /** In samples. */
  start: number;
  end: number;
}

export interface Heard {
  /** The loudest sample of each bucket, from 0 to 1. */
  peaks: Float64Array;
  pitch: Float64Array;
}

/** What is shown of a part of a sound. Keeps its thread busy, so it runs in a worker. */
export function hearSound({ file, start, end }: SoundPart): Heard {
  const peaks = new Float64Array(Math.ceil((end - start) / BUCKET));
  const pitch = new Float64Array(Math.ceil((end - start) / PITCH_HOP));
  const pcm = new Int16Array(PIECE + OVERLAP);
  const space = new Float64Array(pcm.length);
  const handle = openSync(file, "r");
  try {
    for (let at = start; at < end; at += PIECE) {
      const count = Math.floor(readSync(handle, pcm, 0, pcm.byteLength, 2 * at) / 2);
      for (let index = 0; index < count; index++) space[index] = (pcm[index] as number) / 32768;
      const samples = space.subarray(0, count);
      const own = Math.min(PIECE, end - at);
      for (let bucket = 0; bucket < own; bucket += BUCKET) {
        peaks[(at - start + bucket) / BUCKET] = peakOf(samples, bucket, Math.min(bucket + BUCKET, own));
      }
      pitch.set(pitchTrack(samples, own), (at - start) / PITCH_HOP);
    }
  } finally {
    closeSync(handle);
  }
  return { peaks, pitch };
}

/** Samples that are read together, and how many more their last frames reach into. */
const PIECE = 10 * SR;
const OVERLAP = REACH - PITCH_HOP;

function peakOf(samples: Float64Array, start: number, end: number): number {
  let peak = 0;
  for (let at = start; at < end; at++) peak = Math.max(peak, Math.abs(samples[at] as number));
  return peak;
}
