/**
 * The pitch of a voice, by autocorrelation: a sound that repeats itself after some samples, its lag, has the
 * frequency of that lag. Samples are numbers from -1 to 1.
 */

/** Samples per second. */
export const SR = 8000;
/** Frames per second; each gives one value. */
const PITCH_FPS = 100;
/** Samples from the start of one frame to the start of the next. */
export const PITCH_HOP = SR / PITCH_FPS;
/** Samples in a frame. */
export const PITCH_WIN = 320;
export const MIN_LAG = 20;
export const MAX_LAG = 107;

const F_MIN = 75;
const F_MAX = 400;
const LMIN = Math.log(F_MIN);
const LMAX = Math.log(F_MAX);
/** Quieter frames have no pitch: the mean square of their samples. */
const MIN_POWER = 0.0004;
/** The least part of a frame's energy that has to repeat itself. */
const MIN_LIKENESS = 0.35;

/** The frequency of one frame in Hz, or -1 where there is none. */
export function detectF0(
  samples: Float64Array,
  start: number,
  length: number,
  minLag: number,
  maxLag: number,
): number {
  const energy = energyOf(samples, start, length);
  if (!isLoud(energy, length)) return -1;
  const products = new Float64Array(maxLag - minLag + 1);
  for (let lag = minLag; lag <= maxLag; lag++) {
    let sum = 0;
    for (let at = start; at < start + length - lag; at++) {
      sum += (samples[at] as number) * (samples[at + lag] as number);
    }
    products[lag - minLag] = sum;
  }
  return strongestFrequency(products, energy, minLag);
}

export function energyOf(samples: Float64Array, start: number, length: number): number {
  let energy = 0;
  for (let at = start; at < start + length; at++) {
    const sample = samples[at] as number;
    energy += sample * sample;
  }
  return energy;
}

export function isLoud(energy: number, length: number): boolean {
  return energy / length >= MIN_POWER;
}

/** `products` holds, for each lag from `minLag` on, the sum of the products of samples that far apart. */
export function strongestFrequency(products: Float64Array, energy: number, minLag: number): number {
  let best = 0;
  let bestLag = 0;
  for (let at = 0; at < products.length; at++) {
    const product = products[at] as number;
    if (product <= best) continue;
    best = product;
    bestLag = minLag + at;
  }
  return best / (energy + 1e-9) < MIN_LIKENESS ? -1 : SR / bestLag;
}

/** From 0 for 75 Hz to 1 for 400 Hz, in equal steps for equal intervals; -1 where there is no pitch. */
export function normHz(hz: number): number {
  if (hz <= 0) return -1;
  const height = (Math.log(hz) - LMIN) / (LMAX - LMIN);
  return Math.round(Math.min(1, Math.max(0, height)) * 1000) / 1000;
}

/** Takes out single values that stick out. Values beside a pause stay as they are. */
export function medianSmooth(pitch: number[]): number[] {
  return pitch.map((value, at) => {
    const before = pitch[at - 1] ?? -1;
    const after = pitch[at + 1] ?? -1;
    if (value < 0 || before < 0 || after < 0) return value;
    return Math.max(Math.min(before, value), Math.min(Math.max(before, value), after));
  });
}
