/*
 * Draws one line of the subtitle list: an optional segment heading, an optional button for its
 * mark, and the words with their translation. A click on the words picks the line, or reveals it
 * while it is masked. The component is memoized, so what it shows has to come in through its props
 * and change identity when it changes. Marking the looked-up words is a separate function that
 * works on the text alone.
 */
import { memo, type ReactNode, useMemo } from "react";
import type { Cue } from "../../common/cue.ts";
import { CueMask } from "../player/CueMask.tsx";
import { COLLECTED, lookupWordClass } from "../player/lookups.ts";
import { cycleMark, type Mark } from "../player/mastery.ts";
import type { SubListPrefs } from "../player/subListPrefs.ts";
import { formatTime } from "../shell/format.ts";
import { useI18n } from "../shell/i18n.ts";
import { tokenize } from "./cueText.ts";
import { pairTranslations } from "./pairTranslations.ts";
import styles from "./SubtitleLine.module.css";

/**
 * memo compares these one by one by identity. An array, object or function made anew by the parent
 * on each draw would have all lines drawn again.
 */
export interface SubtitleLineProps {
  itemId: string;
  index: number;
  cue: Cue;
  /** Where its translation is looked for; empty where none is shown. */
  cues2: Cue[];
  isCurrent: boolean;
  isMasked: boolean;
  mark: Mark | null;
  /** The number of the segment that begins with this line, from 1. */
  segmentStart: number | null;
  lookedUp: readonly string[];
  prefs: SubListPrefs;
  /** Where Tab enters the list. */
  isTabStop: boolean;
  onPick: (cue: Cue) => void;
  /**
   * Called in place of onPick while the line is masked, so that click doesn't play it.
   */
  onReveal: (index: number) => void;
}

/** One line of the subtitle list. Of thousands, only those are drawn again that change. */
export const SubtitleLine = memo(function SubtitleLine(props: SubtitleLineProps) {
  const { t } = useI18n();
  const { itemId, index, cue, cues2, isCurrent, isMasked, mark, segmentStart, prefs } = props;
  // The pairing works on lists, so the one cue goes in as a list and its single result is taken
  // out. It is memoized because a line is drawn again for other reasons, such as becoming current.
  const [translation] = useMemo(() => pairTranslations([cue], cues2), [cue, cues2]);
  // Null leaves out the mark button. Otherwise the style decides between a strip and a dot, and
  // "tint" also puts the mark on the whole line.
  const markStyle = prefs.mastery ? prefs.masteryStyle : null;
  return (
    <>
      {segmentStart !== null && (
        <li className={styles.segment}>
          <span>{t("sublist.segment", { n: segmentStart })}</span>
          <span>{formatTime(cue.start)}</span>
        </li>
      )}
      <li
        className={styles.line}
        data-line={index}
        data-current={isCurrent || undefined}
        data-tagged={(isCurrent && prefs.currentTag) || undefined}
        data-tint={(markStyle === "tint" && mark) || undefined}
        aria-current={isCurrent || undefined}
      >
        {markStyle && (
          <button
            type="button"
            // The menu of the line sets marks by keyboard.
            tabIndex={-1}
            className={markStyle === "tint" ? styles.strip : styles.dot}
            data-mark={mark}
            title={t("sublist.cycleTitle")}
            aria-label={t(`sublist.mark.${mark ?? "none"}`)}
            onClick={() => cycleMark(itemId, index)}
          />
        )}
        <button
          type="button"
          data-words
          tabIndex={props.isTabStop ? 0 : -1}
          className={styles.words}
          title={isMasked ? t("sublist.reveal") : undefined}
          aria-label={isMasked ? t("sublist.reveal") : undefined}
          onClick={() => (isMasked ? props.onReveal(index) : props.onPick(cue))}
        >
          <span className={styles.primary} lang="en">
            {isMasked ? (
              <CueMask text={cue.text} style={prefs.maskStyle} />
            ) : (
              renderEnWithLookups(cue.text, props.lookedUp, COLLECTED, prefs)
            )}
          </span>
          {translation && (
            <span className={styles.translation} lang="zh-CN">
              {isMasked ? <CueMask text={translation} style={prefs.maskStyle} zh /> : translation}
            </span>
          )}
        </button>
      </li>
    </>
  );
});

/** The text of a line, with its looked-up and collected words marked. */
export function renderEnWithLookups(
  text: string,
  lookedUp: readonly string[],
  collected: ReadonlySet<string>,
  prefs: SubListPrefs,
): ReactNode {
  // With marking off or no words to mark, the text is returned whole and needn't be split into
  // tokens.
  if (!prefs.lookupMark || (!lookedUp.length && !collected.size)) return text;
  const words = new Set(lookedUp);
  return tokenize(text).map(({ raw, word, isWord }, position) => {
    // Pieces that aren't words, such as spaces between them, get no class and go out as they are,
    // so the pieces together still give the full text.
    const mark = isWord && lookupWordClass(word, words, collected, prefs);
    // The position serves as the key, because the same word can occur twice in a line.
    return mark ? (
      <span key={position} className={mark}>
        {raw}
      </span>
    ) : (
      raw
    );
  });
}
