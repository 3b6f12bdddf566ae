/*
 * Declares speech recognition and pronunciation assessment. assess needs a configuration,
 * assessLocal doesn't; onLocalProgress reports in strings on speech:localProgress.
 */
import { event, namespace, request } from "./member.ts";

export const speech = namespace("speech", {
  recognize: request<(audioBase64: string, language?: string, model?: string) => unknown>(),
  assess: request<(audioBase64: string, refText: string, cfg: unknown) => unknown>(),
  localCheck: request<() => unknown>(),
  localWarm: request<() => unknown>(),
  localInstall: request<() => unknown>(),
  assessLocal: request<(audioBase64: string, refText: string) => unknown>(),
  onLocalProgress: event<string>(),
});
