/*
 * Declares three books of entries kept per video, and a request that saves a sentence's sound. The
 * books share one set of requests, which namespace() turns into channels such as wordbook:listAll.
 */
import type { ChunkEntry, Placed, SentenceEntry, WordEntry } from "../common/books.ts";
import type { Patch } from "../common/library.ts";
import { namespace, request } from "./member.ts";

/**
 * A function, so that each book can fix its own Entry type. The channels stay empty until
 * namespace() fills them in.
 */
const book = <Entry>() => ({
  list: request<(videoId: string) => Entry[]>(),
  add: request<(videoId: string, entry: Entry) => Entry[]>(),
  remove: request<(videoId: string, key: string) => Entry[]>(),
  update: request<(videoId: string, key: string, patch: Patch<Entry>) => Entry[]>(),
  count: request<(videoId: string) => number>(),
  listAll: request<() => Placed<Entry>[]>(),
});

export const wordbook = namespace("wordbook", book<WordEntry>());
export const chunkbook = namespace("chunkbook", book<ChunkEntry>());
export const sentencebook = namespace("sentencebook", book<SentenceEntry>());

export const sentenceClip = namespace("sentenceClip", {
  save: request<(videoId: string, time: number, wavBase64: string) => string | null>(),
});
