import { type CSSProperties, type ReactNode, useEffect, useRef, useState } from "react";
import type { Cue } from "../../common/cue.ts";
import type { LibraryItem } from "../../common/library.ts";
import { classes } from "../shell/controls/classes.ts";
import { leaveFocus } from "../shell/controls/focus.ts";
import { Captions } from "./Captions.tsx";
import { ControlBar } from "./ControlBar.tsx";
import { useDubTrack } from "./dubTrack.ts";
import { PlayerHead } from "./PlayerHead.tsx";
import { PlayerToast, useToast } from "./PlayerToast.tsx";
import { Playback } from "./playback.ts";
import type { PlayerControls, PlayerMenuContext } from "./playerControls.ts";
import { usePlayerKeys } from "./playerKeys.ts";
import { Stage } from "./Stage.tsx";
import { useHardMask } from "./useHardMask.ts";
import { usePeek } from "./usePeek.ts";
import { usePlayback } from "./usePlayback.ts";
import { usePlayerActions } from "./usePlayerActions.ts";
import { useControls, usePauseWhileAway, usePlan, useReports } from "./usePlayerLinks.ts";
import styles from "./VideoPlayer.module.css";

export interface VideoPlayerProps {
  item: LibraryItem;
  /** The page is the one shown: else the player pauses and takes no keys. */
  active?: boolean;
  /** The language being learned, and its translation. */
  cues: Cue[];
  cues2?: Cue[];
  subtitleVisible?: boolean;
  onToggleSubtitle?: () => void;
  subtitle2Visible?: boolean;
  /** Without it, the second track has no button. */
  onToggleSubtitle2?: () => void;
  onBack?: () => void;
  title?: string;
  mode?: "listen" | "speak";
  /** Draws the menu behind the "⋮" button, which shows only with it. */
  renderMenu?: (close: () => void, context: PlayerMenuContext) => ReactNode;
  footer?: ReactNode;
  /** The footer takes the height that is left. */
  footerFill?: boolean;
  /** Called again when the record changes: keep the latest. */
  registerControls?: (controls: PlayerControls) => void;
  /** Shown among the captions while both tracks are hidden. */
  hiddenHint?: string;
  onTime?: (time: number, cue: Cue | null, media: HTMLMediaElement) => void;
  onPlayingChange?: (playing: boolean) => void;
  onKeyPeekChange?: (peek: boolean) => void;
  /** Blind listening. */
  coverStage?: boolean;
  /** How often each cue plays. */
  loopCount?: number;
  autoPauseAtCueEnd?: boolean;
  /** The loop waits while the page plays pieces of its own. */
  holdLoop?: boolean;
  /** Captions stand under the picture instead of over it. */
  subtitleBelow?: boolean;
  /** Goes there and plays, once for each value. */
  seekTo?: number | null;
  /** `seekTo` has been followed and must not be asked for again. */
  onSeekTaken?: () => void;
  /** In place of the player's own moves, for the keys. */
  onCuePrev?: () => void;
  onCueNext?: () => void;
  onCueRepeat?: () => void;
  suppressSpace?: boolean;
  highlightWords?: boolean;
  disableTapToPlay?: boolean;
  showCounter?: boolean;
  /** Drawn over picture and captions. */
  overlay?: ReactNode;
}

const NO_CUES: Cue[] = [];

/** Plays one item cue by cue. A frame: each thing on it has its own file and redraws by itself. */
export function VideoPlayer(props: VideoPlayerProps) {
  const { item, active = true, cues, subtitleBelow = false, renderMenu } = props;
  const [playback] = useState(() => new Playback());
  const [menuOpen, setMenuOpen] = useState(false);
  const root = useRef<HTMLElement>(null);
  const aspect = usePlayback(playback, (state) => state.aspect);
  const hardMask = useHardMask(item.id);
  const dub = useDubTrack(playback, item);
  const { toast, showToast } = useToast();
  const { peek, togglePeek } = usePeek(playback, cues);

  usePlan(playback, props);
  useReports(playback, props, peek);
  useControls(playback, setMenuOpen, props.registerControls);
  usePauseWhileAway(playback, active);
  usePlayerKeys(active, usePlayerActions(playback, props, togglePeek, showToast));
  // Each item starts with the keys at the player.
  useEffect(() => root.current?.focus({ preventScroll: true }), [item.id]);

  const captions = (
    <Captions
      playback={playback}
      item={item}
      cues={cues}
      cues2={props.cues2 ?? NO_CUES}
      subtitleVisible={props.subtitleVisible ?? false}
      subtitle2Visible={props.subtitle2Visible ?? false}
      below={subtitleBelow}
      peek={peek}
      hiddenHint={props.hiddenHint}
      highlightWords={props.highlightWords}
    />
  );
  const menuContext: PlayerMenuContext = { hardMaskOn: hardMask.on, toggleHardMask: hardMask.toggle };

  return (
    <section
      ref={root}
      tabIndex={-1}
      aria-label={props.title}
      className={styles.player}
      style={{ "--aspect": aspect } as CSSProperties}
      onMouseDown={leaveFocus}
    >
      <PlayerHead
        player={props}
        menuOpen={menuOpen}
        setMenuOpen={setMenuOpen}
        menu={renderMenu && (() => renderMenu(() => setMenuOpen(false), menuContext))}
      />
      <div className={classes(styles.body, subtitleBelow && styles.withWords)}>
        <Stage playback={playback} player={props} hardMask={hardMask}>
          {!subtitleBelow && captions}
          <PlayerToast text={toast} />
        </Stage>
        {props.overlay}
        {subtitleBelow && <div className={styles.words}>{captions}</div>}
      </div>
      {props.footer && (
        <div className={classes(styles.footer, props.footerFill && styles.fill)}>{props.footer}</div>
      )}
      <ControlBar playback={playback} player={props} dub={dub} />
    </section>
  );
}
