/** Minutes and seconds for players, such as "62:05"; what isn't a length yet shows as "00:00". */
export function formatTime(seconds: number): string {
  const whole = Number.isFinite(seconds) ? Math.max(0, Math.floor(seconds)) : 0;
  return `${twoDigits(Math.floor(whole / 60))}:${twoDigits(whole % 60)}`;
}

/** A measured length for library cards, such as "1:02:05" or "0:05". */
export function formatDurationLabel(seconds: number): string {
  const total = Math.round(seconds);
  const hours = Math.floor(total / 3600);
  const minutes = Math.floor(total / 60) % 60;
  const rest = twoDigits(total % 60);
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${rest}` : `${minutes}:${rest}`;
}

/** The local time of day, such as "09:05". */
export function hhmm(instant: number): string {
  const date = new Date(instant);
  return `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}

/** The last piece of a path of any system; a path that ends with a separator is returned whole. */
export function basename(path: string): string {
  return path.split(/[/\\]/).at(-1) || path;
}

/** For file names, not paths. */
export function stripExt(name: string): string {
  return name.replace(/\.[^.]+$/, "");
}

function twoDigits(value: number): string {
  return String(value).padStart(2, "0");
}
