import { useEffect, useMemo, useRef, useState } from "react";
import type { LibraryItem } from "../../common/library.ts";

/** The items that the learner picked to do something with all at once. */
export interface Selection {
  selecting: boolean;
  has(item: LibraryItem): boolean;
  /** In the library's order. */
  ids: string[];
  start(): void;
  /** Also forgets what was selected. */
  stop(): void;
  selectAll(items: LibraryItem[]): void;
  clear(): void;
  /** Selects or deselects an item; until the button is released, `paintOver` does the same to others. */
  paintFrom(item: LibraryItem): void;
  paintOver(item: LibraryItem): void;
}

export function useSelection(library: LibraryItem[], startsOn: boolean): Selection {
  const [selecting, setSelecting] = useState(startsOn);
  const [selected, setSelected] = useState<ReadonlySet<string>>(NOTHING);
  const paint = useRef<"add" | "remove" | null>(null);

  // An item may be removed while it is selected.
  const ids = useMemo(
    () => (selected.size ? library.map(({ id }) => id).filter((id) => selected.has(id)) : []),
    [library, selected],
  );

  useEffect(() => {
    if (!selecting) return;
    const release = () => {
      paint.current = null;
    };
    window.addEventListener("pointerup", release);
    return () => window.removeEventListener("pointerup", release);
  }, [selecting]);

  const paintOver = ({ id }: LibraryItem) => {
    const { current: mode } = paint;
    if (!mode) return;
    setSelected((before) => {
      const after = new Set(before);
      if (mode === "add") after.add(id);
      else after.delete(id);
      return after;
    });
  };

  return {
    selecting,
    has: ({ id }) => selected.has(id),
    ids,
    start: () => setSelecting(true),
    stop: () => {
      setSelecting(false);
      setSelected(NOTHING);
    },
    selectAll: (items) => setSelected((before) => new Set([...before, ...items.map(({ id }) => id)])),
    clear: () => setSelected(NOTHING),
    paintFrom: (item) => {
      paint.current = selected.has(item.id) ? "remove" : "add";
      paintOver(item);
    },
    paintOver,
  };
}

const NOTHING: ReadonlySet<string> = new Set();
