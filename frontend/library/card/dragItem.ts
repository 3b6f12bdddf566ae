import { useStore } from "zustand";
import { createStore } from "zustand/vanilla";
import type { LibraryItem } from "../../../common/library.ts";

/** The item whose card is being dragged: it tells a card from files that are dragged in from outside. */
const dragged = createStore<LibraryItem | null>(() => null);

export const getDragItem = dragged.getState;
export const setDragItem = (item: LibraryItem | null) => dragged.setState(item, true);
export const useDragItem = () => useStore(dragged);
