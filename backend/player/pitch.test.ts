/*
 * Checks the pitch track on computed sounds: against known tones, then against a plain search
 * frame by frame. The smoothing of single values is tested on its own.
 */
import { expect, test } from "vitest";
import { detectF0, MAX_LAG, MIN_LAG, medianSmooth, normHz, PITCH_HOP, PITCH_WIN, SR } from "./pitch.ts";
import { pitchTrack } from "./pitchTrack.ts";

/** A sound as decoding gives it: whole steps of 16 bits. */
function sound(seconds: number, wave: (time: number) => number): Float64Array {
  // With such steps every product is a multiple of 2^-30, so a frame's sums come out exact in
  // whatever order they are added.
  return Float64Array.from({ length: seconds * SR }, (_, at) => Math.round(32767 * wave(at / SR)) / 32768);
}

const tone =
  (hz: number, loudness = 0.5) =>
  (time: number) =>
    loudness * Math.sin(2 * Math.PI * hz * time);

// 200 Hz gives ln(200/75) / ln(400/75) = 0.586. The faint tone's mean square, 0.027² / 2 =
// 0.00036, is just under the 0.0004 a frame needs.
test.each([
  ["100 Hz", tone(100), 0.172],
  ["200 Hz", tone(200), 0.586],
  ["400 Hz", tone(400), 1],
  ["200 Hz, faint", tone(200, 0.027), -1],
  ["noise", () => Math.random() - 0.5, -1],
])("the pitch of %s", (_, wave, expected) => {
  const values = pitchTrack(sound(1, wave));
  expect(values).toHaveLength(100);
  // The last frame is too short to hear anything in.
  expect(values.pop()).toBe(-1);
  for (const value of values) expect(value).toBeCloseTo(expected, 2);
});

test("a voice is heard as when each frame is heard alone", () => {
  const noise = sound(1, () => Math.random() - 0.5);
  // The length isn't a whole number of hops, so the last frame has only 20 samples. The sine in
  // the return value brings in pauses.
  const voice = sound(5.0025, (time) => {
    const glide = 90 * time + 20 * Math.sin(5 * time);
    const tones = tone(1)(glide) + tone(2, 0.3)(glide) + 0.1 * (noise[Math.floor(time * 997) % SR] ?? 0);
    return tones * Math.max(0, Math.sin(4 * time));
  });
  const alone: number[] = [];
  for (let at = 0; at < voice.length; at += PITCH_HOP) {
    // 111 is `MAX_LAG` + 4, the shortest frame that `pitchTrack` searches.
    const length = Math.min(PITCH_WIN, voice.length - at);
    alone.push(length < 111 ? -1 : normHz(detectF0(voice, at, length, MIN_LAG, MAX_LAG)));
  }
  // Without many pitches and some pauses, the comparison below would prove little.
  expect(new Set(alone).size).toBeGreaterThan(20);
  expect(alone).toContain(-1);
  expect(pitchTrack(voice)).toEqual(alone);
});

test("single values that stick out go; those beside a pause stay", () => {
  // The second value, 0.1, becomes 0.2, the median of 0.9, 0.1 and 0.2. Both ends stay, as a
  // missing neighbour counts as a pause.
  const pitch = [0.9, 0.1, 0.2, 0.9, 0.3, -1, 0.8, -1, 0.5, 0.1];
  expect(medianSmooth(pitch)).toEqual([0.9, 0.2, 0.2, 0.3, 0.3, -1, 0.8, -1, 0.5, 0.1]);
});
