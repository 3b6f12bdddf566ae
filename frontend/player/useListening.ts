import { useRef } from "react";
import type { Cue } from "../../common/cue.ts";
import { useStoreFields } from "../shell/store.tsx";
import { cueIndexAtTime } from "../subtitles/cueAtTime.ts";
import { isPractised, type Place, whatHappened } from "./listening.ts";
import { notePassed, noteReplay } from "./mastery.ts";
import { getSubListPrefs } from "./subListPrefs.ts";

/**
 * Takes the player's time reports: moves the subtitle list along, marks lines by how they were heard, and
 * counts the practice.
 */
export function useListening(itemId: string, cues: Cue[]) {
  const { setSubListActiveIndex, bumpSubListScroll, markPracticed } = useStoreFields(
    "setSubListActiveIndex",
    "bumpSubListScroll",
    "markPracticed",
  );
  const last = useRef<Place & { cues: Cue[] }>({ cues, cue: -1, time: 0 });
  const counted = useRef(false);

  return (time: number, _cue: Cue | null, { duration }: HTMLMediaElement): void => {
    const now = { cues, cue: cues.length ? cueIndexAtTime(cues, time) : -1, time };
    // In a corrected list, the same line may stand elsewhere.
    const before = last.current.cues === cues ? last.current : { cue: -1, time };
    last.current = now;
    if (now.cue !== before.cue) setSubListActiveIndex(now.cue);

    const event = whatHappened(before, now);
    const { mastery, masteryAuto, masteryAutoOk } = getSubListPrefs();
    if (event === "replayed") bumpSubListScroll();
    if (event === "replayed" && mastery && masteryAuto) noteReplay(itemId, now.cue);
    if (event === "passed" && mastery && masteryAuto && masteryAutoOk) notePassed(itemId, before.cue);

    if (counted.current || !isPractised(time, duration)) return;
    counted.current = true;
    // Without an answer, the next visit counts.
    markPracticed(itemId, "listen").catch(() => {});
  };
}
