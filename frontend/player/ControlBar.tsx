/*
 * Lays out the player's controls, either folded to a counter and one button or as a seek bar with
 * a full row. Playback state is read through selectors, and clicks go back as calls on the same
 * playback object. Subtitle switches call handlers from the player's props, while fullscreen lives
 * in the application store. The small components each select what they show, so the bar itself
 * follows only whether playback runs.
 */
import { useState } from "react";
import { isAudio, isLocal } from "../library/itemKind.ts";
import { Button } from "../shell/controls/Button.tsx";
import { classes } from "../shell/controls/classes.ts";
import type { IconName } from "../shell/controls/Icon.tsx";
import { IconButton } from "../shell/controls/IconButton.tsx";
import { Select } from "../shell/controls/Select.tsx";
import { formatTime } from "../shell/format.ts";
import { useI18n } from "../shell/i18n.ts";
import { keyLabel, useKeybindings } from "../shell/keybindings.ts";
import { useStore, useStoreFields } from "../shell/store.tsx";
import { BackdropControls } from "./BackdropControls.tsx";
import styles from "./ControlBar.module.css";
import { CueCounter } from "./CueCounter.tsx";
import type { DubControl } from "./dubTrack.ts";
import type { Playback } from "./playback.ts";
import { giveKeysBack } from "./playerKeys.ts";
import { SeekBar } from "./SeekBar.tsx";
import { usePlayback } from "./usePlayback.ts";
import { usePointerRest } from "./usePointerRest.ts";
import type { VideoPlayerProps } from "./VideoPlayer.tsx";

interface ControlBarProps {
  playback: Playback;
  player: VideoPlayerProps;
  /**
   * Null leaves out the dub button.
   */
  dub: DubControl | null;
}

/** The quiet row under the words. Those who pause at every line steer by keys: for them it starts folded. */
export function ControlBar({ playback, player, dub }: ControlBarProps) {
  const { t } = useI18n();
  // Read only on the first render: a later change of autoPauseAtCueEnd neither folds nor unfolds
  // the bar.
  const [expanded, setExpanded] = useState(!player.autoPauseAtCueEnd);
  const playing = usePlayback(playback, (state) => state.playing);
  const fullscreen = useStore((state) => state.playerFullscreen);
  // Passes true only while playing in fullscreen. Where the result is used, false becomes
  // undefined, since React would write data-away="false" and a selector for the bare attribute
  // would still match.
  const away = usePointerRest(fullscreen && playing);

  const hasCues = player.cues.length > 0;
  // Shared by the folded and the full layout. Without cues it is false, which React draws as
  // nothing, so the counter never reads 1/0.
  const counter = player.showCounter && hasCues && <CueCounter playback={playback} cues={player.cues} />;

  // This return stays below all the hooks, so that folding does not change their order. Folding
  // also unmounts the seek bar and the other controls.
  if (!expanded) {
    return (
      <div className={classes(styles.bar, styles.folded)} data-away={away || undefined}>
        {counter}
        <span className={styles.spacer} />
        <IconButton icon="plus" size="s" label={t("player.showControls")} onClick={() => setExpanded(true)} />
      </div>
    );
  }
  // The cue buttons pass an offset to moveCue: -1 for the previous line, 0 for the same one again,
  // 1 for the next. Without cues they are disabled but keep their place. Backdrop controls appear
  // only for local audio that is not shown on a cover stage.
  return (
    <div className={styles.bar} data-away={away || undefined}>
      <SeekBar playback={playback} />
      <div className={styles.row}>
        <IconButton
          icon={playing ? "pause" : "play"}
          label={t(playing ? "player.pause" : "player.play")}
          onClick={playback.togglePlay}
        />
        <CueButton
          action="prevCue"
          icon="skipPrev"
          disabled={!hasCues}
          onClick={() => playback.moveCue(-1)}
        />
        <CueButton action="repeatCue" icon="repeat" disabled={!hasCues} onClick={() => playback.moveCue(0)} />
        <CueButton action="nextCue" icon="skipNext" disabled={!hasCues} onClick={() => playback.moveCue(1)} />
        <TimeText playback={playback} />
        {counter}
        <span className={styles.spacer} />
        <TrackButtons player={player} />
        {isAudio(player.item) && isLocal(player.item) && !player.coverStage && <BackdropControls />}
        {dub && <DubButton dub={dub} voice={player.item.dubVoice} />}
        <RateSelect playback={playback} />
        <FullscreenButton />
        <IconButton icon="chevronDown" label={t("player.hideControls")} onClick={() => setExpanded(false)} />
      </div>
    </div>
  );
}

