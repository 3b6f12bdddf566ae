import { mediaSource } from "../../bridge/talvo.ts";

/** The address of a local file: a text that can be stored. Use `mediaSrc` to load it. */
export function toMediaUrl(path: string): string {
  return `media://local/${encodeURIComponent(path)}`;
}

/** The address of remote media; audio that has to be re-encoded starts at the offset, in seconds. */
export function toRemoteMediaUrl(address: string, start = 0): string {
  const base = `media://remote/${encodeURIComponent(address)}`;
  return start > 0 ? `${base}?t=${Math.floor(start)}` : base;
}

/** What an element, a frame or `fetch` can load: "media://" addresses are served anew by every run. */
export function mediaSrc(address: string): string {
  return address.startsWith("media://") ? mediaSource(address) : address;
}
