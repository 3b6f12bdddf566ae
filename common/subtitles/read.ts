/**
 * The two readers of subtitle text. Both take SRT and WebVTT apart in the same way and differ in
 * what they make of it:
 *
 * |                | parseSrtCues (back end)      | parseSubtitles (pages)                      |
 * |----------------|------------------------------|---------------------------------------------|
 * | ASS and SSA    | no cues                      | read                                        |
 * | cues           | without `index`              | numbered from 0                             |
 * | start and end  | the two times by their shape | all that precedes the arrow, and what       |
 * |                |                              | follows it up to the first blank            |
 */
import type { Cue } from "../cue.ts";
import { parseAss } from "./ass.ts";
import { withoutSpans } from "./markup.ts";
import { parseTimestamp } from "./times.ts";

export function parseSrtCues(text: string): Cue[] {
  return timedBlocks(normalised(text), (line) => {
    const [, start = "", end = ""] = TIMING.exec(line) ?? [];
    return { start: parseTimestamp(start), end: parseTimestamp(end) };
  });
}

export function parseSubtitles(text: string): Cue[] {
  const clean = normalised(text);
  if (/\[Events\]/i.test(clean) && /^Dialogue:/m.test(clean)) return parseAss(clean);
  const cues = timedBlocks(clean, (line) => {
    const arrow = line.indexOf("-->");
    const [end = ""] = line
      .slice(arrow + 3)
      .trim()
      .split(/\s/, 1);
    return { start: parseTimestamp(line.slice(0, arrow)), end: parseTimestamp(end) };
  });
  return cues.map((cue, index) => ({ index, ...cue }));
}

const TIME = String.raw`(?:\d{1,5}:)?\d{1,2}:\d{1,2}[.,]\d{1,3}`;
/** Recognises the line that times a cue, wherever in the line the times stand. */
const TIMING = new RegExp(`(${TIME})\\s*-->\\s*(${TIME})`);

function normalised(text: string): string {
  return text.replace(/^\uFEFF/, "").replaceAll("\r\n", "\n");
}

/** One cue for every block that holds a timing line and, after it, some text. */
function timedBlocks(text: string, timesOf: (timingLine: string) => { start: number; end: number }): Cue[] {
  const cues: Cue[] = [];
  const escaped = text.startsWith("WEBVTT");
  for (const lines of blocks(text.replace(/^WEBVTT[^\n]*\n?/, ""))) {
    const timing = lines.findIndex((line) => TIMING.test(line));
    if (timing < 0) continue;
    const unstyled = withoutStyles(lines.slice(timing + 1).join(" "));
    const spoken = (escaped ? unescaped(unstyled) : unstyled).trim();
    if (spoken) cues.push({ ...timesOf(lines[timing] ?? ""), text: spoken });
  }
  return cues;
}

/** Many programs write positions into SRT files as ASS has them: "{\an8}Above". Other braces are text. */
function withoutStyles(text: string): string {
  return withoutSpans(withoutSpans(text, "{\\", "}"), "<", ">");
}

/** WebVTT can't hold these signs as they are. */
const ESCAPES: Record<string, string> = { amp: "&", lt: "<", gt: ">", nbsp: " ", lrm: "", rlm: "" };

function unescaped(text: string): string {
  return text.replace(/&(\w{2,4});/g, (whole, name) => ESCAPES[name] ?? whole);
}

/** The runs of lines between blank lines. */
function* blocks(text: string): Generator<string[]> {
  let lines: string[] = [];
  for (let from = 0; from < text.length; ) {
    const lineBreak = text.indexOf("\n", from);
    const to = lineBreak < 0 ? text.length : lineBreak;
    const line = text.slice(from, to);
    if (line.trim()) lines.push(line);
    else if (lines.length) {
      yield lines;
      lines = [];
    }
    from = to + 1;
  }
  if (lines.length) yield lines;
}
