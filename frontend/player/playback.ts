import type { Cue } from "../../common/cue.ts";
import { findActiveCue } from "../subtitles/cueAtTime.ts";
import {
  applyCuePlayback,
  CUE_LEAD_IN,
  freshCueLoopState,
  HAS_RVFC,
  resetCueLoopState,
} from "./cueEngine.ts";
import { cuePosition } from "./playerCues.ts";

/** A stretch that plays again and again; while only its start is chosen, `b` is null. */
export interface AbLoop {
  a: number;
  b: number | null;
}

export type LoopStep = "started" | "tooShort" | "closed" | "cleared";

const SHORTEST_LOOP = 0.4;
/** A loop goes back this much before its end. */
const LOOP_TOLERANCE = 0.02;

export interface PlaybackState {
  /** The time on display, in seconds; the media tells it a few times a second. */
  time: number;
  /** 0 until the media has told it. */
  duration: number;
  playing: boolean;
  rate: number;
  loop: AbLoop | null;
  /** The picture's width by its height. */
  aspect: number;
}

const NOTHING_PLAYED = { time: 0, duration: 0, playing: false, loop: null, aspect: 16 / 9 };

/** What the media is played by. */
export interface CuePlan {
  cues: Cue[];
  /** How often each cue plays. */
  repeats: number;
  pauseAtCueEnd: boolean;
  /** The loop waits while the page plays pieces of its own. */
  holdLoop: boolean;
}

/**
 * One player's media and every way to move through it. Components read its state with `usePlayback`, so that
 * only what shows the time is drawn again with the time.
 */
export class Playback {
  /** The element that plays; null while there is none on the page. */
  media: HTMLMediaElement | null = null;
  #state: PlaybackState = { ...NOTHING_PLAYED, rate: 1 };
  #plan: CuePlan = { cues: [], repeats: 1, pauseAtCueEnd: false, holdLoop: false };
  readonly #listeners = new Set<() => void>();
  readonly #series = freshCueLoopState();
  /** Where the last step was. */
  #stepTime = 0;
  #nextStep = 0;
  #frame = 0;

  readonly subscribe = (listener: () => void) => {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  };

  readonly getState = () => this.#state;

