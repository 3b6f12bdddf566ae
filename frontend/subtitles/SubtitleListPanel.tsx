/*
 * Shows the subtitle list beside the player and gathers what its lines need: preferences, marks,
 * looked-up words, segment breaks and masking. The cues are filtered to the lines to show, cut
 * into parts, and each part is drawn by a NearView only when near the visible area. Lines keep
 * their index in the full cue list throughout, and marks, lookups and segments are found by it.
 * Keys and right clicks are handled once on the list and traced to a line through data attributes.
 */
import {
  type CSSProperties,
  type KeyboardEvent,
  type MouseEvent,
  useCallback,
  useMemo,
  useRef,
  useState,
} from "react";
import type { Cue } from "../../common/cue.ts";
import { useLookups } from "../player/lookups.ts";
import { useMastery } from "../player/mastery.ts";
import { setSubListPrefs, useSubListPrefs } from "../player/subListPrefs.ts";
import { leaveFocus } from "../shell/controls/focus.ts";
import { IconButton } from "../shell/controls/IconButton.tsx";
import { useI18n } from "../shell/i18n.ts";
import { LineMenu, lineMenuItems } from "./LineMenu.tsx";
import { NearView } from "./NearView.tsx";
import { SubtitleLine } from "./SubtitleLine.tsx";
import styles from "./SubtitleListPanel.module.css";
import { useSegBreaks } from "./segmentBreaks.ts";
import { computeSegments } from "./segments.ts";
import { useFollow } from "./useFollow.ts";
import { useRevealedLines, withLine } from "./useRevealedLines.ts";

interface SubtitleListPanelProps {
  itemId: string;
  cues: Cue[];
  cues2: Cue[];
  /** Each line has its translation under it. */
  showZh: boolean;
  /** -1 while there is no current line. */
  activeIndex: number;
  /** Every change brings the current line back into view. */
  scrollTick: number;
  /**
   * This and keyPeek aren't used here directly; they reach useRevealedLines with the rest of the
   * props.
   */
  paused: boolean;
  keyPeek: boolean;
  /** Plays a line. It should stay the same function: all lines are drawn again with another one. */
  onPick: (cue: Cue) => void;
}

/** Lines that are drawn together, and about how high each is, with and without its translation. */
const PART = 20;
/**
 * Pixels per line, used for the place of a part not drawn yet: 20 lines with translations take
 * 1320.
 */
const LINE_HEIGHT = { both: 66, one: 46 };

/**
 * Shared by all lines without lookups. A new empty array on each draw would defeat the memo of
 * SubtitleLine; the same goes for NO_CUES.
 */
const EMPTY_WORDS: readonly string[] = [];
const NO_CUES: Cue[] = [];

