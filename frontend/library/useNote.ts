import { useEffect, useState } from "react";
import { useI18n } from "../shell/i18n.ts";

/** How the library's parts tell the learner what came of something. */
export interface Feedback {
  tell(text: string): void;
  /** For work that no one waits for: says so when it fails. */
  attempt(work: Promise<unknown>): void;
}

const NOTE_MS = 3500;

/** A short message about what was just done; each new one takes the place of the last. */
export function useNote(): Feedback & { note: string | undefined } {
  const { t } = useI18n();
  const [note, setNote] = useState<{ text: string } | null>(null);

  useEffect(() => {
    if (!note) return;
    const timer = setTimeout(() => setNote(null), NOTE_MS);
    return () => clearTimeout(timer);
  }, [note]);

  const tell = (text: string) => setNote({ text });
  return {
    note: note?.text,
    tell,
    attempt: (work) => {
      work.catch((error: Error) => tell(t("materials.actionFailed", { reason: error.message })));
    },
  };
}
