/*
 * Four hooks tie one Playback object to the props of the page around it. usePlan sends cues and
 * wishes down, useReports sends time, playing and peek changes up, useControls gives the page a
 * set of functions to call, and usePauseWhileAway stops and resumes with the page's visibility.
 * They share nothing but the Playback, so they don't depend on each other's order.
 */
import { useEffect, useEffectEvent, useRef } from "react";
import { findActiveCue } from "../subtitles/cueAtTime.ts";
import type { Playback } from "./playback.ts";
import type { PlayerControls } from "./playerControls.ts";
import { usePlayback } from "./usePlayback.ts";
import type { VideoPlayerProps } from "./VideoPlayer.tsx";

/** Plays by the page's cues and wishes. */
export function usePlan(playback: Playback, props: VideoPlayerProps): void {
  const { cues, loopCount = 1, autoPauseAtCueEnd = false, holdLoop = false } = props;
  useEffect(() => {
    playback.follow({ cues, repeats: loopCount, pauseAtCueEnd: autoPauseAtCueEnd, holdLoop });
  }, [playback, cues, loopCount, autoPauseAtCueEnd, holdLoop]);
}

/** Tells the page what happens, without a redraw of the player. */
export function useReports(playback: Playback, props: VideoPlayerProps, peek: boolean): void {
  const { cues, onTime, onPlayingChange, onKeyPeekChange } = props;

  const tellTime = useEffectEvent((time: number, media: HTMLMediaElement) => {
    onTime?.(time, findActiveCue(cues, time), media);
  });
  useEffect(() => {
    let told = playback.getState().time;
    return playback.subscribe(() => {
      const { time } = playback.getState();
      // A notification can come from a change other than the time, so an unchanged time is
      // skipped. Without a media element the new time isn't noted as told either, so a later
      // notification can still report it.
      if (time === told || !playback.media) return;
      told = time;
      tellTime(time, playback.media);
    });
  }, [playback]);

  const playing = usePlayback(playback, (state) => state.playing);
  const tellPlaying = useEffectEvent((now: boolean) => onPlayingChange?.(now));
  useEffect(() => tellPlaying(playing), [playing]);

  const tellPeek = useEffectEvent((now: boolean) => onKeyPeekChange?.(now));
  useEffect(() => tellPeek(peek), [peek]);
}

/** Hands the page what it can do with the player. */
export function useControls(
  playback: Playback,
  setMenuOpen: (open: boolean) => void,
  registerControls?: (controls: PlayerControls) => void,
): void {
  useEffect(() => {
    registerControls?.({
      play: playback.play,
      pause: playback.pause,
      togglePlay: playback.togglePlay,
      seek: playback.seek,
      replayActiveCue: () => playback.moveCue(0),
      replayCue: playback.replayCue,
      // Read at the moment of the call, so a page that keeps these controls doesn't get the values
      // from registration.
      getCurrentTime: () => playback.currentTime,
      getActiveCue: () => playback.activeCue,
      setRate: (rate) => playback.setRate(rate),
      setVolume: (volume) => playback.setVolume(volume),
      openMenu: () => setMenuOpen(true),
    });
  }, [playback, setMenuOpen, registerControls]);
}

/** Pauses while another page covers this one, and goes on when it is back. */
export function usePauseWhileAway(playback: Playback, active: boolean): void {
  const wasPlaying = useRef(false);
  useEffect(() => {
    if (active) {
      if (wasPlaying.current) playback.play();
      return;
    }
    // Must be read before the pause below, or a playing video would be remembered as paused and
    // not resume.
    wasPlaying.current = playback.getState().playing;
    playback.pause();
  }, [playback, active]);
}
