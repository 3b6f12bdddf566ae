import type { Cue } from "../../common/cue.ts";
import { DAILY_CAP, type JobState, type JobTicket, PATHS, type Refusal } from "../../common/service.ts";
import { authBaseUrl, serviceUrl } from "../account/serviceAddress.ts";
import { credentials } from "../account/session.ts";

export type EngineErrorCode = "no-backend" | "not-signed-in" | "daily-cap" | "rate-limited" | "failed";

/** Why the service did not do what it was asked. */
export class EngineError extends Error {
  readonly code: EngineErrorCode;
  /** What is known beyond the code: a status, the service's answer, a job's own error. */
  readonly detail: unknown;

  constructor(code: EngineErrorCode, detail?: unknown) {
    super(code);
    this.code = code;
    this.detail = detail;
  }
}

/** One line for logs and job records. */
export function engineErrReason(error: unknown): string {
  if (!(error instanceof EngineError)) return (error instanceof Error && error.message) || String(error);
  const { code, detail } = error;
  if (!detail) return code;
  const text = typeof detail === "string" ? detail : JSON.stringify(detail);
  return `${code} · ${text.slice(0, 160)}`;
}

/** Asks the service and gives its answer. */
export async function api<Answer>(path: string, body: unknown): Promise<Answer> {
  const response = await send(path, {
    method: "POST",
    headers: { "Content-Type": "application/json" },
    body: JSON.stringify(body),
  });
  if (response.ok) return response.json();
  if (response.status === 401) throw new EngineError("not-signed-in");
  if (response.status !== 429) throw new EngineError("failed", response.status);
  const refusal: Refusal | null = await response.json().catch(() => null);
  throw new EngineError(refusal?.error === DAILY_CAP ? "daily-cap" : "rate-limited", refusal);
}

const POLL_MS = 1000;
const MAX_POLLS = 600;

/** Has the service do long work, and gives the result when it is done. */
export async function runJob<Result>(path: string, body: unknown, wait = sleep): Promise<Result> {
  const { jobId } = await api<JobTicket>(path, body);
  for (let poll = 0; poll < MAX_POLLS; poll++) {
    await wait(POLL_MS);
    const response = await send(PATHS.job + encodeURIComponent(jobId));
    if (!response.ok) continue;
    const job: JobState = await response.json();
    if (job.status === "done") return job.result as Result;
    if (job.status === "failed") throw new EngineError("failed", job.error);
  }
  throw new EngineError("failed", "timeout");
}

export interface TranscribeOptions {
  durationSec: number;
  audioBase64: string;
  /** Of the audio's file. */
  ext: string;
  /** Recognised by the service when left out. */
  language?: string;
  segMode?: string;
  wordLimit?: number;
  unit?: string;
  longChars?: number;
}

/** Recognises speech; the answer is a subtitle file's text. */
export async function transcribeCloud(options: TranscribeOptions): Promise<{ srt: string }> {
  const { durationSec, audioBase64, ext, language, segMode, wordLimit, unit, longChars } = options;
  const body = { durationSec, audioBase64, ext, language, segMode, wordLimit, unit, longChars };
  return { srt: await runJob(PATHS.transcribe, body) };
}

export interface TranslateOptions {
  cues: Cue[];
  /** The language to translate to, and the one to translate from. */
  target: string;
  src: string;
  tier?: "ai" | "regular";
  /** Describes where the cues come from. */
  source?: unknown;
}

/** Translates the text of each cue, in the order given. */
export async function translateCloud(options: TranslateOptions): Promise<{ cues: Cue[] }> {
  const { cues, target, src, tier, source } = options;
  return { cues: await runJob(PATHS.translate, { cues, target, src, tier, source }) };
}

export interface SpokenClip {
  audioBase64: string;
  ext: string;
}

export interface TtsOptions {
  text: string;
  voice?: string;
  /** A voice that the learner has cloned, in place of `voice`. */
  cloneId?: string;
  speed?: number;
}

/** Speaks a text; the subtitles that come with it may be empty. */
export function ttsCloud({ text, voice, cloneId, speed }: TtsOptions): Promise<SpokenClip & { srt: string }> {
  return runJob(PATHS.tts, { text, voice, cloneId, speed });
}

/** Speaks each clip with a cloned voice. A clip that could not be spoken is null. */
export function dubCloud(
  clips: { i: number; text: string }[],
  cloneId: string,
  speed?: number,
): Promise<{ clips: (SpokenClip | null)[] }> {
  return runJob(PATHS.dub, { cues: clips, cloneId, speed });
}

/** Cuts sentences into chunks; `fine` also takes short embedded clauses apart. */
export function nvnaParseCloud(text: string, fine = false): Promise<{ sentences?: unknown[] }> {
  return api(PATHS.chunks, { text, fine });
}

/** Who does what in a sentence, and a smooth translation of it. */
export function nvnaViewCloud(text: string, context = ""): Promise<{ acts?: unknown[]; shunyi?: string }> {
  return api(PATHS.sentenceView, { text, context });
}

export function chunkExplainCloud(
  sentence: string,
  phrase: string,
): Promise<{ meaning: string; fit: string; note: string }> {
  return api(PATHS.chunkExplain, { sentence, phrase });
}

/** Writes an article from a text; the answer is Markdown. */
export function articleCloud(request: {
  text: string;
  style: string;
  bilingual: boolean;
}): Promise<{ article: string }> {
  return api(PATHS.article, request);
}

/** Judges whether the learner said what the reference means. */
export function coachFree(request: { transcript: string; reference: string }): Promise<{ result: unknown }> {
  return api(PATHS.coach, request);
}

/** The credential must not follow a redirection to another address, so none is followed. */
async function send(path: string, options: RequestInit = {}): Promise<Response> {
  if (!authBaseUrl()) throw new EngineError("no-backend");
  const who = await credentials();
  if (!who) throw new EngineError("not-signed-in");
  return fetch(serviceUrl(path), { ...options, redirect: "error", headers: { ...options.headers, ...who } });
}

function sleep(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}
