import { account } from "./account.ts";
import { base } from "./base.ts";
import { books } from "./books.ts";
import { factory } from "./factory.ts";
import { keybind } from "./keybind.ts";
import { library } from "./library.ts";
import { online } from "./online.ts";
import { player } from "./player.ts";
import { settings } from "./settings.ts";
import { shell } from "./shell.ts";
import { soon } from "./soon.ts";
import type { Locale, TextTable } from "./table.ts";

/** Every table of texts, in the order in which they are merged: of a key that stands twice the later holds. */
const tables = [
  base,
  settings,
  // Features, in the order in which a learner meets them
  library,
  player,
  books,
  factory,
  online,
  keybind,
  account,
  // Small families, last
  shell,
  soon,
] as const;

type KeyOf<Table> = Table extends TextTable<infer Key> ? Key : never;
export type TextKey = KeyOf<(typeof tables)[number]>;

export const DICTS: Record<Locale, Record<string, string>> = {
  zh: Object.assign({}, ...tables.map((table) => table.zh)),
  "zh-Hant": Object.assign({}, ...tables.map((table) => table["zh-Hant"])),
  en: Object.assign({}, ...tables.map((table) => table.en)),
};
