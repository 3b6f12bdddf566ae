import type { Cue } from "../cue.ts";
import { spansOf, withoutSpans } from "./markup.ts";
import { parseTimestamp } from "./times.ts";

/** Where an event line holds what, counted from the first field after "Dialogue:". */
interface Columns {
  start: number;
  end: number;
  text: number;
}

const USUAL: Columns = { start: 1, end: 2, text: 9 };

/** The cues of an ASS or SSA text, numbered, without styles and positions. */
export function parseAss(text: string): Cue[] {
  const lines = text.split("\n");
  const columns = namedColumns(lines);
  const cues: Cue[] = [];
  for (const line of lines) {
    const event = /^Dialogue:\s*/i.exec(line);
    if (!event) continue;
    const fields = line.slice(event[0].length).split(",");
    if (fields.length <= columns.text) continue;
    const { start, end } = timesOf(fields, columns);
    const spoken = plainText(fields.slice(columns.text).join(","));
    if (spoken && end > start) cues.push({ index: cues.length, start, end, text: spoken });
  }
  return cues;
}

/** Styles have a "Format:" line too; the one of the events names the text. */
function namedColumns(lines: string[]): Columns {
  const format = lines.find((line) => /^Format:/i.test(line) && /\bText\b/i.test(line));
  const names = (format ?? "")
    .replace(/^Format:/i, "")
    .split(",")
    .map((name) => name.trim().toLowerCase());
  const column = (name: keyof Columns) => (names.includes(name) ? names.indexOf(name) : USUAL[name]);
  return { start: column("start"), end: column("end"), text: column("text") };
}

/** Times stand in the second and third field, even under a "Format:" line that says otherwise. */
function timesOf(fields: string[], named: Columns): { start: number; end: number } {
  const usual = fields[USUAL.start]?.includes(":") && fields[USUAL.end]?.includes(":");
  const { start, end } = usual ? USUAL : named;
  return { start: parseTimestamp(fields[start] ?? ""), end: parseTimestamp(fields[end] ?? "") };
}

function plainText(text: string): string {
  const unstyled = withoutOverrides(text).replace(/\\[Nnh]/g, " ");
  return withoutSpans(unstyled, "<", ">").trim();
}

/** Between the overrides {\p1} and {\p0} stand the lines of a drawing in place of text. */
function withoutOverrides(text: string): string {
  let kept = "";
  let draws = false;
  for (const { before, span } of spansOf(text, "{", "}")) {
    if (!draws) kept += before;
    const [, scale] = [...span.matchAll(/\\p(\d+)/g)].at(-1) ?? [];
    if (scale) draws = Number(scale) > 0;
  }
  return kept;
}
