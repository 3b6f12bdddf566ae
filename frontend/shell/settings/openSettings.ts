/** Asks the frame for the settings window; screens outside the frame raise it too. */
export const OPEN_SETTINGS_EVENT = "open-settings";

export type SettingsCategory = "account" | "general" | "subtitle2" | "ai" | "srs" | "feedback";

export function openSettings(cat?: SettingsCategory): void {
  window.dispatchEvent(new CustomEvent(OPEN_SETTINGS_EVENT, { detail: { cat } }));
}
