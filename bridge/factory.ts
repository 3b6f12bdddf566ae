/*
 * Declares transcription, translation, background subtitle jobs and the setup of local engines. A
 * request starts or queries work, and events report on it under the same prefix. In bgGen, list
 * and onList even share the channel bgGen:list, which works because one is a request and the other
 * an event.
 */
import { event, namespace, request } from "./member.ts";

export const whisper = namespace("whisper", {
  check: request<() => unknown>(),
  alignCC: request<(audioPath: string, cues: unknown, lang?: string) => unknown>(),
  transcribe: request<(videoPath: string, opts: unknown) => unknown>(),
  prepareAudio: request<(videoPath: string, speed?: number) => unknown>(),
  onProgress: event<string>(),
});

/**
 * The cache is separate from the translating requests in this contract: pages read and write it by
 * a key they pass themselves.
 */
export const translate = namespace("translate", {
  check: request<() => unknown>(),
  install: request<() => unknown>(),
  cacheGet: request<(key: string) => unknown>(),
  cachePut: request<(key: string, v: unknown) => unknown>(),
  run: request<(opts: unknown) => unknown>(),
  runApi: request<(opts: unknown) => unknown>(),
  texts: request<(texts: string[], engine: string, cfg?: unknown) => unknown>(),
  onProgress: event<string>(),
});

/** Subtitles made in the background for online items. */
export const bgGen = namespace("bgGen", {
  enqueue: request<(item: unknown, opts: unknown, align?: unknown) => unknown>(),
  cancel: request<(id: string) => unknown>(),
  list: request<() => unknown>(),
  onList: event<unknown>(),
  onTranscribed: event<unknown>(),
  onDone: event<unknown>(),
  onAligned: event<unknown>(),
});

/**
 * Its progress travels on engines:progress, apart from whisper:progress and translate:progress, so
 * a listener hears only its own namespace.
 */
export const engines = namespace("engines", {
  checkLocal: request<() => unknown>(),
  setupLocal: request<(model: string, backendUrl?: string) => unknown>(),
  onProgress: event<string>(),
  location: request<() => unknown>(),
  reveal: request<() => unknown>(),
});
