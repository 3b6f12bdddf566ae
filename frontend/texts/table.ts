export type Locale = "zh" | "zh-Hant" | "en";

/** The texts of one feature, by dotted key. A key missing in a locale shows the simplified text. */
export interface TextTable<Key extends string = string> {
  zh: Record<Key, string>;
  "zh-Hant": Partial<Record<NoInfer<Key>, string>>;
  en: Partial<Record<NoInfer<Key>, string>>;
}

/** Declares a feature's texts; the other locales can only hold keys of the simplified table. */
export function textTable<Key extends string>(table: TextTable<Key>): TextTable<Key> {
  return table;
}
