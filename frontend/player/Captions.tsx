import { type CSSProperties, memo, useState } from "react";
import type { Cue } from "../../common/cue.ts";
import type { LibraryItem } from "../../common/library.ts";
import { classes } from "../shell/controls/classes.ts";
import { useI18n } from "../shell/i18n.ts";
import styles from "./Captions.module.css";
import { CueMask } from "./CueMask.tsx";
import type { PhraseRequest, WordRequest } from "./lookUpRequest.ts";
import type { Playback } from "./playback.ts";
import { ReadAlong } from "./ReadAlong.tsx";
import { isRevealed, peekHint } from "./reveal.ts";
import { useSubListPrefs } from "./subListPrefs.ts";
import { useSubtitleStyle } from "./subtitleStyle.ts";
import { useDisplayedCue, usePlayback } from "./usePlayback.ts";
import { WordLine } from "./WordLine.tsx";

export interface CaptionsProps {
  playback: Playback;
  item: LibraryItem;
  cues: Cue[];
  cues2: Cue[];
  subtitleVisible: boolean;
  subtitle2Visible: boolean;
  /** In the free band under the picture rather than over it; either way the parent is positioned. */
  below: boolean;
  /** The peek key shows masked lines. It turns itself off with every new line. */
  peek: boolean;
  /** Shown while both tracks are hidden. */
  hiddenHint?: string;
  /** Follows the speaker word by word; only under the picture. */
  highlightWords?: boolean;
  /** Explains a word that was clicked. */
  onWord?: (request: WordRequest) => void;
  /** Explains a phrase; without it, none can be marked. */
  onPhrase?: (request: PhraseRequest) => void;
}

/** The lines being heard, over or under the picture. Drawn again only for another line, or to reveal one. */
export const Captions = memo(function Captions(props: CaptionsProps) {
  const { playback, cues, cues2, below, peek } = props;
  const { t } = useI18n();
  const prefs = useSubListPrefs();
  const cue = useDisplayedCue(playback, cues);
  const cue2 = useDisplayedCue(playback, cues2);
  const { hovering, latched, ...pointerEvents } = usePointer(cue);
  const revealed = usePlayback(playback, ({ playing }) =>
    isRevealed(prefs, { playing, hovering, latched, peek }),
  );
  const hint = !revealed && hovering && peekHint(prefs);
  const hidden = !props.subtitleVisible && !props.subtitle2Visible;

  return (
    <div className={below ? styles.below : styles.over} style={useCaptionStyle()}>
      <div className={styles.layer}>
        <div className={styles.block}>
          <div className={styles.lines} {...pointerEvents}>
            {props.subtitleVisible && cue && (
              <p className={styles.primary} lang="en">
                {revealed ? (
                  <Words {...props} cue={cue} translation={cue2?.text} />
                ) : (
                  <CueMask text={cue.text} style={prefs.maskStyle} />
                )}
              </p>
            )}
            {props.subtitle2Visible && cue2 && (
              <p className={styles.second} lang="zh-CN">
                {revealed ? cue2.text : <CueMask text={cue2.text} style={prefs.maskStyle} zh />}
              </p>
            )}
            {hidden && props.hiddenHint && <p className={styles.hint}>{props.hiddenHint}</p>}
          </div>
          {hint && <p className={classes(styles.hint, styles.peekHint)}>{t(hint)}</p>}
        </div>
      </div>
    </div>
  );
});

interface WordsProps extends CaptionsProps {
  cue: Cue;
  translation?: string;
}

function Words({ playback, item, cues, below, highlightWords, cue, ...others }: WordsProps) {
  if (below && highlightWords) return <ReadAlong playback={playback} cue={cue} onWord={others.onWord} />;
  const position = cues.indexOf(cue);
  return (
    <WordLine
      // A phrase that is being marked ends with its line.
      key={position}
      itemId={item.id}
      cue={cue}
      position={position}
      translation={others.translation}
      onWord={others.onWord}
      onPhrase={others.onPhrase}
    />
  );
}

/** Whether the pointer is over the captions, and whether it has come there since the line did. */
function usePointer(cue: Cue | null) {
  const [hovering, setHovering] = useState(false);
  const [latched, setLatched] = useState(false);
  const [shown, setShown] = useState(cue);
  if (shown !== cue) {
    setShown(cue);
    setLatched(false);
  }
  return {
    hovering,
    latched,
    onPointerEnter() {
      setHovering(true);
      setLatched(true);
    },
    onPointerLeave: () => setHovering(false),
  };
}

/** The learner's choices, for the style sheet. */
function useCaptionStyle(): CSSProperties {
  const { fontSize, bottom, bottomBelow } = useSubtitleStyle();
  const { lookupColor } = useSubListPrefs();
  return {
    "--size": `${fontSize}px`,
    "--size-2": `${Math.round(fontSize * 0.85)}px`,
    "--bottom": bottom,
    "--bottom-below": bottomBelow,
    // Again, since a colour of the theme looks different over pictures.
    "--lk-color": lookupColor,
  } as CSSProperties;
}
