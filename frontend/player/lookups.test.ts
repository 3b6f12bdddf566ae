/*
 * Runs the store of looked-up words against a stubbed localStorage, reading the raw entries, and
 * then checks which class a word gets under different preferences.
 */
import { expect, test } from "vitest";
import { stubLocalStorage } from "../../tests/localStorage.ts";
import { clearLookups, lookupWordClass, noteLookup, removeLookup } from "./lookups.ts";

const stored = stubLocalStorage();

test("words are kept once and in lower case, and nothing stays when they are gone", () => {
  noteLookup("film", 3, "Apple");
  noteLookup("film", 3, "apple");
  noteLookup("film", 3, "pie");
  noteLookup("film", -1, "pie");
  noteLookup("film", 5, "");
  // Of five calls two leave a trace: the second "apple" is a duplicate once in lower case, and cue
  // -1 and the empty word are refused.
  expect(stored.get("listen.lookups.film")).toBe('{"3":["apple","pie"]}');
  removeLookup("film", 3, "APPLE");
  removeLookup("film", 3, "pie");
  // Taking out a cue's last word removes the item's whole entry, not just its list.
  expect(stored.size).toBe(0);
  noteLookup("film", 3, "apple");
  clearLookups("film", 3);
  expect(stored.size).toBe(0);
});

const base = { lookupMark: true, lookupTwoTier: false, lookupTrigger: "lookup", lookupStyle: "dot" } as const;
test.each([
  [{ ...base, lookupMark: false }, ["", "", "", ""]],
  [base, ["lk-dot", "", "lk-dot", ""]],
  [{ ...base, lookupStyle: "color" } as const, ["lk-color", "", "lk-color", ""]],
  [{ ...base, lookupTrigger: "collect" } as const, ["", "lk-dot", "lk-dot", ""]],
  [{ ...base, lookupTwoTier: true }, ["lk-two-light", "lk-two-strong", "lk-two-strong", ""]],
])("marks of words looked up, collected, both and neither: %o", (prefs, marks) => {
  // "both" is in the two sets, so the two-tier row shows that a collected word takes the strong
  // mark over the light one.
  const lookedUp = new Set(["up", "both"]);
  const collected = new Set(["kept", "both"]);
  const words = ["up", "kept", "both", "plain"];
  expect(words.map((word) => lookupWordClass(word, lookedUp, collected, prefs))).toEqual(marks);
});
