import {
  detectF0,
  energyOf,
  isLoud,
  MAX_LAG,
  MIN_LAG,
  normHz,
  PITCH_HOP,
  PITCH_WIN,
  strongestFrequency,
} from "./pitch.ts";

/** How many samples after the start of a frame have to be there, so that no frame is cut short. */
export const REACH = PITCH_WIN + MAX_LAG;

/**
 * The pitch of each frame that starts among the first `own` samples, from 0 to 1 or -1. It is what `detectF0`
 * finds, but frames overlap: the sound is cut into blocks of one hop, and the samples of each are multiplied
 * only once.
 */
export function pitchTrack(samples: Float64Array, own = samples.length): number[] {
  /** The blocks of the frame at hand; each comes in the place of the one that the frames have passed. */
  const blocks = Array.from({ length: PITCH_WIN / PITCH_HOP }, () => new BlockProducts());
  const products = new Float64Array(LAGS);
  const pitch: number[] = [];
  for (let start = 0; start < own; start += PITCH_HOP) pitch.push(normHz(frequencyAt(start)));
  return pitch;

  function frequencyAt(start: number): number {
    const length = Math.min(PITCH_WIN, samples.length - start);
    if (length < MAX_LAG + 4) return -1;
    if (start + REACH > samples.length) return detectF0(samples, start, length, MIN_LAG, MAX_LAG);
    const energy = energyOf(samples, start, PITCH_WIN);
    if (!isLoud(energy, PITCH_WIN)) return -1;
    const first = blockAt(start);
    const second = blockAt(start + PITCH_HOP);
    const third = blockAt(start + 2 * PITCH_HOP);
    const fourth = blockAt(start + 3 * PITCH_HOP);
    for (let at = 0; at < LAGS; at++) {
      const end =
        at + MIN_LAG < PITCH_HOP ? value(third.whole, at) + value(fourth.head, at) : value(third.head, at);
      products[at] = value(first.whole, at) + value(second.whole, at) + end;
    }
    return strongestFrequency(products, energy, MIN_LAG);
  }

  function blockAt(start: number): BlockProducts {
    const block = blocks[(start / PITCH_HOP) % blocks.length] as BlockProducts;
    if (block.start !== start) block.fill(samples, start);
    return block;
  }
}

const LAGS = MAX_LAG - MIN_LAG + 1;

/** For each lag the sum of the products of a block's samples with those that come the lag later. */
class BlockProducts {
  start = -1;
  readonly whole = new Float64Array(LAGS);
  /** Only those of which both samples lie in the frame, for the last block of the frame that has any. */
  readonly head = new Float64Array(LAGS);

  fill(samples: Float64Array, start: number): void {
    const { whole, head } = this;
    this.start = start;
    for (let lag = MIN_LAG; lag <= MAX_LAG; lag += 4) {
      const first = lag - MIN_LAG;
      const shared = start + headLength(lag + 3);
      multiply(samples, start, shared, lag, head, first);
      multiply(samples, shared, start + PITCH_HOP, lag, whole, first);
      for (let at = first; at < first + 4; at++) {
        whole[at] = value(whole, at) + value(head, at);
        const own = MIN_LAG + at;
        for (let from = shared; from < start + headLength(own); from++) {
          head[at] = value(head, at) + value(samples, from) * value(samples, from + own);
        }
      }
    }
  }
}

function headLength(lag: number): number {
  return lag < PITCH_HOP ? PITCH_HOP - lag : 2 * PITCH_HOP - lag;
}

/** Sums up the products for four lags at once, which takes a third of the time. */
function multiply(
  samples: Float64Array,
  start: number,
  end: number,
  lag: number,
  sums: Float64Array,
  at: number,
): void {
  let [sum0, sum1, sum2, sum3] = [0, 0, 0, 0];
  let later0 = value(samples, start + lag);
  let later1 = value(samples, start + lag + 1);
  let later2 = value(samples, start + lag + 2);
  for (let from = start; from < end; from++) {
    const sample = value(samples, from);
    const later3 = value(samples, from + lag + 3);
    sum0 += sample * later0;
    sum1 += sample * later1;
    sum2 += sample * later2;
    sum3 += sample * later3;
    later0 = later1;
    later1 = later2;
    later2 = later3;
  }
  sums[at] = sum0;
  sums[at + 1] = sum1;
  sums[at + 2] = sum2;
  sums[at + 3] = sum3;
}

function value(numbers: Float64Array, at: number): number {
  return numbers[at] as number;
}
