/*
 * Gathers the namespaces in one table, from which both the Talvo type and the object made by
 * buildTalvo follow, so an entry added here appears in both. The keys are the names pages use;
 * channels carry the name given to namespace(), so renaming a key leaves them unchanged.
 */
import { auth } from "./account.ts";
import { app, appState, dbg, dialog, type top, updater, win } from "./app.ts";
import { chunkbook, sentencebook, sentenceClip, wordbook } from "./books.ts";
import { ai, dict, mdict, nvna } from "./dictionary.ts";
import { cet } from "./exams.ts";
import { bgGen, engines, translate, whisper } from "./factory.ts";
import { groups, library, webdav, workshop } from "./library.ts";
import type { PageNamespace } from "./member.ts";
import { browser, cloud, test, yt } from "./online.ts";
import { audio, clip, float, wave } from "./player.ts";
import { speech } from "./speaking.ts";
import { subtitle } from "./subtitles.ts";
import { desub, dfn, dub, f5, piper, tts, vocals } from "./voice.ts";

/** Everything a page can ask of the back end: the namespaces of `talvo`. */
export const namespaces = {
  auth,
  library,
  webdav,
  groups,
  workshop,
  speech,
  wordbook,
  chunkbook,
  sentencebook,
  sentenceClip,
  dialog,
  subtitle,
  whisper,
  desub,
  vocals,
  dfn,
  dub,
  dbg,
  mdict,
  cloud,
  translate,
  bgGen,
  engines,
  nvna,
  tts,
  piper,
  f5,
  dict,
  ai,
  app,
  cet,
  win,
  updater,
  appState,
  yt,
  browser,
  float,
  audio,
  wave,
  clip,
  test,
};

/** The object through which a page reaches the back end. */
export type Talvo = PageNamespace<typeof top> & {
  /**
   * Members of top sit beside the namespaces. buildTalvo spreads the namespaces last, so one named
   * like a top member would replace it.
   */
  readonly [K in keyof typeof namespaces]: PageNamespace<(typeof namespaces)[K]>;
};
