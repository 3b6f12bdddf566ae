/*
 * Checks the subtitle readers, the SRT writer and the time helpers against literal texts and exact
 * results. SRT and WebVTT samples go through both readers and must give the same cues apart from
 * numbering, while ASS samples go through `parseSubtitles` alone. A round trip then ties the
 * writer to the readers, and two tables pin down how times are written and read. The last test
 * feeds very long, malformed input and looks only at the time taken.
 */
import { expect, test } from "vitest";
import { parseSrtCues, parseSubtitles } from "./read.ts";
import { cuesToSrt } from "./srt.ts";
import { fmtTime, parseTimestamp } from "./times.ts";

/**
 * Leaves no line break after the last block, so the reader must also give out a block that ends
 * with the text.
 */
const srt = (...blocks: string[]) => blocks.join("\n\n");

// The "[Events]" row has no "Dialogue:" line, so `parseSubtitles` must still read it as SRT. Lines
// of blanks or tabs separate blocks just as empty ones do.
test.each<[string, string, [start: number, end: number, text: string][]]>([
  [
    "byte-order mark, CR LF, no last line break",
    "\uFEFF1\r\n00:00:01,000 --> 00:00:02,500\r\nHello\r\n\r\n2\r\n00:00:03,000 --> 00:00:04,000\r\nthere",
    [
      [1, 2.5, "Hello"],
      [3, 4, "there"],
    ],
  ],
  [
    "WebVTT with notes, identifiers, settings and classes",
    srt(
      "WEBVTT - made by hand\nKind: captions",
      "STYLE\n::cue { color: white }",
      "NOTE checked",
      "intro\n00:01.000 --> 00:04.000 align:start position:10%\n<v Ann><i>Good</i> <b>day</b>",
    ),
    [[1, 4, "Good day"]],
  ],
  [
    "signs that WebVTT escapes",
    "WEBVTT\n\n00:01.000 --> 00:02.000\n<v Ann>Tom &amp; Jerry:&nbsp;1 &lt; 2 &copy;&lrm;",
    [[1, 2, "Tom & Jerry: 1 < 2 &copy;"]],
  ],
  [
    "WebVTT whose first cue follows the header at once",
    "WEBVTT\n00:01.000 --> 00:02.000\nHi",
    [[1, 2, "Hi"]],
  ],
  [
    "positions behind the times, several lines, several blank lines, no numbers",
    "00:00:01,5-->00:00:02,000  X1:100 X2:200\none\ntwo\n \n\n\t\n00:00:03,000 --> 00:00:04,000\nthree\n",
    [
      [1.5, 2, "one two"],
      [3, 4, "three"],
    ],
  ],
  [
    "positions and styles among the words of SRT, where nothing is escaped",
    srt(
      "1\n00:00:01,000 --> 00:00:02,000\n{\\an8}Up {\\i1}here{\\i0}, {sighs}\n{\\an8}AT&amp;T",
      "2\n00:00:03,000 --> 00:00:04,000\n{\\an8}",
    ),
    [[1, 2, "Up here, {sighs} AT&amp;T"]],
  ],
  [
    "overlapping cues stay in the file's order",
    srt("1\n00:00:05,000 --> 00:00:09,000\nlater", "2\n00:00:04,000 --> 00:00:06,000\nearlier"),
    [
      [5, 9, "later"],
      [4, 6, "earlier"],
    ],
  ],
  [
    "a hundred hours and more",
    "1\n100:00:01,000 --> 100:00:02,000\nstill here",
    [[360_001, 360_002, "still here"]],
  ],
  [
    "blocks without text or times leave no gap",
    srt(
      "1\n00:00:01,000 --> 00:00:02,000\n<i></i>",
      "a remark",
      "3\n00:00:03,000 --> 00:00:04,000\n1 < 2",
      "[Events]\n00:00:05,000 --> 00:00:06,000\nno dialogue",
    ),
    [
      [3, 4, "1 < 2"],
      [5, 6, "no dialogue"],
    ],
  ],
  ["no subtitles at all", "\u0000\u0001 --> <<<{{{", []],
])("both readers: %s", (_, text, expected) => {
  // Numbers count the cues that are kept, not the blocks: where the block at 1 s has no text, the
  // cue at 3 s gets index 0.
  const cues = expected.map(([start, end, text]) => ({ start, end, text }));
  expect(parseSrtCues(text)).toEqual(cues);
  expect(parseSubtitles(text)).toEqual(cues.map((cue, index) => ({ index, ...cue })));
});

/**
 * The styles' "Format:" line comes first on purpose: it names no text column and must be passed
 * over.
 */
const ass = (format: string, ...events: string[]) =>
  `[Script Info]\r\n[V4+ Styles]\r\nFormat: Name, Fontname\r\n[Events]\r\n${format}\r\n${events.join("\r\n")}`;

