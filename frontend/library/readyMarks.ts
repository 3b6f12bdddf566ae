import { useEffect } from "react";
import { useShallow } from "zustand/react/shallow";
import type { LibraryItem } from "../../common/library.ts";
import { useStore } from "../shell/store.tsx";
import { useSubtitleDoneNotice } from "./subtitleDoneNotice.ts";

/** While the notices are off, nothing may wait for the moment they are switched on again. */
export function useReadyMarks(): void {
  const noticesOn = useSubtitleDoneNotice();
  const updateMany = useStore((state) => state.updateManyInLibrary);
  const marked = useStore(
    useShallow((state) => (noticesOn ? [] : state.library.filter(hasReadyMark).map((item) => item.id))),
  );
  useEffect(() => {
    // What a failure leaves is tried again with the next change.
    updateMany(marked, { subtitleReadyAt: 0, translateReadyAt: 0 }).catch(() => {});
  }, [marked, updateMany]);
}

function hasReadyMark(item: LibraryItem): boolean {
  return Boolean(item.subtitleReadyAt || item.translateReadyAt);
}
