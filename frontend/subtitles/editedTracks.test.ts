/*
 * Checks the editor's changes on an English and a Chinese track of two lines each. As the lengths
 * match, the tracks are linked, and a change has to succeed in both or the given object comes
 * back. The last test sends edited tracks through SRT text and the parser, to show that the line
 * count survives.
 */
import { expect, test } from "vitest";
import { parseSubtitles } from "../../common/subtitles/read.ts";
import { cuesToSrt } from "../../common/subtitles/srt.ts";
import {
  deleteLine,
  editTracks,
  mergeLines,
  moveEnd,
  moveStart,
  splitLine,
  tracksToStore,
  writeLine,
} from "./editedTracks.ts";

const line = (start: number, end: number, text: string) => ({ start, end, text });
/**
 * The first text has 22 characters, the number that the split times below are reckoned with. The
 * gap of 0.05 s is smaller than the steps of 0.1 s by which the times are moved.
 */
const english = [line(1, 3, "Keep the light burning"), line(3.05, 4, "all night.")];
const chinese = [line(1, 3, "让灯 亮着"), line(3.05, 4, "一整夜。")];
const tracks = editTracks(english, chinese);
const texts = ({ cues, cues2 }: typeof tracks) => [cues, cues2].map((track) => track.map(({ text }) => text));

test("a line is split in both tracks, in proportion", () => {
  // The share is 8 / 22, about 0.36. Of the 5 Chinese characters that is 1.8, rounded to 2, where
  // the space stands.
  const split = splitLine(tracks, 0, 8);
  expect(texts(split)).toEqual([
    ["Keep the", "light burning", "all night."],
    ["让灯", "亮着", "一整夜。"],
  ]);
  expect(split.cues[0]?.end).toBeCloseTo(1 + (2 * 8) / 22);
  expect(split.cues2[1]?.start).toBe(split.cues[1]?.start);
  // A cut near either end leaves a tenth of the time.
  expect(splitLine(editTracks(english, []), 0, 1).cues[0]?.end).toBeCloseTo(1.2);
});

// In the third row the single character gives round(1 × 0.36) = 0, so the left half would be empty
// and the English split is dropped too. In the last row the translation could be cut at its space,
// but the first track has only white space after position 4 and is refused first.
test.each([
  ["at the start", english, chinese, 0],
  ["at the end", english, chinese, 22],
  ["where the translation can't follow", english, [line(1, 3, "灯"), line(3, 4, "夜")], 8],
  ["before white space that the translation would survive", [line(1, 3, "Keep  ")], [line(1, 3, "让 它")], 4],
])("a split %s is refused on both tracks", (_, cues, cues2, position) => {
  const given = editTracks(cues, cues2);
  expect(splitLine(given, 0, position)).toBe(given);
});

// With two lines against one the tracks aren't linked, so only the first is merged. The only line
// of a list can't be deleted.
test("merging and deleting keep the tracks in step, and a track of other length alone", () => {
  expect(texts(mergeLines(tracks, 0))).toEqual([
    ["Keep the light burning all night."],
    ["让灯 亮着 一整夜。"],
  ]);
  expect(texts(deleteLine(tracks, 1))).toEqual([["Keep the light burning"], ["让灯 亮着"]]);
  const apart = editTracks(english, chinese.slice(1));
  expect(texts(mergeLines(apart, 0))[1]).toEqual(["一整夜。"]);
  const single = editTracks(english.slice(1), []);
  expect(deleteLine(single, 0)).toBe(single);
});

// The end would go to 3.1 but stops at 3.05, where the next line starts. In the short line the
// start would go to 1.1 but is held at 1.15 - 0.1 = 1.05.
test("times move up to the neighbours, and leave a tenth of a second", () => {
  expect(moveEnd(tracks, 0, 0.1).cues2[0]).toMatchObject({ start: 1, end: 3.05 });
  expect(moveStart(tracks, 1, -0.1).cues[1]?.start).toBe(3);
  expect(moveStart(editTracks([line(0.05, 1, "a")], []), 0, -0.1).cues[0]?.start).toBe(0);
  expect(moveEnd(tracks, 1, 0.1).cues[1]?.end).toBe(4.1);
  const short = editTracks([line(1, 1.15, "a"), line(1.15, 2, "b")], []);
  expect(moveStart(short, 0, 0.1).cues[0]).toMatchObject({ start: 1.05, end: 1.15 });
});

// The blank line inside the first text is dropped, since it would end the entry in the file. The
// emptied translation is stored as an invisible character, because its English line still has
// text. A line without text in any track is left out, as the last check shows.
test("what is stored is read again line for line", () => {
  const edited = [
    ["cues", 0, "Keep\n\n the light \n"],
    ["cues2", 1, " "],
  ] as const;
  const changed = edited.reduce((all, [track, i, text]) => writeLine(all, track, i, text), tracks);
  const { cues, cues2 } = tracksToStore(changed);
  const [read, read2] = [cues, cues2].map((track) => parseSubtitles(cuesToSrt(track)));
  expect(read?.map(({ text }) => text)).toEqual(["Keep  the light", "all night."]);
  expect(read2).toHaveLength(2);
  expect(tracksToStore(editTracks([line(1, 2, " \n"), line(2, 3, "b")], [])).cues).toHaveLength(1);
});
