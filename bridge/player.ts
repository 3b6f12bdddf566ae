import { event, message, namespace, request } from "./member.ts";

/** What a player hands to the float window; the back end reads only its time. */
export interface FloatOpenPayload {
  time?: number;
  [field: string]: unknown;
}
export type FloatSettings = Record<string, unknown>;

export type WaveOpenPayload = Record<string, unknown>;
export type WaveCue = Record<string, unknown>;
export type WaveTimeReport = Record<string, unknown>;

export type ClipRequest = Record<string, unknown>;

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
  key: message<(k: string) => void>(),
  onKey: event<string>(),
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
