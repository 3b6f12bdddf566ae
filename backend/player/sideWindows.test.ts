/*
 * Opens the float, wave and clip windows through their operations on a fake shell, then checks
 * where they stand, what the windows are told and in which order. The hooks give every test a
 * fresh data folder, one display and a main window, so fake.opened[0] is the main window and side
 * windows follow from index 1. A test speaks through fake.ask and reads the effects from told,
 * bounds and focused. Bounds are saved as files in the data folder, which is how a window opened
 * again within a test finds its old place.
 */
import { readFile, writeFile } from "node:fs/promises";
import path from "node:path";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { clip, float, wave } from "../../bridge/player.ts";
import { FakeShell, type FakeWindow } from "../../tests/fakeShell.ts";
import { createWindow } from "../app/mainWindow.ts";
import { registerOperations } from "../app/operations.ts";
import { queuesSettled } from "../stores/inTurn.ts";
import { freshUserData } from "../stores/testFolder.ts";
import { startingBounds } from "./sideWindow.ts";
import { sideWindowKinds, sideWindowOperations } from "./sideWindows.ts";

const laptop = { x: 0, y: 0, width: 1920, height: 1040 };
/**
 * Lies left of the laptop's display, so places on it have a negative x. Only the startingBounds
 * table uses it; the fake shell has the laptop's display alone.
 */
const left = { x: -1280, y: 0, width: 1280, height: 1000 };

let fake: FakeShell;
let main: FakeWindow;
let folder: string;

// The folder comes first, so that nothing saved by an earlier test is found, and the display is
// set before a window asks for its place.
beforeEach(async () => {
  folder = await freshUserData();
  fake = new FakeShell();
  fake.displays = [laptop];
  registerOperations(fake.shell, sideWindowOperations(fake.shell));
  await createWindow(fake.shell);
  main = fake.opened[0] as FakeWindow;
});

// Closing the main window takes the side windows along. The queues must settle before the next
// test changes the data folder, or a late write could land there.
afterEach(async () => {
  await main.close();
  await queuesSettled();
});

const video = { videoPath: "/videos/a.mp4" };
const span = { videoPath: "/videos/a.mp4", word: "calm", start: 1, end: 2, context: "Keep calm." };
const request = { cur: span, next: null };
const cues = { ...video, time: 0, cues: [] };

/**
 * Relies on bounds() listing x, y, width and height in this order.
 */
const place = (window: FakeWindow) => Object.values(window.bounds());
/**
 * A file that doesn't exist reads as null. Text that isn't JSON throws, which vi.waitFor takes as
 * a reason to try again.
 */
const saved = async (name: string) =>
  JSON.parse(await readFile(path.join(folder, `${name}-bounds.json`), "utf8").catch(() => "null"));

/** Asks for a side window and answers the one opened last. */
async function open(name: "float" | "wave" | "clip"): Promise<FakeWindow> {
  if (name === "float") await fake.ask(float.open, video);
  if (name === "wave") await fake.ask(wave.open, cues);
  if (name === "clip") await fake.ask(clip.show, request);
  return fake.opened.at(-1) as FakeWindow;
}

// Without saved bounds, the float window stands 24 from the right and bottom edges: 1920 - 480 -
// 24 = 1416 and 1040 - 290 - 24 = 726. The others are centred: (1920 - 720) / 2 = 600 for wave. A
// window partly off a display stays, one that no display shows is moved in (1920 - 400 = 1520),
// and one that is too large shrinks to the display. In the last row width 1 becomes the minimum of
// 260, so x is (1920 - 260) / 2 = 830.
test.each([
  ["float", {}, [1416, 726, 480, 290]],
  ["wave", {}, [600, 750, 720, 200]],
  ["clip", {}, [720, 680, 480, 300]],
  ["float", { width: 500 }, [1396, 726, 500, 290]],
  ["float", { x: 10, y: 20, width: 400, height: 225 }, [10, 20, 400, 225]],
  ["float", { x: 1800, y: 900, width: 400, height: 225 }, [1800, 900, 400, 225]],
  ["float", { x: -1000, y: 20, width: 400, height: 225 }, [-1000, 20, 400, 225]],
  ["float", { x: 2500, y: 200, width: 400, height: 225 }, [1520, 200, 400, 225]],
  ["float", { x: 500, y: -3000, width: 3000, height: 2000 }, [0, 0, 1920, 1040]],
  ["clip", { x: "left", y: null, width: 1, height: 1e9 }, [830, 680, 260, 300]],
] as const)("the %s window saved as %j opens at %j", (name, bounds, expected) => {
  expect(Object.values(startingBounds(sideWindowKinds[name], bounds, [laptop, left]))).toEqual(expected);
});

