import { type MouseEvent, useRef } from "react";
import type { Cue } from "../../common/cue.ts";
import { classes } from "../shell/controls/classes.ts";
import { tokenize } from "../subtitles/cueText.ts";
import { lineOf, type PhraseRequest, type WordRequest } from "./lookUpRequest.ts";
import { COLLECTED, lookupWordClass, noteLookup, removeLookup, useLookups } from "./lookups.ts";
import { autoMark } from "./mastery.ts";
import { useSubListPrefs } from "./subListPrefs.ts";
import { usePhraseDrag } from "./usePhraseDrag.ts";
import styles from "./WordLine.module.css";

interface WordLineProps {
  itemId: string;
  cue: Cue;
  /** The cue's position in its list. */
  position: number;
  translation?: string;
  onWord?: (request: WordRequest) => void;
  onPhrase?: (request: PhraseRequest) => void;
}

/** The line being heard, word by word: a click looks a word up, the right button forgets that. */
export function WordLine({ itemId, cue, position, translation, onWord, onPhrase }: WordLineProps) {
  const line = useRef<HTMLSpanElement>(null);
  const prefs = useSubListPrefs();
  const lookedUp = new Set(useLookups(itemId)[position]);
  const { startDrag, isMarked } = usePhraseDrag(line, cue, translation, onPhrase);

  const lookUp = (word: string, { clientX: x, clientY: y, currentTarget }: MouseEvent) => {
    onWord?.({ word, x, y, ...lineOf(line.current ?? currentTarget, cue) });
    noteLookup(itemId, position, word);
    if (prefs.mastery && prefs.masteryAuto && prefs.masteryAutoHard) autoMark(itemId, position, "hard");
  };

  const forget = (word: string, event: MouseEvent) => {
    if (!lookedUp.has(word)) return;
    event.preventDefault();
    removeLookup(itemId, position, word);
  };

  return (
    <span ref={line}>
      {tokenize(cue.text).map(({ raw, word, isWord }, i) => {
        const marked = isMarked(i) && styles.marked;
        if (!isWord) {
          return (
            <span key={i} className={classes(marked)}>
              {raw}
            </span>
          );
        }
        return (
          // biome-ignore lint/a11y/noStaticElementInteractions: a stop at every word would bar the way of the keys
          // biome-ignore lint/a11y/useKeyWithClickEvents: as above
          <span
            key={i}
            data-word={i}
            className={classes(styles.word, lookupWordClass(word, lookedUp, COLLECTED, prefs), marked)}
            onMouseDown={(event) => {
              // No text is selected, and the focus stays where the keys are heard.
              event.preventDefault();
              if (event.button === 0) startDrag(i);
            }}
            onClick={(event) => lookUp(word, event)}
            onContextMenu={(event) => forget(word, event)}
          >
            {raw}
          </span>
        );
      })}
    </span>
  );
}
