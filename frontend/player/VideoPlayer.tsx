import { type ReactNode, useEffect, useState } from "react";
import type { Cue } from "../../common/cue.ts";
import type { LibraryItem } from "../../common/library.ts";
import { Captions } from "./Captions.tsx";
import { Playback } from "./playback.ts";
import type { PlayerControls, PlayerMenuContext } from "./playerControls.ts";
import { usePeek } from "./usePeek.ts";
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

/** Plays one item cue by cue. */
export function VideoPlayer(props: VideoPlayerProps) {
  const { item, cues, cues2 = [], subtitleBelow = false } = props;
  const [playback] = useState(() => new Playback());
  const { peek } = usePeek(playback, cues);
  const { loopCount = 1, autoPauseAtCueEnd = false } = props;
  useEffect(
    () =>
      playback.follow({
        cues,
        repeats: loopCount,
        pauseAtCueEnd: autoPauseAtCueEnd,
        audio: item.mediaType === "audio",
      }),
    [playback, cues, loopCount, autoPauseAtCueEnd, item.mediaType],
  );

  return (
    <section className={styles.player}>
      <div className={styles.words}>
        <Captions
          playback={playback}
          item={item}
          cues={cues}
          cues2={cues2}
          subtitleVisible={props.subtitleVisible ?? false}
          subtitle2Visible={props.subtitle2Visible ?? false}
          below={subtitleBelow}
          peek={peek}
          hiddenHint={props.hiddenHint}
          highlightWords={props.highlightWords}
        />
      </div>
    </section>
  );
}
