/*
 * Decides which items a filter and a search let through, counts items by group and source, and
 * restores a stored order of keys. Filtering and counting both take an item as ungrouped when its
 * group isn't among the given ones, so the count agrees with what that filter shows.
 */
import type { LibraryGroup, LibraryItem } from "../../common/library.ts";
import { storedText } from "../shell/preference.ts";

/** Which items the grid shows; "auto" takes those of one source. */
export type LibraryFilter =
  { kind: "all" } | { kind: "ungrouped" } | { kind: "group"; id: string } | { kind: "auto"; value: string };

export const ALL: LibraryFilter = { kind: "all" };
export const DEFAULT_SOURCE_ORDER = ["local", "download", "cloud", "tts"];

export interface Counts {
  ungrouped: number;
  /** By group id. */
  groups: Map<string, number>;
  /**
   * By source. Both maps hold just the keys that occur, so a missing one means 0.
   */
  sources: Map<string, number>;
}

export function sameFilter(a: LibraryFilter, b: LibraryFilter): boolean {
  // Compares text, so both filters must have their properties in the same order.
  return JSON.stringify(a) === JSON.stringify(b);
}

/** The items that pass the filter and have the text in their title. */
export function findItems(
  items: LibraryItem[],
  groups: LibraryGroup[],
  filter: LibraryFilter,
  search: string,
): LibraryItem[] {
  const query = search.trim().toLowerCase();
  const passes = predicate(groups, filter);
  return items.filter((item) => passes(item) && (!query || item.title.toLowerCase().includes(query)));
}

export function countItems(items: LibraryItem[], groups: LibraryGroup[]): Counts {
  const counts: Counts = { ungrouped: 0, groups: new Map(), sources: new Map() };
  const existing = idsOf(groups);
  for (const { groupId, source } of items) {
    if (groupId && existing.has(groupId)) add(counts.groups, groupId);
    else counts.ungrouped += 1;
    if (source) add(counts.sources, source);
  }
  return counts;
}

/** The stored order of known keys, followed by the ones that it lacks. */
export function loadOrder(preferenceKey: string, defaults: string[]): string[] {
  const stored = parse(storedText(preferenceKey));
  // This is the caller's own array, not a copy: sorting the result in place would change the
  // defaults.
  if (!Array.isArray(stored)) return defaults;
  // A set keeps the first place of a repeated key, so the defaults only add what is missing:
  // cloud, local becomes cloud, local, download, tts.
  return [...new Set([...stored.filter((key) => defaults.includes(key)), ...defaults])];
}

function predicate(groups: LibraryGroup[], filter: LibraryFilter): (item: LibraryItem) => boolean {
  switch (filter.kind) {
    case "all":
      return () => true;
    case "ungrouped": {
      const existing = idsOf(groups);
      return ({ groupId }) => !groupId || !existing.has(groupId);
    }
    case "group":
      // Doesn't check that the group exists: items of a deleted group pass here and as ungrouped.
      return ({ groupId }) => groupId === filter.id;
    case "auto":
      return ({ source }) => source === filter.value;
  }
}

/** An item may name a group that has gone. */
function idsOf(groups: LibraryGroup[]): Set<string> {
  return new Set(groups.map(({ id }) => id));
}

function add(counts: Map<string, number>, key: string): void {
  counts.set(key, (counts.get(key) ?? 0) + 1);
}

function parse(text: string | null): unknown {
  try {
    // Nothing stored parses to null, which `loadOrder` treats like broken text.
    return JSON.parse(text ?? "null");
  } catch {
    return null;
  }
}