  /** The `ref` of the element that plays. */
  readonly attach = (media: HTMLMediaElement | null) => {
    if (!media) return;
    const events = new AbortController();
    const on = (name: string, listener: () => void) =>
      media.addEventListener(name, listener, { signal: events.signal });
    on("play", () => this.#set({ playing: true }));
    on("pause", () => this.#set({ playing: false }));
    on("loadedmetadata", () => this.#set({ duration: media.duration || 0, aspect: aspectOf(media) }));
    on("emptied", () => this.#set(NOTHING_PLAYED));
    for (const name of ["timeupdate", "playing", "ratechange"]) on(name, this.#report);
    this.media = media;
    this.#set(NOTHING_PLAYED);
    this.setRate(this.#state.rate);
    this.#watchFrames();
    return () => {
      events.abort();
      clearTimeout(this.#nextStep);
      this.media = null;
    };
  };

  /** From now on, plays by this plan. */
  follow(plan: CuePlan): void {
    this.#plan = plan;
    this.#watchFrames();
  }

  readonly play = () => {
    // The media would go back by itself, which isn't a jump of the player's own.
    if (this.media?.ended) this.seek(0);
    // Refused when a pause or another source comes before the media has started: nothing to tell.
    this.media?.play().catch(() => {});
  };

  readonly pause = () => this.media?.pause();

  readonly togglePlay = () => (this.media?.paused ? this.play() : this.pause());

  readonly seek = (seconds: number) => {
    if (!this.media) return;
    const end = this.media.duration || Number.POSITIVE_INFINITY;
    const time = Math.max(0, Math.min(seconds, end));
    this.media.currentTime = time;
    resetCueLoopState(this.#series);
    this.#stepTime = time;
  };

  /** Plays a cue from its start. */
  readonly replayCue = (cue: Cue) => {
    this.seek(cue.start + CUE_LEAD_IN);
    resetCueLoopState(this.#series, this.#plan.cues.indexOf(cue));
    this.play();
  };

  /** Plays the cue before the current one (-1), the current one again (0), or the next (1). */
  readonly moveCue = (direction: -1 | 0 | 1) => {
    const { cues } = this.#plan;
    const target = cues[Math.max(0, cuePosition(cues, this.currentTime) + direction)];
    if (target) this.replayCue(target);
  };

  setRate(rate: number): void {
    this.#set({ rate });
    if (!this.media) return;
    // The default outlives a change of source.
    this.media.defaultPlaybackRate = rate;
    this.media.playbackRate = rate;
  }

  setVolume(volume: number): void {
    if (this.media) this.media.volume = Math.min(1, Math.max(0, volume));
  }

  /** One press of the loop's key: the first sets its start, the second its end, the third clears it. */
  stepLoop(): LoopStep | null {
    if (!this.media) return null;
    const { loop } = this.#state;
    const now = this.currentTime;
    if (!loop) this.#setLoop({ a: now, b: null });
    else if (loop.b !== null) this.#setLoop(null);
    else if (now <= loop.a + SHORTEST_LOOP) return "tooShort";
    else this.#setLoop({ a: loop.a, b: now });
    if (!loop) return "started";
    return loop.b === null ? "closed" : "cleared";
  }

  /** Exact, where the state's `time` is the last one reported. */
  get currentTime(): number {
    return this.media?.currentTime ?? 0;
  }

  get activeCue(): Cue | null {
    return findActiveCue(this.#plan.cues, this.currentTime);
  }

  #set(change: Partial<PlaybackState>): void {
    this.#state = { ...this.#state, ...change };
    for (const listener of [...this.#listeners]) listener();
  }

  #setLoop(loop: AbLoop | null): void {
    this.#set({ loop });
    this.#watchFrames();
  }

  /** The end of the loop, while it plays again and again. */
  get #loopEnd(): number | null {
    return this.#plan.holdLoop ? null : (this.#state.loop?.b ?? null);
  }

  /** Repeats, pauses or loops, when that is due at this time. */
  #step(time: number): void {
    const { media } = this;
    // Until a jump has arrived, frames from before it still come.
    if (!media || media.seeking) return;
    const { loop } = this.#state;
    const loopEnd = this.#loopEnd;
    if (loop && loopEnd !== null) {
      if (!media.paused && time >= loopEnd - LOOP_TOLERANCE) media.currentTime = loop.a;
      this.#stepTime = media.currentTime;
      return;
    }
    const { cues, repeats, pauseAtCueEnd } = this.#plan;
    this.#stepTime = applyCuePlayback(
      media,
      cues,
      this.#stepTime,
      time,
      repeats,
      pauseAtCueEnd,
      this.#series,
    );
  }

  /** A step with every frame of a video, but only while something has to happen at an exact time. */
  #watchFrames(): void {
    const { media } = this;
    if (!HAS_RVFC || !(media instanceof HTMLVideoElement)) return;
    media.cancelVideoFrameCallback(this.#frame);
    this.#stepTime = media.currentTime;
    const { repeats, pauseAtCueEnd } = this.#plan;
    if (!(repeats > 1 || pauseAtCueEnd || this.#loopEnd !== null)) return;
    const onFrame: VideoFrameRequestCallback = (_now, { mediaTime }) => {
      this.#step(mediaTime);
      this.#frame = media.requestVideoFrameCallback(onFrame);
    };
    this.#frame = media.requestVideoFrameCallback(onFrame);
  }

  /** Tells where the media is. It says so a few times a second; in between, a timer waits for the next line. */
  readonly #report = () => {
    const { media } = this;
    if (!media) return;
    this.#step(media.currentTime);
    this.#set({ time: media.currentTime });
    clearTimeout(this.#nextStep);
    if (media.paused) return;
    const wait = (this.#nextMoment(media.currentTime) - media.currentTime) / media.playbackRate;
    if (wait < 1) this.#nextStep = window.setTimeout(this.#report, Math.ceil(wait * 1000));
  };

  /** When the next line starts or ends, or the loop. */
  #nextMoment(time: number): number {
    let next = (this.#loopEnd ?? Number.POSITIVE_INFINITY) - LOOP_TOLERANCE;
    for (const { start, end } of this.#plan.cues) {
      if (start > time) next = Math.min(next, start);
      if (end > time) next = Math.min(next, end);
    }
    return next;
  }
}

function aspectOf(media: HTMLMediaElement): number {
  const { videoWidth = 0, videoHeight = 0 } = media as Partial<HTMLVideoElement>;
  return videoWidth && videoHeight ? videoWidth / videoHeight : NOTHING_PLAYED.aspect;
}
