/*
 * Draws one button for the first subtitle track and, if there is a second track, another for that.
 * It keeps no state: pressed follows the props, and a click only calls the handler. Without a
 * second track show2 has no effect here.
 */
import { Button } from "../shell/controls/Button.tsx";
import styles from "./SubTrackToggles.module.css";

interface SubTrackTogglesProps {
  primaryLabel: string;
  secondaryLabel: string;
  show1: boolean;
  onToggle1: () => void;
  show2: boolean;
  onToggle2: () => void;
  hasSecondary: boolean;
}

/** Shows and hides the two subtitle tracks: a row of a player menu. */
export function SubTrackToggles(props: SubTrackTogglesProps) {
  return (
    <div className={styles.tracks}>
      <Button kind="quiet" size="s" pressed={props.show1} onClick={props.onToggle1}>
        {props.primaryLabel}
      </Button>
      {props.hasSecondary && (
        <Button kind="quiet" size="s" pressed={props.show2} onClick={props.onToggle2}>
          {props.secondaryLabel}
        </Button>
      )}
    </div>
  );
}
