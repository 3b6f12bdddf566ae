/**
 * The editor's changes. Where both tracks have the same lines, each change is made to both or to neither, so
 * that they stay in step. A change that makes no sense answers the given tracks themselves.
 */
import type { Cue } from "../../common/cue.ts";
import { deleteAt, mergeWithNext, setText, setTimes, snapToSpace, splitAt } from "./cueEdits.ts";

export interface EditedTracks {
  cues: Cue[];
  cues2: Cue[];
  /** Both tracks have the same lines. */
  linked: boolean;
}

/** The shortest line that a change of times leaves, in seconds. */
const SHORTEST = 0.1;

export function editTracks(cues: Cue[], cues2: Cue[]): EditedTracks {
  return { cues, cues2, linked: cues2.length > 0 && cues2.length === cues.length };
}

export function writeLine(
  tracks: EditedTracks,
  track: "cues" | "cues2",
  i: number,
  text: string,
): EditedTracks {
  return { ...tracks, [track]: setText(tracks[track], i, text) };
}

/** Moves the start of a line, at most to the end of the line before. */
export function moveStart(tracks: EditedTracks, i: number, seconds: number): EditedTracks {
  const cue = tracks.cues[i];
  if (!cue) return tracks;
  const earliest = tracks.cues[i - 1]?.end ?? 0;
  const start = Math.min(Math.max(cue.start + seconds, earliest), cue.end - SHORTEST);
  return inBoth(tracks, (cues) => setTimes(cues, i, start, cue.end));
}

/** Moves the end of a line, at most to the start of the next one. */
export function moveEnd(tracks: EditedTracks, i: number, seconds: number): EditedTracks {
  const cue = tracks.cues[i];
  if (!cue) return tracks;
  const latest = tracks.cues[i + 1]?.start ?? Number.POSITIVE_INFINITY;
  const end = Math.max(Math.min(cue.end + seconds, latest), cue.start + SHORTEST);
  return inBoth(tracks, (cues) => setTimes(cues, i, cue.start, end));
}

/** Cuts a line in two at a position of its text; time and translation are cut in proportion. */
export function splitLine(tracks: EditedTracks, i: number, position: number): EditedTracks {
  const cue = tracks.cues[i];
  if (!cue) return tracks;
  const share = Math.min(Math.max(position / cue.text.length, 0.1), 0.9);
  const time = cue.start + (cue.end - cue.start) * share;
  return inBoth(tracks, (cues) => {
    if (cues === tracks.cues) return splitAt(cues, i, position, time);
    const text = cues[i]?.text ?? "";
    return splitAt(cues, i, snapToSpace(text, Math.round(text.length * share)), time);
  });
}

export function mergeLines(tracks: EditedTracks, i: number): EditedTracks {
  return inBoth(tracks, (cues) => mergeWithNext(cues, i));
}

export function deleteLine(tracks: EditedTracks, i: number): EditedTracks {
  return tracks.cues.length > 1 ? inBoth(tracks, (cues) => deleteAt(cues, i)) : tracks;
}

function inBoth(tracks: EditedTracks, change: (cues: Cue[]) => Cue[]): EditedTracks {
  const cues = change(tracks.cues);
  if (cues === tracks.cues) return tracks;
  if (!tracks.linked) return { ...tracks, cues };
  const cues2 = change(tracks.cues2);
  return cues2 === tracks.cues2 ? tracks : { ...tracks, cues, cues2 };
}

/** Stands for a text that the learner has emptied. Readers of subtitle files leave out lines without any text. */
const NO_TEXT = "\u200b";

/**
 * The tracks as files hold them. An empty line inside a text would end it for the next reader. A line that is
 * empty in one track alone keeps its place there; one that is empty everywhere goes.
 */
export function tracksToStore({ cues, cues2, linked }: EditedTracks): { cues: Cue[]; cues2: Cue[] } {
  const others = linked ? cues2 : cues;
  const places = [...cues.keys()].filter((i) => textToStore(cues[i]) || textToStore(others[i]));
  const stored = (track: Cue[]) =>
    places.flatMap((i) => {
      const cue = track[i];
      return cue ? [{ start: cue.start, end: cue.end, text: textToStore(cue) || NO_TEXT }] : [];
    });
  return { cues: stored(cues), cues2: linked ? stored(cues2) : [] };
}

function textToStore(cue: Cue | undefined): string {
  const lines = (cue?.text ?? "").replaceAll(NO_TEXT, "").split(/\r?\n/);
  return lines.filter((line) => line.trim()).join("\n");
}
