/*
 * Gives a card the handlers for being dragged and for taking a drop, and the state to show both.
 * The dragged item travels through the store of `dragItem.ts`: targets read it there and ignore a
 * drag that left it empty. The end of the drag or the unmounting of the card, whichever comes
 * first, removes the picture and empties the store.
 */
import { type DragEvent, useEffect, useRef, useState } from "react";
import type { LibraryItem } from "../../../common/library.ts";
import { getDragItem, setDragItem } from "./dragItem.ts";

const DRAG_SCALE = 0.5;

/** Lets a card be dragged, and another card be dropped on it. Spread `source` and `target` on the card. */
export function useCardDrag(
  item: LibraryItem,
  onReorderDrop?: (draggedId: string, targetId: string) => void,
) {
  const [dragging, setDragging] = useState(false);
  const [over, setOver] = useState(false);
  const stop = useRef<(() => void) | null>(null);
  // A card that leaves the page in mid-drag gets no end of it.
  useEffect(() => () => stop.current?.(), []);

  const source = {
    onDragStart: ({ currentTarget, dataTransfer }: DragEvent<HTMLElement>) => {
      const picture = dragPicture(currentTarget);
      document.body.append(picture);
      // The picture must already be in the document, or its offset sizes would be 0. Half of each
      // puts the pointer at its centre.
      dataTransfer.setDragImage(picture, picture.offsetWidth / 2, picture.offsetHeight / 2);
      dataTransfer.setData("text/plain", item.id);
      dataTransfer.effectAllowed = "move";
      setDragItem(item);
      setDragging(true);
      stop.current = () => {
        // Cleared first, so that an unmount after the drag's end finds nothing to do and can't
        // wipe the item of a newer drag.
        stop.current = null;
        picture.remove();
        setDragItem(null);
      };
    },
    onDragEnd: () => {
      stop.current?.();
      setDragging(false);
      setOver(false);
    },
  };

  const target = {
    onDragOver: (event: DragEvent<HTMLElement>) => {
      const dragged = getDragItem();
      if (!dragged || dragged.id === item.id) return;
      // Without this the browser allows no drop here. A card returns earlier for itself, so it is
      // no target of its own.
      event.preventDefault();
      event.dataTransfer.dropEffect = "move";
      setOver(true);
    },
    onDragLeave: ({ currentTarget, relatedTarget }: DragEvent<HTMLElement>) => {
      // The event also comes when the pointer moves onto a child of the card, which mustn't end
      // the highlight.
      if (!currentTarget.contains(relatedTarget as Node | null)) setOver(false);
    },
    onDrop: (event: DragEvent<HTMLElement>) => {
      const dragged = getDragItem();
      if (!dragged) return;
      event.preventDefault();
      event.stopPropagation();
      setOver(false);
      if (dragged.id !== item.id) onReorderDrop?.(dragged.id, item.id);
    },
  };

  return { dragging, over, source, target: onReorderDrop ? target : undefined };
}

/** A small copy of the card, outside the window: the browser photographs it. */
function dragPicture(card: HTMLElement): HTMLElement {
  const { width, height } = card.getBoundingClientRect();
  const copy = card.cloneNode(true) as HTMLElement;
  // Scaling doesn't change the layout: a card 300 px wide is laid out at 300 and drawn at 150, the
  // width of the holder.
  Object.assign(copy.style, {
    width: `${width}px`,
    margin: "0",
    opacity: "1",
    transform: `scale(${DRAG_SCALE})`,
    transformOrigin: "0 0",
  });
  const holder = document.createElement("div");
  holder.inert = true;
  Object.assign(holder.style, {
    position: "fixed",
    top: "-9999px",
    left: "0",
    width: `${width * DRAG_SCALE}px`,
    height: `${height * DRAG_SCALE}px`,
    overflow: "hidden",
  });
  holder.append(copy);
  return holder;
}
