import { expect } from "vitest";

interface Figure {
  ours: number;
  /** The same without Tembly, measured in the same run. */
  bare: number;
  unit: string;
  /** The limit for ours divided by bare. */
  limit: { atMost: number } | { atLeast: number };
}

/** Prints a figure beside its limit, and fails the test when it is beyond. */
export function report(name: string, { ours, bare, unit, limit }: Figure): void {
  const ratio = ours / bare;
  const bound = "atMost" in limit ? `at most ${limit.atMost}` : `at least ${limit.atLeast}`;
  console.log(
    `${name}: ${Math.round(ours)} ${unit}, bare ${Math.round(bare)}: ratio ${ratio.toFixed(2)}, ${bound}`,
  );
  if ("atMost" in limit) expect(ratio, name).toBeLessThanOrEqual(limit.atMost);
  else expect(ratio, name).toBeGreaterThanOrEqual(limit.atLeast);
}

export function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
}
