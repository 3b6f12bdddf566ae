import { PITCH_HOP, SR } from "./pitch.ts";
import { pitchTrack, REACH } from "./pitchTrack.ts";

/** Samples in one level value. */
export const BUCKET = SR / 200;
/** How many samples of the next piece a piece brings along, so that its own are heard in full. */
export const OVERLAP = REACH - PITCH_HOP;

export interface Piece {
  samples: Int16Array;
  /** How many of them are the piece's own: whole buckets and frames, except in the last piece. */
  own: number;
}

export interface Heard {
  /** The loudest sample of each bucket, from 0 to 1. */
  peaks: Float64Array;
  pitch: Float64Array;
}

/** What is shown of a piece of sound. */
export function hearSound({ samples, own }: Piece): Heard {
  const sound = Float64Array.from(samples, (sample) => sample / 32768);
  const peaks = new Float64Array(Math.ceil(own / BUCKET));
  for (let at = 0; at < own; at++) {
    const bucket = Math.floor(at / BUCKET);
    peaks[bucket] = Math.max(peaks[bucket] as number, Math.abs(sound[at] as number));
  }
  return { peaks, pitch: Float64Array.from(pitchTrack(sound, own)) };
}