test.each(["float", "wave", "clip"] as const)("the %s window comes back where it was", async (name) => {
  const window = await open(name);
  expect(window.options).toMatchObject({ fragment: name, frameless: true, onTop: true });
  await window.setBounds({ x: 40, y: 50 });
  // A drag is written down when it pauses, so that a crash doesn't lose it.
  await vi.waitFor(async () => expect(await saved(name)).toMatchObject({ x: 40, y: 50 }));
  // Closed right after this move, with no pause for the delayed save, so closing itself has to
  // write x 60 down.
  await window.setBounds({ x: 60 });
  await window.close();
  expect((await open(name)).bounds()).toEqual(window.bounds());
});

// The first two texts aren't JSON; the other two are, but hold no object with bounds. All must
// lead to the default place, and closing then replaces the bad file.
test.each(["", "{", "[1, 2]", '"x"'])("bounds saved as %j are forgotten", async (text) => {
  await writeFile(path.join(folder, "float-bounds.json"), text);
  const window = await open("float");
  expect(place(window)).toEqual([1416, 726, 480, 290]);
  await window.close();
  await vi.waitFor(async () => expect(await saved("float")).toEqual(window.bounds()));
});

test("a window asked for again, while it opens or closes, is one window with the newest content", async () => {
  // Both requests run at once, yet only one side window joins the main one. It gets both payloads
  // in the order asked, and just the second request focuses it.
  await Promise.all([1, 2].map((time) => fake.ask(float.open, { ...video, time })));
  expect(fake.opened).toHaveLength(2);
  expect(fake.opened[1]?.told.map(([, payload]) => payload)).toEqual(
    [1, 2].map((time) => ({ ...video, time })),
  );
  expect(fake.opened[1]?.focused).toBe(1);

  // The old window must be gone before the new one opens. It reports 2, the time of its own last
  // content, and not the 3 that is already waiting.
  await Promise.all([fake.ask(float.close), fake.ask(float.open, { ...video, time: 3 })]);
  expect(fake.opened.map(({ alive }) => alive)).toEqual([true, false, true]);
  expect(main.told).toEqual([["float:closed", 2]]);
  await fake.ask(float.close);
  expect(main.told.at(-1)).toEqual(["float:closed", 3]);
});

test("the clip window gets its next clip without coming to the front", async () => {
  // Nothing has been shown yet, so there is no clip to answer with.
  await fake.ask(clip.request);
  expect(main.told).toEqual([]);
  const window = await open("clip");
  await open("clip");
  expect(window.told).toEqual([1, 2].map(() => ["clip:data", request]));
  // The clip kind has raises set to false, so a second clip arrives without taking the focus.
  expect(window.focused).toBe(0);
});

test("what is said while the wave window opens follows its opening content", async () => {
  // Deliberately not awaited: the cues are sent while the window is still opening and must not
  // overtake wave:init.
  const opening = open("wave");
  await fake.ask(wave.setCues, [{ s: 1, e: 2, en: "Hi." }]);
  const window = await opening;
  await vi.waitFor(() => expect(window.told.map(([channel]) => channel)).toEqual(["wave:init", "wave:cues"]));
});

test("the windows hear each other, and nobody minds a closed one", async () => {
  // None of these four finds an open window. They must neither fail nor be kept for later, which
  // is why loopCount 2 doesn't turn up below.
  await fake.ask(wave.reportTime, { time: 1, playing: true });
  await fake.ask(float.setSettings, { loopCount: 2 });
  await fake.ask(wave.moveBy, { dx: 1, dy: 1 });
  await fake.ask(clip.aspect, 1.5);
  const [floating, waving] = [await open("float"), await open("wave")];
  await fake.ask(float.setSettings, { loopCount: 3 });
  await fake.ask(wave.reportTime, { time: 2, playing: true });
  await fake.ask(wave.seek, 12.5);
  await fake.ask(wave.key, { key: "a" });
  // The first message is the opening content, so slice(1) leaves what came after it.
  expect(floating.told.slice(1)).toEqual([["float:settings", { loopCount: 3 }]]);
  expect(waving.told.slice(1)).toEqual([["wave:time", { time: 2, playing: true }]]);
  expect(main.told).toEqual([
    ["wave:seek", 12.5],
    ["wave:key", { key: "a" }],
  ]);
});

