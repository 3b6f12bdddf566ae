import type { Locale } from "../texts/table.ts";
import { DICTS, type TextKey } from "../texts/tables.ts";
import { LOCALE_KEY } from "./durableKeys.ts";
import { preference, storageReadable, storeText } from "./preference.ts";

export type Values = Record<string, string | number>;

/** Gives a text in the current locale. */
export type Translate = (key: TextKey, vars?: Values) => string;

export const LOCALES: { value: Locale; label: string }[] = [
  { value: "zh", label: "简体中文" },
  { value: "zh-Hant", label: "繁體中文" },
  { value: "en", label: "English" },
];

const LANGUAGE_TAGS: Record<Locale, string> = { zh: "zh-CN", "zh-Hant": "zh-Hant", en: "en" };

const locale = preference<Locale>(LOCALE_KEY, loadLocale);

export const getLocale = locale.get;
export const subscribeLocale = locale.subscribe;

export function setLocale(next: Locale): void {
  if (next === locale.get()) return;
  document.documentElement.lang = LANGUAGE_TAGS[next];
  locale.set(next);
}

/** Writes the page's language attribute; called once before anything is drawn. */
export function applyLang(): void {
  document.documentElement.lang = LANGUAGE_TAGS[locale.get()];
}

/** The current locale's texts; the component redraws when the locale changes. */
export function useI18n(): { locale: Locale; t: Translate } {
  const current = locale.use();
  return { locale: current, t: (key, vars) => translate(current, key, vars) };
}

/** A text for code outside components. */
export function jt(key: TextKey, vars?: Values): string {
  return translate(locale.get(), key, vars);
}

export function translate(locale: Locale, key: TextKey, vars?: Values): string {
  const text = DICTS[locale][key] ?? DICTS.zh[key] ?? key;
  if (!vars) return text;
  return text.replace(/\{(\w+)\}/g, (hole, name: string) =>
    Object.hasOwn(vars, name) ? String(vars[name]) : hole,
  );
}

export function detectSystemLocale(): Locale {
  const languages = navigator.languages?.length ? navigator.languages : [navigator.language];
  for (const language of languages) {
    const tag = (language ?? "").toLowerCase();
    if (tag.startsWith("zh")) return /hant|tw|hk|mo/.test(tag) ? "zh-Hant" : "zh";
    if (tag.startsWith("en")) return "en";
  }
  return "en";
}

/** The first run's detected locale is stored, so that later changes of the system don't switch it. */
function loadLocale(stored: string | null): Locale {
  if (LOCALES.some(({ value }) => value === stored)) return stored as Locale;
  if (!storageReadable()) return "zh";
  const detected = detectSystemLocale();
  storeText(LOCALE_KEY, detected);
  return detected;
}
