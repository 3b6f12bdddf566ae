/*
 * Listens on the whole document for dragged files and hands a drop to the caller. `dragover` turns
 * the returned flag on, and leaving the window, dropping, ending the drag or pressing the pointer
 * turns it off. Drags without files, such as selected text, are left to the browser.
 */
import { useEffect, useEffectEvent, useState } from "react";

/** Takes files that are dropped anywhere on the page. Answers whether some are being dragged over it. */
export function useFileDrop(onDrop: (transfer: DataTransfer) => void): boolean {
  const [dragging, setDragging] = useState(false);
  // Lets the listeners be attached just once and still call the `onDrop` of the latest render.
  const take = useEffectEvent(onDrop);

  useEffect(() => {
    const hide = () => setDragging(false);
    const onDragOver = (event: DragEvent) => {
      if (!event.dataTransfer?.types.includes("Files")) return;
      // Without this the browser doesn't allow a drop here.
      event.preventDefault();
      event.dataTransfer.dropEffect = "copy";
      setDragging(true);
    };
    const onDragLeave = (event: DragEvent) => {
      // Without an element to go to, it left the window.
      if (!event.relatedTarget) hide();
    };
    const onFileDrop = (event: DragEvent) => {
      hide();
      if (!event.dataTransfer?.types.includes("Files")) return;
      // Keeps the browser from opening the dropped file itself.
      event.preventDefault();
      take(event.dataTransfer);
    };
    document.addEventListener("dragover", onDragOver);
    document.addEventListener("dragleave", onDragLeave);
    document.addEventListener("drop", onFileDrop);
    document.addEventListener("dragend", hide);
    document.addEventListener("pointerdown", hide);
    return () => {
      document.removeEventListener("dragover", onDragOver);
      document.removeEventListener("dragleave", onDragLeave);
      document.removeEventListener("drop", onFileDrop);
      document.removeEventListener("dragend", hide);
      document.removeEventListener("pointerdown", hide);
    };
  }, []);
  return dragging;
}
