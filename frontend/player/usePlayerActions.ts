/*
 * Builds the table of actions that the player's keys trigger, joining playback, preferences, the
 * sentence book and toasts. Callbacks from the page take precedence over the player's own way of
 * moving between cues. Playback and preference values are read when a key is pressed, not when the
 * component renders, so an action works with the current position and settings.
 */
import { formatTime } from "../shell/format.ts";
import { useI18n } from "../shell/i18n.ts";
import { findActiveCue } from "../subtitles/cueAtTime.ts";
import type { ShowToast } from "./PlayerToast.tsx";
import type { Playback } from "./playback.ts";
import { getPlaybackPrefs, setPlaybackPrefs } from "./playbackPrefs.ts";
import type { PlayerActions } from "./playerKeys.ts";
import { saveSentence } from "./saveSentence.ts";
import { useTemporaryLook } from "./useTemporaryLook.ts";
import type { VideoPlayerProps } from "./VideoPlayer.tsx";

const SKIP_SECONDS = 5;
const SAVE_TOAST_MS = 1500;
const LOOP_TOAST_MS = 1600;

/** What the keys do. */
export function usePlayerActions(
  playback: Playback,
  props: VideoPlayerProps,
  togglePeek: () => void,
  showToast: ShowToast,
): PlayerActions {
  const { t } = useI18n();
  const { item, cues, cues2 = [] } = props;
  const cycleSubtitles = useTemporaryLook(playback, props);

  const saveLine = async () => {
    // Read once, so that line and translation belong to the same moment.
    const time = playback.currentTime;
    const cue = findActiveCue(cues, time);
    // Between cues, or on a blank one, there is nothing to save, and the toast says so.
    if (!cue?.text.trim()) return showToast(t("player.saveNoCue"), SAVE_TOAST_MS);
    const saved = await saveSentence(item.id, cue, findActiveCue(cues2, time));
    showToast(t(saved ? "player.saveDone" : "player.saveFailed"), SAVE_TOAST_MS);
  };

  const stepLoop = () => {
    if (!getPlaybackPrefs().blockRepeat) return;
    const step = playback.stepLoop();
    // Read after the step, so that the toast names the ends as the step left them; without a loop
    // both count as 0.
    const { loop } = playback.getState();
    const ends = { a: formatTime(loop?.a ?? 0), b: formatTime(loop?.b ?? 0) };
    if (step) showToast(t(LOOP_TEXTS[step], ends), LOOP_TOAST_MS);
  };

  // An action left undefined, such as togglePlay under suppressSpace, leaves its key to the page.
  return {
    prevCue: props.onCuePrev ?? (() => playback.moveCue(-1)),
    nextCue: props.onCueNext ?? (() => playback.moveCue(1)),
    repeatCue: props.onCueRepeat ?? (() => playback.moveCue(0)),
    toggleAutoPause: () => setPlaybackPrefs({ autoPause: !getPlaybackPrefs().autoPause }),
    cycleSubtitles,
    saveSentence: () => void saveLine(),
    abRepeat: stepLoop,
    peek: togglePeek,
    togglePlay: props.suppressSpace ? undefined : playback.togglePlay,
    skipBack: () => playback.seek(playback.currentTime - SKIP_SECONDS),
    skipForward: () => playback.seek(playback.currentTime + SKIP_SECONDS),
    toggleSubtitle: props.onToggleSubtitle,
  };
}

/**
 * One text for each outcome that the playback's stepLoop can report; an empty outcome shows no
 * toast.
 */
const LOOP_TEXTS = {
  started: "player.abSetA",
  tooShort: "player.abEndAfterStart",
  closed: "player.abLoop",
  cleared: "player.abCancel",
} as const;
