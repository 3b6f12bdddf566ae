/*
 * Checks which entries the menu offers for an item and which stations accept it. Each menu is
 * flattened into one string, so a single comparison covers the entries, their order and their
 * separators.
 */
import { expect, test, vi } from "vitest";
import type { LibraryItem } from "../../../common/library.ts";
import { facAccepts } from "../factoryStamp.ts";
import { cardMenu } from "./cardMenu.tsx";

/**
 * Every action is given, so an entry that is absent from a result was held back because of the
 * item and not for want of a callback.
 */
const actions = {
  onTraining: vi.fn(),
  onImitation: vi.fn(),
  onArticle: vi.fn(),
  onWordbook: vi.fn(),
  onImportSubtitle: vi.fn(),
  onDeleteSubtitle: vi.fn(),
  onSetLevel: vi.fn(),
  onRemove: vi.fn(),
};

test.each<{ of: string; item: Partial<LibraryItem>; entries: string }>([
  {
    of: "a local video with subtitles",
    item: { source: "local", subtitlePath: "/a.srt" },
    entries: "Training Imitation Wordbook | Article ImportSubtitle DeleteSubtitle | level | Remove",
  },
  {
    of: "a local video without subtitles",
    item: { source: "local" },
    entries: "Training Imitation Wordbook | ImportSubtitle | level | Remove",
  },
  {
    of: "a downloaded online video",
    item: { source: "cloud", state: "local" },
    entries: "Training Imitation Wordbook | level | Remove",
  },
  {
    of: "an online video whose download failed",
    item: { source: "cloud", state: "failed", subtitlePath: "/a.srt" },
    entries: "level | Remove",
  },
])("the menu of $of", ({ item, entries }) => {
  // The translator returns the key itself, which keeps the expected strings independent of any
  // language.
  const menu = cardMenu({ id: "1", title: "", addedAt: 0, ...item }, actions, (key) => key);
  const shown = menu.map(({ label, separatorBefore }) => {
    // "library.menuTraining" becomes "Training". The level row is a node without a label, so it
    // gets its name here.
    const name = label ? String(label).replace("library.menu", "") : "level";
    return separatorBefore ? `| ${name}` : name;
  });
  expect(shown.join(" ")).toBe(entries);
});

test("stations refuse items that they have no use for", () => {
  const plain = { id: "1", title: "", addedAt: 0 };
  const subtitled = { ...plain, subtitlePath: "/a.srt" };
  // Compares with `true` because a refusal can be a text, which is truthy and would pass a looser
  // filter.
  const takes = (item: LibraryItem) =>
    ["gen", "align", "translate", "nvna", "dub"].filter((kind) => facAccepts(kind, item) === true);
  expect(takes(plain)).toEqual(["gen", "dub"]);
  expect(takes(subtitled)).toEqual(["align", "translate", "nvna", "dub"]);
  expect(facAccepts("gen", subtitled)).toBe("已有字幕");
});
