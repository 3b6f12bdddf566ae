/*
 * Declares the requests for an exam bank and its packs, for essays and grading, and for
 * translating a subtitle file. There are no events here, so a page learns the outcome only from
 * each answer.
 */
import { namespace, request } from "./member.ts";

export const cet = namespace("cet", {
  bank: request<() => unknown>(),
  status: request<() => unknown>(),
  import: request<(srcDir: string) => unknown>(),
  clear: request<() => unknown>(),
  removePack: request<(name: string) => unknown>(),
  essays: request<(prompt: string, cfg: unknown, count?: number) => unknown>(),
  grade: request<(prompt: string, essay: string, cfg: unknown) => unknown>(),
  gradeTrans: request<(source: string, answer: string, reference: string, cfg: unknown) => unknown>(),
  translateSrt: request<(srtPath: string, engine: string, cfg: unknown) => unknown>(),
});