test("the main window learns when a side window has closed, and where the float player was", async () => {
  // Opened without a time and closed before reporting one, so the main window hears null. The
  // second float window starts at 5 but reports 63.5, and the latest time counts.
  await open("float");
  await fake.ask(float.close);
  await fake.ask(float.open, { ...video, time: 5 });
  await fake.ask(float.reportTime, 63.5);
  await fake.ask(float.close);
  await open("wave");
  await fake.ask(wave.close);
  await open("clip");
  await fake.ask(clip.close);
  expect(main.told).toEqual([
    ["float:closed", null],
    ["float:closed", 63.5],
    ["wave:closed"],
    ["clip:closed"],
  ]);
});

test("the side windows go with the main window", async () => {
  await Promise.all([open("float"), open("wave"), open("clip")]);
  // The float window is being closed and opened again just as the main window closes; this late
  // one must not be left over either.
  const opening = fake.ask(float.close).then(() => open("float"));
  await main.close();
  await opening;
  await vi.waitFor(() => expect(fake.shell.windows()).toEqual([]));
});

// The width and the top left corner stay while the height follows the ratio: 480 / (16 / 9) = 270.
// A height of 288 is so near to 290 that the window keeps its size. For 4 / 3 the height is 360,
// and 726 + 360 would pass the lower edge at 1040, so the window moves up to 680. Zero and NaN
// change nothing and set no limit.
test.each([
  [16 / 9, [1416, 726, 480, 270]],
  [480 / 288, [1416, 726, 480, 290]],
  // Taller than the room below it.
  [4 / 3, [1416, 680, 480, 360]],
  [0, [1416, 726, 480, 290]],
  [Number.NaN, [1416, 726, 480, 290]],
])("for a picture of %d the float window stands at %j", async (ratio, expected) => {
  const window = await open("float");
  await fake.ask(float.aspect, ratio);
  expect(place(window)).toEqual(expected);
  expect(window.limits.aspect).toBe(ratio || undefined);
});

test("the wave window's bar opens upwards and isn't saved", async () => {
  const window = await open("wave");
  const setBar = (open: boolean, height: number) => fake.ask(wave.setBar, { open, height });
  await setBar(true, 36);
  // Opening the bar twice must count once: y is 750 - 36 = 714 and the height 200 + 36 = 236, so
  // the lower edge stays at 950.
  await setBar(true, 36);
  expect(place(window)).toEqual([600, 714, 720, 236]);
  await setBar(false, 36);
  expect(place(window)).toEqual([600, 750, 720, 200]);
  // Closed with its bar open, the window must be saved as if the bar were shut. The new window has
  // no open bar, so shutting it there takes nothing off.
  await setBar(true, 26.4);
  await window.close();
  expect(place(await open("wave"))).toEqual([600, 750, 720, 200]);
  await setBar(false, 26);
  expect(place(fake.opened.at(-1) as FakeWindow)).toEqual([600, 750, 720, 200]);
});

test("the wave window moves by steps, the clip window from where its drag began", async () => {
  const waving = await open("wave");
  await fake.ask(wave.moveBy, { dx: 10, dy: -5 });
  // The NaN must not reach y, which stays at 745, and the fractions must still end on a whole x of
  // 611.
  await fake.ask(wave.moveBy, { dx: 0.6, dy: Number.NaN });
  await fake.ask(wave.moveBy, { dx: 0.6, dy: 0 });
  expect(place(waving)).toEqual([611, 745, 720, 200]);

  const clipping = await open("clip");
  // No drag has begun, so this does nothing. The later offsets both count from the start at 720,
  // 680: the last gives 727, 673, not the sum of both moves.
  await fake.ask(clip.dragMove, 5, 5);
  await fake.ask(clip.dragStart);
  await fake.ask(clip.dragMove, 5, 5);
  await fake.ask(clip.dragMove, 7, -7);
  expect(place(clipping)).toEqual([727, 673, 480, 300]);
});
