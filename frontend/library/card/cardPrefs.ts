/*
 * Keeps two display settings of the cards and copies the brightness into a CSS variable, once when
 * the module loads and again whenever `setCardBrightness` stores a value.
 */
import { preference, switchPreference } from "../../shell/preference.ts";

export const CARD_BRIGHTNESS_MIN = 0.3;
export const CARD_BRIGHTNESS_MAX = 1;

const brightness = preference("ui.cardBrightness", readBrightness);
const showStats = switchPreference("ui.cardShowStats", true);

publishBrightness();

export const getCardBrightness = brightness.get;
export const useCardBrightness = brightness.use;
export const getCardShowStats = showStats.get;
export const useCardShowStats = showStats.use;

export function setCardBrightness(value: number): void {
  brightness.set(Math.min(Math.max(value, CARD_BRIGHTNESS_MIN), CARD_BRIGHTNESS_MAX));
  publishBrightness();
}

export function setCardShowStats(on: boolean): void {
  if (on !== getCardShowStats()) showStats.set(on);
}

function readBrightness(stored: string | null): number {
  const value = Number(stored ?? CARD_BRIGHTNESS_MAX);
  // Text that is no number becomes NaN and fails both comparisons, so it ends at 1 like a value
  // out of range: "0.2" reads as 1, though setting 0.2 gives 0.3.
  return value >= CARD_BRIGHTNESS_MIN && value <= CARD_BRIGHTNESS_MAX ? value : CARD_BRIGHTNESS_MAX;
}

/** The cards' style sheet reads it. */
function publishBrightness(): void {
  document.documentElement.style.setProperty("--card-brightness", String(brightness.get()));
}
