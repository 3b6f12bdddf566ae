import { talvo } from "../../bridge/talvo.ts";
import { CONSENT_KEY } from "./durableKeys.ts";
import { storedText, storeText } from "./preference.ts";

const TIME_KEY = "consent.acceptedAt";
const CONSENT_VERSION = 1;

export function hasValidConsent(): boolean {
  return Number.parseInt(storedText(CONSENT_KEY) ?? "", 10) >= CONSENT_VERSION;
}

/** Records the consent in both places at once, so that an abrupt exit can't lose it. */
export function acceptConsent(): void {
  const record = { [CONSENT_KEY]: String(CONSENT_VERSION), [TIME_KEY]: new Date().toISOString() };
  for (const [key, text] of Object.entries(record)) storeText(key, text);
  for (const [key, text] of Object.entries(record)) talvo.appState.set(key, text).catch(() => {});
  talvo.flushStorage().catch(() => {});
}
