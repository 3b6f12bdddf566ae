import { type PointerEvent, useRef } from "react";
import { useI18n } from "../shell/i18n.ts";
import { useStore } from "../shell/store.tsx";
import styles from "./TheaterResizeHandle.module.css";
import { setTheaterWidth } from "./theaterWidth.ts";

/** The corner of the picture that sets its width in theater mode. It stands inside the stage. */
export function TheaterResizeHandle() {
  const { t } = useI18n();
  const theater = useStore((state) => state.theater);
  const drag = useRef<{ stage: Element; fraction: number } | null>(null);
  if (!theater) return null;

  const start = (event: PointerEvent<HTMLElement>) => {
    const stage = event.currentTarget.closest("[data-stage]");
    if (!stage) return;
    event.preventDefault();
    event.stopPropagation();
    event.currentTarget.setPointerCapture(event.pointerId);
    drag.current = { stage, fraction: 1 };
  };

  // The picture follows the pointer at once; the preference changes when it is let go.
  const move = (event: PointerEvent) => {
    if (!drag.current) return;
    const fraction = draggedFraction(drag.current.stage.getBoundingClientRect(), event.clientX);
    drag.current.fraction = fraction;
    document.documentElement.style.setProperty("--theater-w", String(fraction));
  };

  const end = () => {
    if (drag.current) setTheaterWidth(drag.current.fraction);
    drag.current = null;
  };

  return (
    <button
      type="button"
      tabIndex={-1}
      className={styles.handle}
      title={t("player.theaterResize")}
      onPointerDown={start}
      onPointerMove={move}
      onPointerUp={end}
      onPointerCancel={end}
    >
      <svg width={12} height={12} viewBox="0 0 12 12" aria-hidden="true">
        <path d="M11 3 3 11M11 7.5 7.5 11" />
      </svg>
    </button>
  );
}

/** The picture stays centred, so it grows on both sides of its middle. */
function draggedFraction(stage: DOMRect, pointerX: number): number {
  const middle = stage.left + stage.width / 2;
  const fraction = (Math.abs(pointerX - middle) * 2) / (window.innerWidth || 1);
  return Math.min(1, Math.max(0.3, fraction));
}
