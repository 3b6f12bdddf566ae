/*
 * Loads the preference modules against a stubbed local storage and checks what they make of its
 * contents. The modules read storage when they load and then hold the value, so each test fills
 * the storage or stubs globals first and imports afterwards; a static import at the top would come
 * too early.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { stubLocalStorage } from "../../tests/localStorage.ts";

const stored = stubLocalStorage();
// Drops the modules loaded so far, so that the next import reads the storage again instead of
// handing back held values.
beforeEach(() => void vi.resetModules());

test("damaged, old and extreme stored values load as something that players can use", async () => {
  stored.set("talvo.playbackPrefs", '{"autoPause":true}');
  stored.set("talvo.subtitleStyle", '{"bottom":0,"fontSize":99,"bottomBelow":"high"}');
  stored.set("talvo.theaterWidth", "0.1");
  const { getPlaybackPrefs, DEFAULT_PLAYBACK_PREFS } = await import("./playbackPrefs.ts");
  const { getSubtitleStyle, setSubtitleStyle } = await import("./subtitleStyle.ts");
  const { getTheaterWidth } = await import("./theaterWidth.ts");
  expect(getPlaybackPrefs()).toEqual({ ...DEFAULT_PLAYBACK_PREFS, autoPause: true });
  // 0 and 99 are pulled to the nearest limit, 2 and 40; "high" is no number and gives way to the
  // default 50, as does the missing `below`.
  expect(getSubtitleStyle()).toEqual({ bottom: 2, bottomBelow: 50, fontSize: 40, below: true });
  setSubtitleStyle({ fontSize: 8 });
  expect(JSON.parse(stored.get("talvo.subtitleStyle") ?? "")).toMatchObject({ fontSize: 12 });
  expect(getTheaterWidth()).toBe(0.3);
});

test("a change made in another window arrives here, and isn't written back", async () => {
  const events = new EventTarget();
  // Has to come before the import, because playbackPrefs registers its storage listener while it
  // loads.
  vi.stubGlobal("addEventListener", events.addEventListener.bind(events));
  const { getPlaybackPrefs } = await import("./playbackPrefs.ts");
  const storage = (key: string) => events.dispatchEvent(Object.assign(new Event("storage"), { key }));
  stored.set("talvo.playbackPrefs", '{"loopCount":3}');
  // An event for another key must not cause a reload: loopCount is still 1 although the storage
  // already says 3.
  storage("talvo.theaterWidth");
  expect(getPlaybackPrefs().loopCount).toBe(1);
  storage("talvo.playbackPrefs");
  expect(getPlaybackPrefs().loopCount).toBe(3);
  // Writing back would store the full record with all its defaults, so the short text proves that
  // nothing was written.
  expect(stored.get("talvo.playbackPrefs")).toBe('{"loopCount":3}');
});

test("word marks are turned off once for those who had them, and stay as they are set later", async () => {
  const load = async () => {
    // Stands for a restart of the application: memory is forgotten, while storage, with the note
    // that marks were turned off, remains.
    vi.resetModules();
    return import("./subListPrefs.ts");
  };
  stored.set("talvo.subListPrefs", '{"lookupMark":true,"mastery":true}');
  const { getSubListPrefs, setSubListPrefs } = await load();
  expect(getSubListPrefs()).toMatchObject({ lookupMark: false, mastery: true, masteryFilter: false });
  setSubListPrefs({ lookupMark: true });
  expect((await load()).getSubListPrefs().lookupMark).toBe(true);
});

test.each([
  ["12.9", 12.9],
  ["soon", 0],
  ["-3", 0],
  [null, 0],
])("a stored position of %s starts at %d", async (text, seconds) => {
  const { getVideoPos, setVideoPos } = await import("./videoPosition.ts");
  setVideoPos("film", 7.9);
  // Takes the key from the storage rather than spelling it out, which works only while the
  // position is the first entry there.
  const [key = ""] = [...stored.keys()];
  expect(stored.get(key)).toBe("7");
  // A position of 0 doesn't overwrite the stored 7.
  setVideoPos("film", 0);
  expect(getVideoPos("film")).toBe(7);
  if (text === null) stored.delete(key);
  else stored.set(key, text);
  expect(getVideoPos("film")).toBe(seconds);
});

/**
 * Missing fields are filled in one by one, but a single field of the wrong type, such as "60" as
 * text, discards the whole record, its valid fields included.
 */
const DEFAULT_MASK = { on: false, top: 74, left: 6, w: 88, h: 20 };
test.each([
  ['{"top":60,"h":10}', { on: false, top: 60, left: 6, w: 88, h: 10 }],
  ['{"top":"60","h":10,"on":true}', DEFAULT_MASK],
  ["null", DEFAULT_MASK],
  ["{", DEFAULT_MASK],
])("a stored mask of %s", async (text, mask) => {
  const { loadHardMask } = await import("./hardMaskStore.ts");
  stored.set("player.hardmask.film", text);
  expect(loadHardMask("film")).toEqual(mask);
});
