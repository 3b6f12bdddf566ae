import { talvo } from "../../bridge/talvo.ts";
import type { Cue } from "../../common/cue.ts";

/** Puts a line into the item's sentence book. Answers whether it is stored there. */
export async function saveSentence(itemId: string, cue: Cue, translation: Cue | null): Promise<boolean> {
  const entry = {
    text: cue.text.trim(),
    translation: translation?.text.trim() || undefined,
    time: cue.start,
    timeEnd: cue.end,
    addedAt: Date.now(),
  };
  return talvo.sentencebook.add(itemId, entry).then(
    () => true,
    () => false,
  );
}
