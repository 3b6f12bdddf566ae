import type { LibraryItem } from "../../common/library.ts";
import { preference } from "../shell/preference.ts";
import { isDue } from "./schedule.ts";

/** Whether due words and due videos are pointed out. */
export interface SrsPrefs {
  words: boolean;
  videos: boolean;
}

const prefs = preference<SrsPrefs>("talvo.srsPrefs", readPrefs, JSON.stringify);

export const getSrsPrefs = prefs.get;
export const useSrsPrefs = prefs.use;
export const srsVideosEnabled = () => prefs.get().videos;

export function setSrsPref(name: keyof SrsPrefs, on: boolean): void {
  if (prefs.get()[name] !== on) prefs.set({ ...prefs.get(), [name]: on });
}

/** A video that was never practised isn't due, unlike a word that was never reviewed. */
export function isVideoDue(item: LibraryItem, now: number): boolean {
  const srs = item.practice?.srs;
  return srsVideosEnabled() && srs !== undefined && isDue(srs, now);
}

function readPrefs(stored: string | null): SrsPrefs {
  try {
    const saved = JSON.parse(stored ?? "{}");
    return { words: saved?.words !== false, videos: saved?.videos !== false };
  } catch {
    return { words: true, videos: true };
  }
}
