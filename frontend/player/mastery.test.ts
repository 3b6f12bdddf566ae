import { beforeEach, expect, test, vi } from "vitest";
import { stubLocalStorage } from "../../tests/localStorage.ts";

const stored = stubLocalStorage();
let mastery: typeof import("./mastery.ts");
let setSubListPrefs: typeof import("./subListPrefs.ts").setSubListPrefs;

beforeEach(async () => {
  vi.resetModules();
  mastery = await import("./mastery.ts");
  ({ setSubListPrefs } = await import("./subListPrefs.ts"));
});

const markOf = (itemId: string, cue: number) =>
  JSON.parse(stored.get(`listen.mastery.${itemId}`) ?? "{}")[cue];

/** What can happen to line 4: clicks, marks by hand, looked-up words, replays, passing, another item. */
const STEPS = {
  click: () => mastery.cycleMark("film", 4),
  hard: () => mastery.setMark("film", 4, "hard"),
  rep: () => mastery.setMark("film", 4, "rep"),
  clear: () => mastery.setMark("film", 4, null),
  lookup: () => mastery.autoMark("film", 4, "hard"),
  replay: () => mastery.noteReplay("film", 4),
  pass: () => mastery.notePassed("film", 4),
  leave: () => mastery.notePassed("other", -1),
};

test.each([
  ["click", "hard"],
  ["click click click", "ok"],
  ["click click click click", undefined],
  ["replay replay", undefined],
  ["replay replay replay", "rep"],
  ["replay replay replay replay replay replay", "hard"],
  // What the learner or a looked-up word has marked, replays leave alone; so does passing.
  ["replay replay replay rep replay replay", "rep"],
  ["lookup replay replay replay pass", "hard"],
  ["click click click lookup", "ok"],
  ["pass replay replay replay replay replay", "ok"],
  // A line that was replayed isn't known just because playback went on.
  ["replay pass", undefined],
  ["replay leave pass", "ok"],
  // After a while away, a mark counts as the learner's own.
  ["replay replay replay leave replay replay replay replay replay", "rep"],
  ["hard clear pass", "ok"],
])("a line after: %s", (steps, mark) => {
  for (const step of steps.split(" ")) STEPS[step as keyof typeof STEPS]();
  expect(markOf("film", 4)).toBe(mark);
});

test("thresholds of 0 never mark", () => {
  setSubListPrefs({ masteryReplayHardN: 0 });
  for (let count = 0; count < 9; count++) mastery.noteReplay("film", 4);
  expect(markOf("film", 4)).toBe("rep");
});

test("nothing is kept for no line, for an item without marks, or of a damaged entry", () => {
  stored.set("listen.mastery.damaged", "{4");
  stored.set("listen.mastery.newer", '{"4":"superb"}');
  mastery.cycleMark("film", -1);
  mastery.notePassed("film", -1);
  mastery.setMark("film", 2, "ok");
  mastery.setMark("film", 2, null);
  mastery.cycleMark("damaged", 4);
  mastery.cycleMark("newer", 4);
  expect([...stored].filter(([key]) => key.startsWith("listen."))).toEqual([
    ["listen.mastery.damaged", '{"4":"hard"}'],
  ]);
});
