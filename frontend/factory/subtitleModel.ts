import { storedText, storeText } from "../shell/preference.ts";
import type { TextKey } from "../texts/tables.ts";

const KEY = "subtitle.model";

/** The local transcription models that a learner can choose. */
export const SUB_MODELS: { value: string; label: TextKey }[] = [
  { value: "base", label: "settings.sub.modelBase" },
  { value: "small", label: "settings.sub.modelSmall" },
  { value: "medium", label: "settings.sub.modelMedium" },
];

/** A model that is no longer offered gives way to the recommended one. */
export function replaceUnknownModel(): void {
  const stored = storedText(KEY);
  if (stored !== null && !SUB_MODELS.some(({ value }) => value === stored)) storeText(KEY, "small");
}