/** All lines of what is playing, beside the player. */
export function SubtitleListPanel(props: SubtitleListPanelProps) {
  const { t } = useI18n();
  const { itemId, cues, showZh, activeIndex, onPick } = props;
  const cues2 = showZh ? props.cues2 : NO_CUES;
  const prefs = useSubListPrefs();
  const marks = useMastery(itemId);
  const lookups = useLookups(itemId);
  const breaks = useSegBreaks(itemId);
  const { isMasked, setRevealed } = useRevealedLines(prefs, props);
  // Holds just the index and the place. The line's mark and words are read anew on each draw, so
  // an open menu shows their current state.
  const [menu, setMenu] = useState<{ index: number; x: number; y: number } | null>(null);

  const { segOfCue, count } = useMemo(
    () => computeSegments(cues, prefs.segMode, breaks),
    [cues, prefs.segMode, breaks],
  );
  // A single segment would be the whole list, so it gets no headings.
  const showsSegments = prefs.segments && count > 1;
  const hidesMastered = prefs.mastery && prefs.masteryFilter;
  // Holds cue indexes, not cues. With cue 1 of 4 marked "ok" and the filter on, it is 0, 2, 3. 45
  // lines then make parts of 20, 20 and 5.
  const lines = [...cues.keys()].filter((index) => !(hidesMastered && marks[index] === "ok"));
  const parts = Array.from({ length: Math.ceil(lines.length / PART) }, (_, i) =>
    lines.slice(i * PART, (i + 1) * PART),
  );

  const list = useRef<HTMLDivElement>(null);
  const { listFontScale, mastery, masteryStyle } = prefs;
  // Names the settings that change how high lines are or which are shown. Joined with scrollTick,
  // a change in one of them makes a new key for useFollow, as the current line may have moved out
  // of view.
  const layout = [showZh, listFontScale, mastery && masteryStyle, showsSegments, hidesMastered].join();
  useFollow(list, activeIndex, `${props.scrollTick} ${layout}`);

  const menuLine = (index: number) => ({
    itemId,
    index,
    mark: marks[index] ?? null,
    hasNewWords: Boolean(lookups[index]),
    beginsSegment: breaks.has(index),
  });
  const openMenu = (event: MouseEvent) => {
    const index = lineAt(event.target);
    // Outside a line, or when the menu would be empty, the event is left alone and no menu of the
    // list opens.
    if (index === null || !lineMenuItems(menuLine(index), prefs, t).length) return;
    event.preventDefault();
    setMenu({ index, x: event.clientX, y: event.clientY });
  };
  // Kept the same between draws, because it is a prop of the memoized lines.
  const reveal = useCallback(
    (index: number) => setRevealed((revealed) => withLine(revealed, index)),
    [setRevealed],
  );

  /** Where Tab enters the list, and so always drawn: the current line, or one near it when that is left out. */
  const entry = lines.findLast((index) => index <= activeIndex) ?? lines[0] ?? 0;
  // Draws one line, given the index of the line shown before it, which may lie in the previous
  // part or, with mastered lines hidden, several cues back.
  const drawLine = (index: number, before: number | undefined) => {
    const cue = cues[index];
    const segment = segOfCue[index] ?? 0;
    // Compares with the line shown before, so a segment whose first cue is hidden still gets its
    // heading, on its first line shown. The top line is compared with segment 0: it has no heading
    // in the first segment, but shows number 2 if all of the first is hidden.
    const begins = segment !== (before === undefined ? 0 : segOfCue[before]);
    return (
      cue && (
        <SubtitleLine
          key={index}
          itemId={itemId}
          index={index}
          cue={cue}
          cues2={cues2}
          isCurrent={index === activeIndex}
          isMasked={isMasked(index)}
          mark={marks[index] ?? null}
          segmentStart={showsSegments && begins ? segment + 1 : null}
          lookedUp={lookups[index] ?? EMPTY_WORDS}
          prefs={prefs}
          isTabStop={index === entry}
          onPick={onPick}
          onReveal={reveal}
        />
      )
    );
  };

  return (
    <section className={styles.panel} aria-label={t("player.subtitleList")} onMouseDown={leaveFocus}>
      <header className={styles.head}>
        <h2>
          {showsSegments
            ? t("sublist.segHead", { cur: (segOfCue[activeIndex] ?? 0) + 1, total: count })
            : t("player.subtitleList")}
        </h2>
        {mastery && (
          <IconButton
            icon="filter"
            size="s"
            label={t("player.masteryFilter")}
            pressed={prefs.masteryFilter}
            onClick={() => setSubListPrefs({ masteryFilter: !prefs.masteryFilter })}
          />
        )}
        <IconButton
          icon="eyeOff"
          size="s"
          label={t("player.blindMask")}
          pressed={prefs.mask}
          onClick={() => setSubListPrefs({ mask: !prefs.mask })}
        />
      </header>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys move among the buttons inside */}
      <div
        ref={list}
        className={styles.list}
        style={{ "--list-scale": listFontScale } as CSSProperties}
        onKeyDown={moveAmongLines}
        onContextMenu={openMenu}
      >
        {parts.map((part, i) => (
          <NearView
            key={i}
            height={part.length * LINE_HEIGHT[cues2.length ? "both" : "one"]}
            always={part.includes(entry)}
          >
            {() => <ol>{part.map((index, at) => drawLine(index, lines[i * PART + at - 1]))}</ol>}
          </NearView>
        ))}
        {hidesMastered && !lines.length && <p className={styles.empty}>{t("sublist.allMastered")}</p>}
      </div>
      {menu && (
        <LineMenu
          x={menu.x}
          y={menu.y}
          line={menuLine(menu.index)}
          prefs={prefs}
          onClose={() => setMenu(null)}
        />
      )}
    </section>
  );
}

/**
 * Finds the index of the line around an event's target. Segment headings and the space between
 * lines carry no data-line and give null.
 */
function lineAt(target: EventTarget): number | null {
  const line = target instanceof Element && target.closest<HTMLElement>("[data-line]");
  return line ? Number(line.dataset.line) : null;
}

/** Once Tab has entered the list, up and down go from line to line. */
function moveAmongLines(event: KeyboardEvent<HTMLElement>): void {
  // Other keys give undefined and go on to their usual handling.
  const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
  if (!step) return;
  event.preventDefault();
  // Keeps the arrow key from handlers further out, which could act on it as well.
  event.stopPropagation();
  // Finds the lines drawn at the moment, in the order shown. Moving the focus scrolls the list, by
  // which further parts come near and are drawn.
  const lines = [...event.currentTarget.querySelectorAll<HTMLElement>("[data-words]")];
  // Above the first and below the last line there is no element, and the focus stays where it is.
  lines[lines.indexOf(event.target as HTMLElement) + step]?.focus();
}
