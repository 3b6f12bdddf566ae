import { storedText, storeText } from "../shell/preference.ts";

/** Where the learner left an item, in seconds; 0 when it starts from the beginning. */
export function getVideoPos(itemId: string): number {
  const seconds = Number(storedText(keyOf(itemId)));
  return Number.isFinite(seconds) && seconds > 0 ? seconds : 0;
}

export function setVideoPos(itemId: string, seconds: number): void {
  if (seconds > 0) storeText(keyOf(itemId), String(Math.floor(seconds)));
}

export function clearVideoPos(itemId: string): void {
  storeText(keyOf(itemId), null);
}

function keyOf(itemId: string): string {
  return `player.position.${itemId}`;
}
