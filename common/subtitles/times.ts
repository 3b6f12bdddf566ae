/** Seconds as SRT writes them: 3661.5 is "01:01:01,500". */
export function fmtTime(seconds: number): string {
  const total = Number.isFinite(seconds) ? Math.max(0, Math.round(seconds * 1000)) : 0;
  const hours = Math.floor(total / 3_600_000);
  const minutes = Math.floor(total / 60_000) % 60;
  const wholeSeconds = Math.floor(total / 1000) % 60;
  return `${digits(hours, 2)}:${digits(minutes, 2)}:${digits(wholeSeconds, 2)},${digits(total % 1000, 3)}`;
}

/**
 * The seconds of "1:02:03,5", "02:03.500" or "3.5". A part that isn't a number makes the result
 * NaN; text without colons that isn't a number gives 0.
 */
export function parseTimestamp(text: string): number {
  const parts = text.trim().replace(",", ".").split(":").map(Number.parseFloat);
  const [a = 0, b = 0, c = 0] = parts;
  if (parts.length === 3) return a * 3600 + b * 60 + c;
  if (parts.length === 2) return a * 60 + b;
  return a || 0;
}

function digits(value: number, count: number): string {
  return String(value).padStart(count, "0");
}
