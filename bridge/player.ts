import { event, message, namespace, request } from "./member.ts";

/** What the float window plays, and how. */
export interface FloatOpenPayload extends FloatSettings {
  /** A local video or audio file. */
  videoPath: string;
  /** Without one, a file beside the video is looked for. */
  subtitlePath?: string;
  subtitlePath2?: string;
  /** In seconds, like all times here. */
  time?: number;
  rate?: number;
}

/** What can change while the float window plays. */
export interface FloatSettings {
  /** How often each cue is played. */
  loopCount?: number;
  autoPauseAtCueEnd?: boolean;
  /** 0.3 to 1. */
  videoBrightness?: number;
  subtitleVisible?: boolean;
  subtitle2Visible?: boolean;
}

/** What the wave window shows. */
export interface WaveOpenPayload {
  videoPath: string;
  time: number;
  cues: WaveCue[];
}

export interface WaveCue {
  s: number;
  e: number;
  en: string;
  /** The text of the second track that is shown the longest beside this cue. */
  zh?: string;
}

/** Where the main player is. In the gaps between cues, those fields are missing. */
export interface WaveTimeReport {
  time: number;
  playing: boolean;
  cueStart?: number;
  cueEnd?: number;
  text?: string;
  text2?: string;
}

/** A key pressed in the wave window, for the main player. */
export interface WaveKey {
  key: string;
}

/** What the clip window shows now, and what it loads ahead. */
export interface ClipRequest {
  cur: ClipSpan;
  next: ClipSpan | null;
  autoplay?: boolean;
}

/** A stretch of a local video in which a collected word was heard. */
export interface ClipSpan {
  videoPath: string;
  word: string;
  start: number;
  end: number;
  /** The sentence around the word. */
  context: string;
}

/** Loudness and pitch of a sound track over time. */
export interface Waveform {
  /** Seconds per level value. */
  step: number;
  duration: number;
  /** 0 to 1. */
  levels: number[];
  /** 0 to 1 on a logarithmic scale, -1 where there is none. */
  pitch: number[];
  pitchStep: number;
}

export const audio = namespace("audio", {
  waveform: request<(path: string) => Waveform>(),
});

export const float = namespace("float", {
  open: request<(payload: FloatOpenPayload) => void>(),
  close: request<() => void>(),
  reportTime: message<(t: number) => void>(),
  aspect: message<(ratio: number) => void>(),
  onClosed: event<number | null>(),
  onInit: event<FloatOpenPayload>(),
  setSettings: message<(s: FloatSettings) => void>(),
  onSettings: event<FloatSettings>(),
});

export const wave = namespace("wave", {
  open: request<(payload: WaveOpenPayload) => void>(),
  close: request<() => void>(),
  setCues: message<(cues: WaveCue[]) => void>(),
  onCues: event<WaveCue[]>(),
  reportTime: message<(s: WaveTimeReport) => void>(),
  seek: message<(t: number) => void>(),
  moveBy: message<(dx: number, dy: number) => void, [{ dx: number; dy: number }]>((dx, dy) => [{ dx, dy }]),
  setBar: message<(open: boolean, height: number) => void, [{ open: boolean; height: number }]>(
    (open, height) => [{ open, height }],
  ),
  key: message<(press: WaveKey) => void>(),
  onKey: event<WaveKey>(),
  onInit: event<WaveOpenPayload>(),
  onTime: event<WaveTimeReport>(),
  onSeek: event<number>(),
  onClosed: event<undefined>(),
});

export const clip = namespace("clip", {
  show: request<(payload: ClipRequest) => void>(),
  close: request<() => void>(),
  dragStart: message<() => void>(),
  dragMove: message<(dx: number, dy: number) => void>(),
  aspect: message<(ratio: number) => void>(),
  request: message<() => void>(),
  onData: event<ClipRequest>(),
  onClosed: event<undefined>(),
});