// Commas in the text are split and joined again: with text in column 4, "Yes" and " sir" become
// "Yes, sir". Where fields 1 and 2 both hold a colon, they give the times whatever the format line
// says; "times elsewhere" has "0" in field 1, so there the named columns 2 and 3 count.
test.each<[string, string, [start: number, end: number, text: string][]]>([
  [
    "usual fields, positions, karaoke and line breaks",
    ass(
      "Format: Layer, Start, End, Style, Name, MarginL, MarginR, MarginV, Effect, Text",
      "Comment: 0,0:00:00.00,0:00:01.00,Default,,0,0,0,,not spoken",
      "Dialogue: 0,0:00:01.50,0:00:02.00,Default,,0,0,0,,{\\pos(10,20)}Hello,\\N{\\k20}wor{\\k30}ld",
      "Dialogue: 0,0:00:02.00,0:00:02.00,Default,,0,0,0,,no time to read",
      "Dialogue: 0,0:00:03.00,0:00:04.00,Default,,0,0,0,,<i>next</i>",
    ),
    [
      [1.5, 2, "Hello, world"],
      [3, 4, "next"],
    ],
  ],
  [
    "drawings beside and among the words",
    ass(
      "Format: Layer, Start, End, Style, Name, MarginL, MarginR, MarginV, Effect, Text",
      "Dialogue: 0,0:00:01.00,0:00:02.00,Default,,0,0,0,,{\\an7\\p1}m 0 0 l 100 0 100 100{\\p0}",
      "Dialogue: 0,0:00:01.00,0:00:02.00,Default,,0,0,0,,{\\pos(1,2)\\p4}m 0 0{\\c&HFF&} l 9 9{\\p0}Look {\\pbo2}here",
    ),
    [[1, 2, "Look here"]],
  ],
  [
    "text in the fifth field",
    ass("Format: Layer, Start, End, Style, Text", "Dialogue: 0,0:00:01.00,0:00:02.00,Default,Yes, sir"),
    [[1, 2, "Yes, sir"]],
  ],
  [
    "times elsewhere",
    ass("Format: Style, Layer, Start, End, Text", "Dialogue: Default,0,100:00:01.00,100:00:02.00,Moved"),
    [[360_001, 360_002, "Moved"]],
  ],
  [
    "a format line that is wrong about the times",
    ass("Format: Start, End, Layer, Text", "Dialogue: 0,0:00:01.00,0:00:02.00,Still read"),
    [[1, 2, "Still read"]],
  ],
])("ASS: %s", (_, text, expected) => {
  expect(parseSubtitles(text)).toEqual(
    expected.map(([start, end, text], index) => ({ index, start, end, text })),
  );
});

test("written cues are numbered by their place and separated by one empty line", () => {
  // The indexes 7 and 9 must not show up in the output, which counts 1 and 2.
  const cues = [
    { index: 7, start: 1, end: 2.5, text: "Hello" },
    { index: 9, start: 3, end: 4, text: "there" },
  ];
  expect(cuesToSrt(cues)).toBe(
    "1\n00:00:01,000 --> 00:00:02,500\nHello\n\n2\n00:00:03,000 --> 00:00:04,000\nthere\n",
  );
  expect(cuesToSrt([])).toBe("");
});

test("text with empty lines survives writing and reading", () => {
  // The writer keeps "one\r" and "two" and drops the blank lines. If the first one stayed, the
  // block would end right after its times and the cue would be lost.
  const written = cuesToSrt([{ start: 360_000, end: 360_001, text: "\none\r\n\r\n  \ntwo\n" }]);
  for (const read of [parseSrtCues, parseSubtitles]) {
    // A partial match, because one reader adds `index` and the other doesn't.
    expect(read(written)).toMatchObject([{ start: 360_000, end: 360_001, text: "one two" }]);
  }
});

// Rounding to milliseconds comes before the split into units, so 59.9996 becomes 60000 ms and
// carries into the minutes.
test.each([
  [3661.5, "01:01:01,500"],
  [0.04, "00:00:00,040"],
  [59.9996, "00:01:00,000"],
  [360_000, "100:00:00,000"],
  [Number.NaN, "00:00:00,000"],
])("%s seconds are written %s", (seconds, text) => expect(fmtTime(seconds)).toBe(text));

// `toBe` compares with Object.is, so NaN matches NaN here.
test.each([
  [" 00:01:02,5 ", 62.5],
  ["1:02.5", 62.5],
  ["0:00:01.50", 1.5],
  ["3.5", 3.5],
  ["soon", 0],
  ["x:01", Number.NaN],
])("%j is read as %s seconds", (text, seconds) => expect(parseTimestamp(text)).toBe(seconds));

test.each([
  ["empty cues", "1\n00:00:01,000 --> 00:00:02,000\n\n"],
  ["open tags", "<"],
  ["open overrides in one event", "{"],
  ["open positions", "{\\"],
  ["blank lines", "\n"],
  ["blanks", " "],
  ["digits", "1"],
  ["half a timing line", "00:00:01,000 "],
])("a long run of %s is read in a moment", (_, piece) => {
  // `repeat` drops the fraction of the count, so a run has at most three million characters.
  const run = piece.repeat(3_000_000 / piece.length);
  const began = performance.now();
  // The run stands alone, as the text of an SRT cue, and as the text of an ASS event.
  for (const head of [
    "",
    "1\n00:00:01,000 --> 00:00:02,000\n",
    "[Events]\nDialogue: 0,0:00:01.00,0:00:02.00,",
  ]) {
    parseSrtCues(head + run);
    parseSubtitles(head + run);
  }
  // The limit covers six reads together; work growing with the square of the length would far
  // exceed it.
  expect(performance.now() - began).toBeLessThan(20_000);
});
