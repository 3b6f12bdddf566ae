import { base } from "./base.ts";
import { shell } from "./shell.ts";
import { soon } from "./soon.ts";
import type { Locale, TextTable } from "./table.ts";

/** Every table of texts, the shell's own first; of a key that stands twice the later text holds. */
const tables = [base, shell, soon] as const;

type KeyOf<Table> = Table extends TextTable<infer Key> ? Key : never;
export type TextKey = KeyOf<(typeof tables)[number]>;

export const DICTS: Record<Locale, Record<string, string>> = {
  zh: Object.assign({}, ...tables.map((table) => table.zh)),
  "zh-Hant": Object.assign({}, ...tables.map((table) => table["zh-Hant"])),
  en: Object.assign({}, ...tables.map((table) => table.en)),
};
