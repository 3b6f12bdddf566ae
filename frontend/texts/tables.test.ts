/*
 * Guards the merged dictionaries against missing English texts and translations whose placeholders
 * differ from the simplified text.
 */
import { expect, test } from "vitest";
import { DICTS } from "./tables.ts";

/**
 * Sorted, so a translation may reorder them.
 */
const holes = (text = "") => (text.match(/\{\w+\}/g) ?? []).sort().join();

test("English has every text, and every translation the same placeholders", () => {
  expect(Object.keys(DICTS.zh).filter((key) => !(key in DICTS.en))).toEqual([]);
  for (const [key, text] of Object.entries(DICTS.zh)) {
    for (const other of [DICTS.en[key], DICTS["zh-Hant"][key] ?? text]) {
      expect(holes(other), key).toBe(holes(text));
    }
  }
});
