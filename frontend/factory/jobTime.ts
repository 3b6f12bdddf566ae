/** How far a job is that is expected to take `total` seconds; it never seems done before it is. */
export function timeProgress(
  startedAt: number,
  total: number,
  now: number,
): { frac: number; remainSec: number } {
  const elapsed = (now - startedAt) / 1000;
  return {
    frac: Math.min(Math.max(elapsed / total, 0), 0.99),
    remainSec: Math.max(total - elapsed, 0),
  };
}