interface CueButtonProps {
  /**
   * Each name serves twice, as the key into the keybindings and as the end of the translation key,
   * so a new action needs both.
   */
  action: "prevCue" | "repeatCue" | "nextCue";
  icon: IconName;
  disabled: boolean;
  onClick: () => void;
}

/** Pressed hundreds of times in an hour, so it shows its key. */
function CueButton({ action, ...button }: CueButtonProps) {
  const { t } = useI18n();
  // Read from the current bindings, so a key that the learner reassigns shows here and in the
  // label too.
  const key = keyLabel(useKeybindings()[action]);
  return (
    <span className={styles.cueButton}>
      <IconButton {...button} label={t(`player.${action}`, { key })} />
      <span className={styles.key} aria-hidden="true">
        {key}
      </span>
    </span>
  );
}

function TimeText({ playback }: { playback: Playback }) {
  // Selects the formatted text rather than the raw time, so the many time updates that format
  // alike give the same value and need no redraw.
  const time = usePlayback(playback, (state) => formatTime(state.time));
  const duration = usePlayback(playback, (state) => formatTime(state.duration));
  return (
    <span className={styles.time}>
      {time} <small>/ {duration}</small>
    </span>
  );
}

function TrackButtons({ player }: { player: VideoPlayerProps }) {
  const { t } = useI18n();
  // These props are optional; left out, they count as no second track and as hidden subtitles.
  const { cues2 = [], subtitleVisible = false, subtitle2Visible = false } = player;
  // A second track also renames the first button, from the only subtitles to the primary ones. Its
  // own button needs the toggle handler as well.
  const hasSecond = cues2.length > 0;
  return (
    <>
      <Button
        kind="quiet"
        disabled={!player.cues.length}
        pressed={subtitleVisible}
        title={t(hasSecond ? "player.toggleOrigSub" : "player.toggleSub")}
        onClick={player.onToggleSubtitle}
      >
        {t(hasSecond ? "player.subPrimaryShort" : "player.subOnly")}
      </Button>
      {hasSecond && player.onToggleSubtitle2 && (
        <Button
          kind="quiet"
          pressed={subtitle2Visible}
          title={t("player.toggleTransSub")}
          onClick={player.onToggleSubtitle2}
        >
          {t("player.subSecondaryShort")}
        </Button>
      )}
    </>
  );
}

function DubButton({ dub, voice }: { dub: DubControl; voice?: string }) {
  const { t } = useI18n();
  // The voice, when the item names one, is added in brackets after the translated title.
  const title = t(dub.on ? "player.dubOnTitle" : "player.dubOffTitle");
  return (
    <Button kind="quiet" pressed={dub.on} title={voice ? `${title} (${voice})` : title} onClick={dub.toggle}>
      {t(dub.on ? "player.dubOn" : "player.dubOff")}
    </Button>
  );
}

/**
 * Factors of normal speed, offered in this order.
 */
const RATES = [0.5, 0.75, 1, 1.25, 1.5, 2];

function RateSelect({ playback }: { playback: Playback }) {
  const { t } = useI18n();
  // The select works with strings: a rate of 1.25 goes in as "1.25", and Number turns the choice
  // back before setRate gets it.
  const rate = usePlayback(playback, (state) => state.rate);
  return (
    <Select
      title={t("player.rate")}
      value={String(rate)}
      onChange={(value) => playback.setRate(Number(value))}
      onClose={giveKeysBack}
    >
      {RATES.map((each) => (
        <option key={each} value={each}>
          {each}×
        </option>
      ))}
    </Select>
  );
}

function FullscreenButton() {
  const { t } = useI18n();
  // The same flag that the bar reads to decide whether it may move away.
  const { playerFullscreen, setPlayerFullscreen } = useStoreFields("playerFullscreen", "setPlayerFullscreen");
  return (
    <IconButton
      icon={playerFullscreen ? "collapse" : "expand"}
      label={t(playerFullscreen ? "player.exitFullscreen" : "player.fullscreen")}
      onClick={() => setPlayerFullscreen(!playerFullscreen)}
    />
  );
}
