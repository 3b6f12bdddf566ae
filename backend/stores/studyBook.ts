import type { Placed } from "../../common/books.ts";
import type { Patch } from "../../common/library.ts";
import { isRecord, type JsonFile, jsonFile } from "./jsonFile.ts";
import { readDb } from "./library.ts";
import { patched, withoutGaps } from "./records.ts";

/** What the learner collected: a list of entries for each video, by the video's id. */
export type Book<Entry> = Record<string, Entry[]>;

/** A study book on disk. What changes a video's entries answers them as they are then. */
export interface StudyBook<Entry> extends JsonFile<Book<Entry>> {
  list(videoId: string): Promise<Entry[]>;
  count(videoId: string): Promise<number>;
  /** Every entry, with the video that it came from. */
  listAll(): Promise<Placed<Entry>[]>;
  /** Adds nothing when the video has an entry of the same key. */
  add(videoId: string, entry: Entry): Promise<Entry[]>;
  remove(videoId: string, text: string): Promise<Entry[]>;
  update(videoId: string, text: string, patch: Patch<Entry>): Promise<Entry[]>;
}

export interface StudyBookOptions<Entry> {
  path: () => string;
  /** The field that holds what was collected. */
  field: "word" | "text";
  /** The form in which that text is stored. Texts that then differ only in case have the same key. */
  tidy: (text: string) => string;
  /** Hears of the first entry that a removal took, and of the book without it. */
  onRemoved?: (entry: Entry, book: Book<Entry>) => Promise<void>;
}

export function studyBook<Entry extends { [field: string]: unknown }>(
  options: StudyBookOptions<Entry>,
): StudyBook<Entry> {
  const { path, field, tidy, onRemoved } = options;
  const file = jsonFile<Book<Entry>>({ path, empty: () => ({}), fits: isBook });

  const hasKeyOf = (text: string) => {
    const key = tidy(text).toLowerCase();
    return (entry: Entry) => {
      const own = entry[field];
      return typeof own === "string" && tidy(own).toLowerCase() === key;
    };
  };

  return {
    ...file,
    list: async (videoId) => (await file.read())[videoId] ?? [],
    count: async (videoId) => (await file.read())[videoId]?.length ?? 0,

    async listAll() {
      const [book, items] = await Promise.all([file.read(), readDb()]);
      const titles = new Map(items.map((item) => [item.id, item.title]));
      return Object.entries(book).flatMap(([videoId, entries]) =>
        entries.map((entry) => withoutGaps({ ...entry, videoId, videoTitle: titles.get(videoId) })),
      );
    },

    add: (videoId, entry) =>
      file.change((book) => {
        const text = entry[field] as string;
        const entries = book[videoId] ?? [];
        if (!entries.some(hasKeyOf(text))) entries.push(withoutGaps({ ...entry, [field]: tidy(text) }));
        book[videoId] = entries;
        return entries;
      }),

    async remove(videoId, text) {
      const isMeant = hasKeyOf(text);
      const { removed, book, left } = await file.change((book) => {
        const entries = book[videoId] ?? [];
        const left = entries.filter((entry) => !isMeant(entry));
        book[videoId] = left;
        return { removed: entries.find(isMeant), book, left };
      });
      if (removed) await onRemoved?.(removed, book);
      return left;
    },

    async update(videoId, text, patch) {
      const isMeant = hasKeyOf(text);
      return file.change((book) => {
        const entries = book[videoId] ?? [];
        const updated = entries.map((entry) => (isMeant(entry) ? patched(entry, patch) : entry));
        book[videoId] = updated;
        return updated;
      });
    },
  };
}

function isBook<Entry>(content: unknown): content is Book<Entry> {
  return (
    isRecord(content) && Object.values(content).every((list) => Array.isArray(list) && list.every(isRecord))
  );
}
