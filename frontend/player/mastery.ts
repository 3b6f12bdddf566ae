import { useEffect } from "react";
import { type CueNotes, cueNoteStore } from "./cueNotes.ts";
import { getSubListPrefs } from "./subListPrefs.ts";

/** How well the learner knows a line: "hard" needs work, "rep" was replayed often, "ok" is mastered. */
export type Mark = "hard" | "rep" | "ok";

export type MasteryMarks = CueNotes<Mark>;

/** The order in which clicks go round; null is no mark. */
export const MASTERY_CYCLE: readonly (Mark | null)[] = [null, "hard", "rep", "ok"];

const marks = cueNoteStore("listen.mastery.", (value): value is Mark => typeof value === "string");

/** An item's marks; the component renders again when they change. */
export function useMastery(itemId: string): MasteryMarks {
  useEffect(() => activate(itemId), [itemId]);
  return marks.use(itemId);
}

/** The learner's own mark, the next one of the cycle. */
export function cycleMark(itemId: string, cue: number): void {
  const current = marks.get(itemId)[cue] ?? null;
  const next = (MASTERY_CYCLE.indexOf(current) + 1) % MASTERY_CYCLE.length;
  setMark(itemId, cue, MASTERY_CYCLE[next] ?? null);
}

/** The learner's own mark. It holds against every automatic one. */
export function setMark(itemId: string, cue: number, mark: Mark | null): void {
  if (cue < 0) return;
  activate(itemId);
  markedByReplays.delete(cue);
  marks.set(itemId, cue, mark);
}

/** Marks a line that has no mark yet. */
export function autoMark(itemId: string, cue: number, mark: Mark): void {
  activate(itemId);
  if (cue >= 0 && !marks.get(itemId)[cue]) marks.set(itemId, cue, mark);
}

/** The learner heard a line again: after some replays it is marked. */
export function noteReplay(itemId: string, cue: number): void {
  activate(itemId);
  if (cue < 0) return;
  const count = (replays.get(cue) ?? 0) + 1;
  replays.set(cue, count);
  const { masteryReplayHardN, masteryReplayN } = getSubListPrefs();
  const reached = (threshold: number) => Math.round(threshold) > 0 && count >= Math.round(threshold);
  if (reached(masteryReplayHardN)) setRepeatMark(itemId, cue, "hard");
  else if (reached(masteryReplayN)) setRepeatMark(itemId, cue, "rep");
}

/** Playback went through a line: one that needed no replay is known. */
export function notePassed(itemId: string, cue: number): void {
  activate(itemId);
  if (!replays.has(cue)) autoMark(itemId, cue, "ok");
}

/** The item being practised. What follows is forgotten with the next one. */
let activeId = "";
const replays = new Map<number, number>();
/** Lines whose mark comes from counting replays, which may raise it; all other marks it leaves alone. */
const markedByReplays = new Set<number>();

function activate(itemId: string): void {
  if (itemId === activeId) return;
  activeId = itemId;
  replays.clear();
  markedByReplays.clear();
}

function setRepeatMark(itemId: string, cue: number, mark: Mark): void {
  const current = marks.get(itemId)[cue];
  if (current === mark || (current && !markedByReplays.has(cue))) return;
  markedByReplays.add(cue);
  marks.set(itemId, cue, mark);
}
