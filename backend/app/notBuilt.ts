import { ai, dict, mdict, nvna } from "../../bridge/dictionary.ts";
import { cet } from "../../bridge/exams.ts";
import { bgGen, engines, translate, whisper } from "../../bridge/factory.ts";
import type { Member } from "../../bridge/member.ts";
import { cloud, test, yt } from "../../bridge/online.ts";
import { speech } from "../../bridge/speaking.ts";
import { subtitle } from "../../bridge/subtitles.ts";
import { desub, dfn, dub, f5, piper, tts, vocals } from "../../bridge/voice.ts";
import type { Operation } from "./operations.ts";

/** Members of the bridge whose feature isn't built yet. This list only shrinks. */
const members: Member[] = [
  subtitle.realign,
  subtitle.realignCloud,
  ...all(mdict),
  ...all(dict),
  ...all(nvna),
  ...all(ai),
  ...all(whisper),
  ...all(translate),
  ...all(bgGen),
  ...all(engines),
  ...all(speech),
  ...all(cloud),
  ...all(yt),
  test.saveCapture,
  test.cleanupCapture,
  ...all(desub),
  ...all(vocals),
  ...all(dfn),
  ...all(dub),
  ...all(tts),
  ...all(piper),
  ...all(f5),
  ...all(cet),
];

/** Asking for one of them fails; telling them something does nothing. */
export const notBuiltOperations: Operation[] = members.flatMap((member) => {
  if (member.kind === "request") return { member, handler: refuse };
  if (member.kind === "message") return { member, handler: () => {} };
  // The empty list makes flatMap drop the member. This is the way of events, which go from us to
  // the page and need no handler.
  return [];
});

function all(namespace: Record<string, Member>): Member[] {
  return Object.values(namespace);
}

function refuse(): never {
  throw new Error("not built yet");
}
