import { preference, switchPreference } from "../shell/preference.ts";
import { SIMPLE_SORTS, type SortKey } from "./sorting.ts";

const sort = preference<SortKey>(
  "lib.sort",
  (stored) => SIMPLE_SORTS.find((key) => key === stored) ?? "added",
);
/** Ids of library items, those of removed items among them. */
const manualOrder = preference<string[]>("lib.manualOrder", readIds, JSON.stringify);
const showUngrouped = switchPreference("lib.showUngrouped", true);
const showManualInAuto = switchPreference("lib.showManualInAuto", true);

export const getChosenSort = sort.get;
export const setChosenSort = sort.set;
export const useManualOrder = manualOrder.use;
export const setManualOrder = manualOrder.set;
export const useShowUngrouped = showUngrouped.use;
/** Whether the learner's groups also show while the library is grouped by source. */
export const useShowManualInAuto = showManualInAuto.use;

function readIds(stored: string | null): string[] {
  try {
    const ids: unknown = JSON.parse(stored ?? "[]");
    return Array.isArray(ids) ? ids.filter((id) => typeof id === "string") : [];
  } catch {
    return [];
  }
}
