/*
 * Checks how keys are assigned, stored and compared. Each `load` gives a module with fresh state
 * over the same stubbed storage, so a second load shows what was really saved.
 */
import { expect, test, vi } from "vitest";
import { stubLocalStorage } from "../../tests/localStorage.ts";

const KEY = "talvo.keybindings";
const stored = stubLocalStorage();

/** The module as a page that has just loaded gets it. */
async function load() {
  vi.resetModules();
  return import("./keybindings.ts");
}

test("a key belongs to one action at a time", async () => {
  const { getKeybindings, setKeybinding } = await load();
  setKeybinding("peek", "E");
  // "E" takes the key from cycleSubtitles, bound to "e", because case doesn't count for single
  // letters.
  expect(getKeybindings()).toMatchObject({ peek: "E", cycleSubtitles: "" });
  setKeybinding("saveSentence", "1");
  // Two actions share "1" by default, and both lose it.
  expect(getKeybindings()).toMatchObject({ saveSentence: "1", showZh: "", nvna: "" });
  // The action's own key, pressed again, stays.
  setKeybinding("saveSentence", "1");
  expect((await load()).getKeybindings()).toEqual(getKeybindings());
  expect(getKeybindings().saveSentence).toBe("1");
});

test("stored keys win over the defaults, and what can't be read gives the defaults", async () => {
  stored.set(KEY, JSON.stringify({ peek: "x", later: "y" }));
  const { getKeybindings, resetKeybindings, DEFAULT_KEYBINDINGS } = await load();
  // Stored entries are spread over the defaults, so even a name that isn't among the actions is
  // kept until a reset.
  expect(getKeybindings()).toEqual({ ...DEFAULT_KEYBINDINGS, peek: "x", later: "y" });
  resetKeybindings();
  expect(JSON.parse(stored.get(KEY) ?? "")).toEqual(DEFAULT_KEYBINDINGS);

  stored.set(KEY, "{");
  expect((await load()).getKeybindings()).toEqual(DEFAULT_KEYBINDINGS);
});

// Names longer than one character must match exactly. An empty name doesn't even match itself, so
// an action without a key can't be set off.
test.each([
  ["r", "R", true],
  ["ArrowDown", "ArrowDown", true],
  ["ArrowDown", "arrowdown", false],
  ["", "", false],
  ["a", "ArrowDown", false],
])("%j and %j are the same key: %s", async (pressed, bound, same) => {
  const { matchKey } = await load();
  expect(matchKey({ key: pressed }, bound)).toBe(same);
});
