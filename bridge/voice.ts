/*
 * Declares the media tools: subtitle removal, vocal and noise processing, dubbing and several
 * speech engines. They follow one pattern: check or setup requests prepare a tool, other requests
 * do the work, and events bring progress or log lines. The events carry no job id in their types,
 * so a page can't match them to a particular call by type alone.
 */
import { event, namespace, request } from "./member.ts";

/**
 * check and setup exist twice, plain and deep, and run takes an optional engine. Cancel has no
 * argument, so it can't name a particular run.
 */
export const desub = namespace("desub", {
  check: request<() => unknown>(),
  checkDeep: request<() => unknown>(),
  setup: request<() => unknown>(),
  setupDeep: request<() => unknown>(),
  pickVideo: request<() => string | null>(),
  firstFrame: request<(videoPath: string) => unknown>(),
  run: request<(input: string, region: unknown, engine?: string) => unknown>(),
  cancel: request<() => unknown>(),
  reveal: request<(p: string) => unknown>(),
  onProgress: event<unknown>(),
  onLog: event<string>(),
});

/**
 * onProgress and onLog are separate channels, vocals:progress and vocals:log; a page that wants
 * both must subscribe twice and keep both unsubscribe functions.
 */
export const vocals = namespace("vocals", {
  pickMedia: request<() => string | null>(),
  denoise: request<(input: string, level: unknown) => unknown>(),
  cancel: request<() => unknown>(),
  reveal: request<(p: string) => unknown>(),
  onProgress: event<unknown>(),
  onLog: event<string>(),
});

/**
 * Offers log lines but no progress event, unlike desub and vocals.
 */
export const dfn = namespace("dfn", {
  check: request<() => unknown>(),
  setup: request<() => unknown>(),
  run: request<(input: string) => unknown>(),
  cancel: request<() => unknown>(),
  onLog: event<string>(),
});

export const dub = namespace("dub", {
  build: request<(videoPath: string, cues: unknown, clips: unknown, outStem: string) => unknown>(),
  onProgress: event<unknown>(),
});

/**
 * Sound can come from synthesize or be handed over as base64 through saveCloudAudio, which also
 * needs the file extension.
 */
export const tts = namespace("tts", {
  check: request<() => unknown>(),
  setupEngine: request<() => unknown>(),
  getOutputDir: request<() => string>(),
  setOutputDir: request<(dir: string) => unknown>(),
  saveCloudAudio: request<(name: string, base64: string, ext: string) => unknown>(),
  synthesize: request<(opts: unknown) => unknown>(),
  onProgress: event<string>(),
});

/**
 * setup takes a list of voice ids, whereas speak takes exactly one.
 */
export const piper = namespace("piper", {
  check: request<() => unknown>(),
  voices: request<() => unknown>(),
  setup: request<(voiceIds: string[]) => unknown>(),
  speak: request<(text: string, voiceId: string) => unknown>(),
  onProgress: event<string>(),
});

/**
 * Voices are made from a sound file with createVoice and then addressed by id in the synthesis
 * requests. An omitted speed isn't filled in by the bridge: the argument list just gets shorter.
 * Setup and synthesis have separate events, f5:progress and f5:synthProgress.
 */
export const f5 = namespace("f5", {
  check: request<() => unknown>(),
  setup: request<() => unknown>(),
  pickAudio: request<() => string | null>(),
  createVoice: request<(srcPath: string, name: string) => unknown>(),
  listVoices: request<() => unknown>(),
  deleteVoice: request<(id: string) => unknown>(),
  synthVoice: request<(voiceId: string, genText: string, speed?: number) => unknown>(),
  synthText: request<(voiceId: string, text: string, name: string, speed?: number) => unknown>(),
  dubClips: request<(voiceId: string, texts: string[], speed?: number) => unknown>(),
  onProgress: event<string>(),
  onSynthProgress: event<unknown>(),
});
