/*
 * Goes through the rules by which a masked line shows, one row per case. Each row names only what
 * differs from the default preferences and from a learner who lets the line play without pointing
 * or pressing a key.
 */
import { expect, test } from "vitest";
import { type Attention, isRevealed } from "./reveal.ts";
import { DEFAULT_SUBLIST_PREFS, type SubListPrefs } from "./subListPrefs.ts";

/**
 * Revealing on pause is on by default and then decides alone, so pointer and peek key have no
 * effect in these rows.
 */
const masked = { mask: true };
/**
 * Pointer and key are only asked once revealing on pause is off.
 */
const byHand = { mask: true, captionRevealOnPause: false };

test.each<[string, Partial<SubListPrefs>, Partial<Attention>, boolean]>([
  ["without a mask", {}, {}, true],
  ["when the current line always shows", { mask: true, autoReveal: true }, {}, true],
  ["while playing", masked, {}, false],
  ["while paused", masked, { playing: false }, true],
  ["pointed at, but shown by pausing", masked, { hovering: true, latched: true, peek: true }, false],
  ["paused, but shown by hand", byHand, { playing: false }, false],
  ["pointed at", byHand, { hovering: true, latched: true }, true],
  ["pointed at before", byHand, { latched: true }, false],
  ["pointed at before, when that lasts", { ...byHand, captionHoverLatch: true }, { latched: true }, true],
  ["pointed at since an earlier line", { ...byHand, captionHoverLatch: true }, { hovering: true }, false],
  [
    "pointed at, when only the key shows it",
    { ...byHand, captionHoverPeek: false },
    { hovering: true },
    false,
  ],
  ["by the key", byHand, { peek: true }, true],
  ["by the key, when that is off", { ...byHand, captionKeyPeek: false }, { peek: true }, false],
])("a line %s", (_case, prefs, attention, revealed) => {
  const nothing = { playing: true, hovering: false, latched: false, peek: false };
  expect(isRevealed({ ...DEFAULT_SUBLIST_PREFS, ...prefs }, { ...nothing, ...attention })).toBe(revealed);
});
