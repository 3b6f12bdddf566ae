import { useEffect } from "react";
import { talvo } from "../../bridge/talvo.ts";
import { ownTitleBar } from "./TopStrip.tsx";

/** The corner in which macOS draws a window's buttons. */
const CORNER = { width: 130, height: 44 };

/** Over a subtitle list the system's buttons show only while the pointer is in their corner. */
export function useHiddenWindowButtons(listShows: boolean): void {
  useEffect(() => {
    if (!listShows || !ownTitleBar || talvo.platform !== "darwin") return;
    let visible = true;
    const show = (wanted: boolean) => {
      if (wanted === visible) return;
      visible = wanted;
      talvo.win.setTrafficLights(wanted).catch(() => {});
    };
    const onMove = ({ clientX, clientY }: MouseEvent) =>
      show(clientX <= CORNER.width && clientY <= CORNER.height);

    show(false);
    window.addEventListener("mousemove", onMove);
    return () => {
      window.removeEventListener("mousemove", onMove);
      visible = false;
      show(true);
    };
  }, [listShows]);
}
