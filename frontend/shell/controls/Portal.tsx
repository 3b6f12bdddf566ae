import type { ReactNode, SyntheticEvent } from "react";
import { createPortal } from "react-dom";

/**
 * Draws what floats above the page at the end of the document, where nothing cuts it off. React would hand
 * its pointer events on to the component that opened it (a click in a card's dialog would also open the card):
 * they end here.
 */
export function Portal({ children }: { children: ReactNode }) {
  return createPortal(
    <div style={{ display: "contents" }} {...sealed}>
      {children}
    </div>,
    document.body,
  );
}

const stop = (event: SyntheticEvent) => event.stopPropagation();

const sealed = {
  onClick: stop,
  onDoubleClick: stop,
  onContextMenu: stop,
  onMouseDown: stop,
  onPointerDown: stop,
  onWheel: stop,
  onDragStart: stop,
};
