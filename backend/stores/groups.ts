/*
 * Keeps the library's groups in a JSON file and answers them sorted by their order field. Changes
 * take turns on the groups file, so that a read and the write that follows it belong together.
 * Items refer to a group by groupId, so removing a group also goes through the library, in that
 * store's own turn.
 */
import type { LibraryGroup } from "../../common/library.ts";
import { text } from "../app/texts.ts";
import { userDataPath } from "../app/userData.ts";
import { isRecord, jsonFile } from "./jsonFile.ts";
import { readDb, withDb, writeDb } from "./library.ts";
import { newId } from "./records.ts";

const groups = jsonFile<LibraryGroup[]>({
  path: groupsPath,
  // A new array each time, because createGroup pushes into what it is given.
  empty: () => [],
  // Checks only that the content is a list of objects, not which fields they have.
  fits: (content): content is LibraryGroup[] => Array.isArray(content) && content.every(isRecord),
  indent: 2,
});

export function groupsPath(): string {
  return userDataPath("groups.json");
}

export const readGroups = groups.read;
export const writeGroups = groups.write;

export function listGroups(): Promise<LibraryGroup[]> {
  return groups.inTurn(async () => sorted(await readGroups()));
}

export function createGroup(name?: string): Promise<LibraryGroup> {
  return groups.change((all) => {
    const group = { id: newId("group_", 5), name: name?.trim() || text("newGroup"), order: all.length };
    // The change is made in the list itself; the returned group is just the answer to the caller.
    all.push(group);
    return group;
  });
}

/** Answers every group; a blank name changes nothing. */
export function renameGroup(id: string, name: string): Promise<LibraryGroup[]> {
  return groups.inTurn(async () => {
    const all = await readGroups();
    const group = all.find((each) => each.id === id);
    // An unknown id writes nothing and still answers the list.
    if (group) {
      group.name = name?.trim() || group.name;
      await writeGroups(all);
    }
    return sorted(all);
  });
}

/** The group's items stay in the library, without a group. */
export async function removeGroup(id: string): Promise<true> {
  // This turn ends before the library's begins, so neither store waits inside the other's turn.
  await groups.inTurn(async () => writeGroups((await readGroups()).filter((group) => group.id !== id)));
  await withDb(async () => {
    const items = await readDb();
    const members = items.filter((item) => item.groupId === id);
    for (const item of members) delete item.groupId;
    // Without members the library file isn't written.
    if (members.length > 0) await writeDb(items);
  });
  return true;
}

function sorted(all: LibraryGroup[]): LibraryGroup[] {
  // Sorts a copy, and groups of equal order keep their order in the file.
  return all.toSorted((a, b) => a.order - b.order);
}
