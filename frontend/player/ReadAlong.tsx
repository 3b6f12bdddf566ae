import { type MouseEvent, useMemo } from "react";
import type { Cue } from "../../common/cue.ts";
import { lineOf, type WordRequest } from "./lookUpRequest.ts";
import type { Playback } from "./playback.ts";
import styles from "./ReadAlong.module.css";
import { currentWord, spokenWords } from "./readAlong.ts";
import { usePlayback } from "./usePlayback.ts";

interface ReadAlongProps {
  playback: Playback;
  cue: Cue;
  onWord?: (request: WordRequest) => void;
}

/** The line follows the speaker: what was said is dark, the word being said stands out. */
export function ReadAlong({ playback, cue, onWord }: ReadAlongProps) {
  const words = useMemo(() => spokenWords(cue), [cue]);
  const current = usePlayback(playback, ({ time }) => currentWord(words, time));

  const lookUp = (text: string, { clientX: x, clientY: y, currentTarget }: MouseEvent) => {
    const word = text.replace(/[^\p{L}\p{N}'’-]/gu, "");
    const line = currentTarget.parentElement ?? currentTarget;
    if (word) onWord?.({ word, x, y, ...lineOf(line, cue) });
  };

  return (
    <span className={styles.line}>
      {words.map(({ text }, i) => (
        // biome-ignore lint/a11y/noStaticElementInteractions: a stop at every word would bar the way of the keys
        // biome-ignore lint/a11y/useKeyWithClickEvents: as above
        <span
          key={i}
          data-said={i < current ? "done" : i === current ? "now" : undefined}
          onClick={(event) => lookUp(text, event)}
        >
          {`${text} `}
        </span>
      ))}
    </span>
  );
}
