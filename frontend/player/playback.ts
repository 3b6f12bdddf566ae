import type { Cue } from "../../common/cue.ts";
import { findActiveCue } from "../subtitles/cueAtTime.ts";
import {
  applyCuePlayback,
  CUE_LEAD_IN,
  freshCueLoopState,
  HAS_RVFC,
  resetCueLoopState,
} from "./cueEngine.ts";
import { onEachFrame } from "./eachFrame.ts";
import { cuePosition } from "./playerCues.ts";

/** A stretch that plays again and again; while only its start is chosen, `b` is null. */
export interface AbLoop {
  a: number;
  b: number | null;
}

export type LoopStep = "started" | "tooShort" | "closed" | "cleared";

const SHORTEST_LOOP = 0.4;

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
  /** Sound alone: no video frames come. */
  audio: boolean;
}

/**
 * One player's media and every way to move through it. Components read its state with `usePlayback`, so that
 * only what shows the time is drawn again with the time.
 */
export class Playback {
  /** The element that plays; null while there is none on the page. */
  media: HTMLMediaElement | null = null;
  #state: PlaybackState = { ...NOTHING_PLAYED, rate: 1 };
  #plan: CuePlan = { cues: [], repeats: 1, pauseAtCueEnd: false, audio: false };
  readonly #listeners = new Set<() => void>();
  readonly #series = freshCueLoopState();
  /** Where the cue engine was last: for the frames, and for the media's own time events. */
  #frameTime = 0;
  #eventTime = 0;
  #stopFrames = () => {};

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
    on("timeupdate", () => this.#onTimeUpdate(media));
    on("loadedmetadata", () => this.#set({ duration: media.duration || 0, aspect: aspectOf(media) }));
    on("emptied", () => this.#set(NOTHING_PLAYED));
    this.media = media;
    this.#set(NOTHING_PLAYED);
    this.setRate(this.#state.rate);
    this.#restartFrames();
    return () => {
      events.abort();
      this.#stopFrames();
      this.media = null;
    };
  };

  /** From now on, plays by this plan. */
  follow(plan: CuePlan): void {
    this.#plan = plan;
    this.#restartFrames();
  }

  readonly play = () => {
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
    this.#frameTime = time;
  };

  /** Plays a cue from its start. */
  readonly replayCue = (cue: Cue) => {
    this.#eventTime = cue.start;
    this.seek(cue.start + CUE_LEAD_IN);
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
    this.#restartFrames();
  }

  #onTimeUpdate(media: HTMLMediaElement): void {
    if (!this.#backToLoopStart(media, media.currentTime, 0.03) && !HAS_RVFC) {
      this.#eventTime = this.#applyCues(media, this.#eventTime, media.currentTime);
    }
    this.#set({ time: media.currentTime });
  }

  /** Watches every frame, but only while something has to happen at an exact time. */
  #restartFrames(): void {
    this.#stopFrames();
    const { repeats, pauseAtCueEnd, audio } = this.#plan;
    const { media } = this;
    if (!media || !(repeats > 1 || pauseAtCueEnd || this.#state.loop?.b)) return;
    this.#frameTime = media.currentTime;
    this.#stopFrames = onEachFrame(media, !audio, (time) => {
      if (this.#state.loop?.b) {
        this.#backToLoopStart(media, time, 0.02);
        this.#frameTime = media.currentTime;
      } else this.#frameTime = this.#applyCues(media, this.#frameTime, time);
    });
  }

  #applyCues(media: HTMLMediaElement, previous: number, now: number): number {
    const { cues, repeats, pauseAtCueEnd } = this.#plan;
    return applyCuePlayback(media, cues, previous, now, repeats, pauseAtCueEnd, this.#series);
  }

  /** Whether there is a loop with both ends, which rules out repeats and pauses. */
  #backToLoopStart(media: HTMLMediaElement, time: number, tolerance: number): boolean {
    const { loop } = this.#state;
    if (!loop?.b) return false;
    if (!media.paused && time >= loop.b - tolerance) media.currentTime = loop.a;
    return true;
  }
}

function aspectOf(media: HTMLMediaElement): number {
  const { videoWidth = 0, videoHeight = 0 } = media as Partial<HTMLVideoElement>;
  return videoWidth && videoHeight ? videoWidth / videoHeight : NOTHING_PLAYED.aspect;
}
