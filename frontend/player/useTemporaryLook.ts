import { useRef } from "react";
import type { Playback } from "./playback.ts";
import { useOnNewLine } from "./usePlayback.ts";
import type { VideoPlayerProps } from "./VideoPlayer.tsx";

/**
 * For those who listen without subtitles: one press shows the line, a second one its translation, a third
 * hides both; so does the next line. Answers what a press does.
 */
export function useTemporaryLook(playback: Playback, props: VideoPlayerProps): () => void {
  const { cues, cues2 = [], subtitleVisible, subtitle2Visible, onToggleSubtitle, onToggleSubtitle2 } = props;
  const looking = useRef(false);

  const hide = () => {
    looking.current = false;
    if (subtitleVisible) onToggleSubtitle?.();
    if (subtitle2Visible) onToggleSubtitle2?.();
  };
  useOnNewLine(playback, cues, () => {
    if (looking.current) hide();
  });

  return () => {
    if (!subtitleVisible && !subtitle2Visible) {
      looking.current = true;
      onToggleSubtitle?.();
    } else if (looking.current && !subtitle2Visible && cues2.length > 0 && onToggleSubtitle2) {
      onToggleSubtitle2();
    } else hide();
  };
}
