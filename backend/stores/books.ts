/*
 * Sets up the three study books, for words, chunks and sentences, over one JSON file each. The
 * shared studyBook does the storing; what differs is the key field, how its text is tidied, and
 * that sentences clean up their clips.
 */
import type { ChunkEntry, SentenceEntry, WordEntry } from "../../common/books.ts";
import { userDataPath } from "../app/userData.ts";
import { deleteClip } from "./sentenceClips.ts";
import { studyBook } from "./studyBook.ts";

/**
 * The paths are functions, so the data folder is looked up at use and not when the module loads.
 */
export const wordbookPath = () => userDataPath("wordbook.json");
export const chunkbookPath = () => userDataPath("chunkbook.json");
export const sentencebookPath = () => userDataPath("sentencebook.json");

export const words = studyBook<WordEntry>({
  path: wordbookPath,
  field: "word",
  // Inner spaces stay, so "give  up" and "give up" are two words.
  tidy: (word) => word.trim(),
});

export const chunks = studyBook<ChunkEntry>({ path: chunkbookPath, field: "text", tidy: oneLine });

export const sentences = studyBook<SentenceEntry>({
  path: sentencebookPath,
  field: "text",
  tidy: oneLine,
  // Looks through all videos, since several entries can share a clip. The book must no longer hold
  // the removed entry, or its clip would count as used.
  async onRemoved({ clipPath }, book) {
    const stillUsed = Object.values(book).some((entries) =>
      entries.some((each) => each.clipPath === clipPath),
    );
    if (clipPath && !stillUsed) await deleteClip(clipPath);
  },
});

export const { read: readWordbooks, write: writeWordbooks } = words;
export const { read: readChunkbooks, write: writeChunkbooks } = chunks;
export const { read: readSentencebooks, write: writeSentencebooks } = sentences;

/**
 * "GIVE  UP" and " give up " both give "give up".
 */
export const chunkKey = (text: string) => oneLine(text).toLowerCase();
export const sentenceKey = chunkKey;

function oneLine(text: string): string {
  return text.trim().replace(/\s+/g, " ");
}
