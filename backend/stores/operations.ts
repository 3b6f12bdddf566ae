/*
 * Connects the stores to the operations that the bridge names. `serve` gets a bridge definition
 * with one handler for each of its calls, and the results are spread into a single list when the
 * module loads. The handlers ignore their first argument and pass the rest on unchanged; queueing
 * and saving are left to the stores.
 */
import { chunkbook, sentencebook, sentenceClip, wordbook } from "../../bridge/books.ts";
import { groups, library } from "../../bridge/library.ts";
import type { Patch } from "../../common/library.ts";
import { type Operation, serve } from "../app/operations.ts";
import { chunks, sentences, words } from "./books.ts";
import { createGroup, listGroups, removeGroup, renameGroup } from "./groups.ts";
import { addItem, listItems, updateItem, updateItems } from "./library.ts";
import { saveClip } from "./sentenceClips.ts";
import type { StudyBook } from "./studyBook.ts";

export const storeOperations: Operation[] = [
  ...serve(library, {
    // More than a read: it takes a turn in the library's queue and writes the list back when paths
    // of missing files were taken out.
    list: () => listItems(),
    add: (_from, item) => addItem(item),
    update: (_from, id, patch) => updateItem(id, patch),
    updateMany: (_from, ids, patch) => updateItems(ids, patch),
  }),
  ...serve(groups, {
    list: () => listGroups(),
    create: (_from, name) => createGroup(name),
    rename: (_from, id, name) => renameGroup(id, name),
    remove: (_from, id) => removeGroup(id),
  }),
  ...serve(wordbook, handlersOf(words)),
  ...serve(chunkbook, handlersOf(chunks)),
  ...serve(sentencebook, handlersOf(sentences)),
  ...serve(sentenceClip, {
    save: (_from, videoId, seconds, wavBase64) => saveClip(videoId, seconds, wavBase64),
  }),
];

/**
 * Has to stay a function declaration: the list above calls it while the module loads, before a
 * `const` here would have its value.
 */
function handlersOf<Entry>(book: StudyBook<Entry>) {
  return {
    list: (_from: unknown, videoId: string) => book.list(videoId),
    add: (_from: unknown, videoId: string, entry: Entry) => book.add(videoId, entry),
    remove: (_from: unknown, videoId: string, text: string) => book.remove(videoId, text),
    update: (_from: unknown, videoId: string, text: string, patch: Patch<Entry>) =>
      book.update(videoId, text, patch),
    count: (_from: unknown, videoId: string) => book.count(videoId),
    listAll: () => book.listAll(),
  };
}
