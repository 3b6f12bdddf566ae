/** What Tembly and its service have agreed on. Whoever serves Tembly answers as this file says. */

/** Where each request goes, after the service's address. */
export const PATHS = {
  // Long work: the answer is a JobTicket
  transcribe: "/engine/transcribe",
  translate: "/engine/translate",
  tts: "/engine/tts",
  dub: "/engine/dub",
  /** Followed by the job's id; answers a JobState. */
  job: "/engine/jobs/",

  // Answered at once
  chunks: "/engine/nvna",
  sentenceView: "/engine/nvna-view",
  chunkExplain: "/engine/chunk-explain",
  article: "/engine/article",
  coach: "/engine/coach",

  /** Answers a LatestVersion. */
  latestVersion: "/app/latest",
} as const;

/** The learner's access token goes as a bearer token in "Authorization"; this header names the device. */
export const DEVICE_HEADER = "x-machine-id";

export interface JobTicket {
  jobId: string;
}

/** Any status besides "done" and "failed" means that the work goes on. */
export interface JobState {
  status: string;
  /** What was asked for, once the work is done. */
  result?: unknown;
  /** Why it failed. */
  error?: unknown;
}

/** What comes with an unsuccessful status. */
export interface Refusal {
  error: string;
}

/** The refusal with status 429 that lasts until tomorrow; any other passes sooner. */
export const DAILY_CAP = "daily-cap";

export interface LatestVersion {
  version: string;
  /** Where a person can download it. */
  url: string;
}
