/** Work that the learner should not lose by closing the window unawares. */
let activeTranscriptions = 0;
let activeTranslations = 0;

export function isWorkRunning(): boolean {
  return activeTranscriptions + activeTranslations > 0;
}

/** Counts a local transcription or re-alignment while it runs. */
export async function whileTranscribing<T>(work: () => Promise<T>): Promise<T> {
  activeTranscriptions++;
  try {
    return await work();
  } finally {
    activeTranscriptions--;
  }
}

/** Counts a subtitle translation while it runs. */
export async function whileTranslating<T>(work: () => Promise<T>): Promise<T> {
  activeTranslations++;
  try {
    return await work();
  } finally {
    activeTranslations--;
  }
}
