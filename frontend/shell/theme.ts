import { useSyncExternalStore } from "react";
import { talvo } from "../../bridge/talvo.ts";
import { preference } from "./preference.ts";

export type ThemeMode = "system" | "light" | "dark";

const mode = preference<ThemeMode>("talvo.themeMode", (stored) =>
  stored === "light" || stored === "dark" ? stored : "system",
);
const systemDark = matchMedia("(prefers-color-scheme: dark)");
/** Told after the page's theme was written, whatever changed it. */
const listeners = new Set<() => void>();

export const getThemeMode = mode.get;
export const useThemeMode = mode.use;

export function setThemeMode(next: ThemeMode): void {
  if (next === mode.get()) return;
  mode.set(next);
  writeTheme();
}

/** Draws the page in its theme and keeps following the system; called once before anything is drawn. */
export function applyTheme(): void {
  document.documentElement.dataset.platform = talvo.platform;
  writeTheme();
  systemDark.addEventListener("change", () => {
    if (mode.get() === "system") writeTheme();
  });
}

export function getResolvedDark(): boolean {
  return document.documentElement.dataset.theme === "dark";
}

/** For screens that draw colours of their own. */
export function useResolvedDark(): boolean {
  return useSyncExternalStore(subscribeTheme, getResolvedDark);
}

function subscribeTheme(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

function writeTheme(): void {
  const dark = mode.get() === "dark" || (mode.get() === "system" && systemDark.matches);
  document.documentElement.dataset.theme = dark ? "dark" : "light";
  for (const listener of [...listeners]) listener();
}
