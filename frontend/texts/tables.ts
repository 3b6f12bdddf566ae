/*
 * Merges the features' text tables into one flat dictionary per locale, and derives the type of
 * valid keys from the same list. A table added to the list thereby extends both.
 */
import { account } from "./account.ts";
import { base } from "./base.ts";
import { books } from "./books.ts";
import { factory } from "./factory.ts";
import { keybind } from "./keybind.ts";
import { library } from "./library.ts";
import { materials } from "./materials.ts";
import { online } from "./online.ts";
import { onlinePlayer } from "./onlinePlayer.ts";
import { player } from "./player.ts";
import { playerMenu } from "./playerMenu.ts";
import { sentenceStructure } from "./sentenceStructure.ts";
import { settings } from "./settings.ts";
import { shell } from "./shell.ts";
import { sideWindows } from "./sideWindows.ts";
import { soon } from "./soon.ts";
import { subtitles } from "./subtitles.ts";
import type { Locale, TextTable } from "./table.ts";

/** Every table of texts. A key stands in one of them alone. */
const tables = [
  base,
  settings,
  // Features, in the order in which a learner meets them
  library,
  materials,
  player,
  playerMenu,
  subtitles,
  sentenceStructure,
  sideWindows,
  onlinePlayer,
  books,
  factory,
  online,
  keybind,
  account,
  // Small families, last
  shell,
  soon,
] as const;

/**
 * Distributes over the union of table types, giving the union of their literal keys.
 */
type KeyOf<Table> = Table extends TextTable<infer Key> ? Key : never;
export type TextKey = KeyOf<(typeof tables)[number]>;

/**
 * Object.assign lets a later table silently overwrite an earlier one's key, hence the rule of
 * unique keys. The locales other than zh may lack keys, so a lookup there can give undefined.
 */
export const DICTS: Record<Locale, Record<string, string>> = {
  zh: Object.assign({}, ...tables.map((table) => table.zh)),
  "zh-Hant": Object.assign({}, ...tables.map((table) => table["zh-Hant"])),
  en: Object.assign({}, ...tables.map((table) => table.en)),
};
