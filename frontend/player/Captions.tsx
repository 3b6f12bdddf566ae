import type { Cue } from "../../common/cue.ts";
import type { LibraryItem } from "../../common/library.ts";
import type { Playback } from "./playback.ts";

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
}

/** The lines being heard, over or under the picture. */
export function Captions(_props: CaptionsProps) {
  return null;
}
