import { createContext, type ReactNode, useContext } from "react";
import { createPortal } from "react-dom";

/** Where the materials page takes in the tools of the screen that it shows. */
export const HeaderPlace = createContext<HTMLElement | null>(null);

/** Puts a screen's own tools beside the tabs above it. */
export function HeaderTools({ children }: { children: ReactNode }) {
  const place = useContext(HeaderPlace);
  return place && createPortal(children, place);
}
