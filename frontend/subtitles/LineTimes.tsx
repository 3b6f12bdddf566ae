/*
 * Shows the start and end of one subtitle line, with buttons that move them in small steps and
 * play the result. A press computes new tracks, hands them to the parent through onChange and
 * schedules a short preview of the moved edge. The time shown changes once the parent passes the
 * new tracks back. The time format is shared with the editor's neighbouring lines.
 */
import type { Cue } from "../../common/cue.ts";
import type { PlayerControls } from "../player/playerControls.ts";
import { Button } from "../shell/controls/Button.tsx";
import { IconButton } from "../shell/controls/IconButton.tsx";
import { useI18n } from "../shell/i18n.ts";
import { type EditedTracks, moveEnd, moveStart } from "./editedTracks.ts";
import styles from "./LineTimes.module.css";
import { usePreview } from "./usePreview.ts";

interface LineTimesProps {
  tracks: EditedTracks;
  /** The position of the line. */
  current: number;
  /** Without them, nothing can be heard. */
  controls: PlayerControls | null;
  onChange: (tracks: EditedTracks) => void;
}

/**
 * Seconds by which one press moves a start or an end.
 */
const NUDGE = 0.1;
/** Seconds that a preview of a line's start and of its end play. */
const HEAD_SEC = 1.2;
const TAIL_SEC = 1.5;

/** When a line starts and ends. Each move is heard a moment later. */
export function LineTimes({ tracks, current, controls, onChange }: LineTimesProps) {
  const { t } = useI18n();
  const { play, playSoon } = usePreview(controls);
  const cue = tracks.cues[current];
  if (!cue) return null;

  // A line from 10 to 14 plays 10 to 11.2; one from 10 to 10.8 is shorter than the preview and
  // plays whole.
  const head = ({ start, end }: Cue) => [start, Math.min(end, start + HEAD_SEC)] as const;
  // The same line from 10 to 14 plays 12.5 to 14, and a short one again plays whole.
  const tail = ({ start, end }: Cue) => [Math.max(start, end - TAIL_SEC), end] as const;
  // Binds a way of moving to the piece that lets it be heard. The preview takes its times from the
  // new tracks, since the cue of this draw still has the old ones.
  const nudge = (move: typeof moveStart, piece: typeof head) => (seconds: number) => {
    const next = move(tracks, current, seconds);
    onChange(next);
    playSoon(...piece(next.cues[current] ?? cue));
  };

  return (
    <div className={styles.times}>
      <TimeSetter
        name={t("seditor.start")}
        time={cue.start}
        onNudge={nudge(moveStart, head)}
        preview={t("seditor.previewHead")}
        onPreview={() => play(...head(cue))}
      />
      <TimeSetter
        name={t("seditor.end")}
        time={cue.end}
        onNudge={nudge(moveEnd, tail)}
        preview={t("seditor.previewTail")}
        onPreview={() => play(...tail(cue))}
      />
      <Button kind="quiet" size="s" icon="play" onClick={() => play(cue.start, cue.end)}>
        {t("seditor.previewFull")}
      </Button>
    </div>
  );
}

/** Minutes and seconds with a tenth, such as "1:05.3". */
export function fmtT(seconds: number): string {
  // Rounding comes before splitting off the minutes, so 59.96 becomes 600 tenths and "1:00.0", not
  // "0:60.0". For 65.3 there are 653 tenths: 1 minute and 5.3, padded to "05.3".
  const tenths = Math.round(seconds * 10);
  const rest = (tenths % 600) / 10;
  return `${Math.floor(tenths / 600)}:${rest.toFixed(1).padStart(4, "0")}`;
}

interface TimeSetterProps {
  name: string;
  time: number;
  /**
   * Gets a signed step: negative from the minus button, positive from the plus button.
   */
  onNudge: (seconds: number) => void;
  preview: string;
  onPreview: () => void;
}

function TimeSetter({ name, time, onNudge, preview, onPreview }: TimeSetterProps) {
  return (
    <fieldset className={styles.setter} aria-label={name}>
      <span>{name}</span>
      <IconButton icon="minus" size="s" label={`${name} −${NUDGE}`} onClick={() => onNudge(-NUDGE)} />
      <strong>{fmtT(time)}</strong>
      <IconButton icon="plus" size="s" label={`${name} +${NUDGE}`} onClick={() => onNudge(NUDGE)} />
      <IconButton icon="play" size="s" label={preview} onClick={onPreview} />
    </fieldset>
  );
}
