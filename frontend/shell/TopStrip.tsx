import type { ReactNode } from "react";
import { talvo } from "../../bridge/talvo.ts";
import { useI18n } from "./i18n.ts";
import styles from "./TopStrip.module.css";

/** Whether windows come without the system's title bar, so that pages draw their top edge themselves. */
export const ownTitleBar = globalThis.desktop.values.ownTitleBar === true;

/** By this strip the window is moved, where the system draws no title bar. */
export function TopStrip({ height, children }: { height: number; children?: ReactNode }) {
  if (!ownTitleBar) return null;
  return (
    <div className={styles.strip} style={{ height }}>
      {children}
    </div>
  );
}

/** Windows has no buttons of its own over such a window; macOS does. */
export function WinControls() {
  const { t } = useI18n();
  if (talvo.platform !== "win32") return null;
  const buttons = [
    { name: "close", act: talvo.win.close, sign: "M3.4 3.4l5.2 5.2M8.6 3.4L3.4 8.6" },
    { name: "minimize", act: talvo.win.minimize, sign: "M2.6 6h6.8" },
    { name: "maximize", act: talvo.win.maximizeToggle, sign: "M3.4 3.4h5.2v5.2H3.4z" },
  ] as const;
  return (
    <div className={styles.controls}>
      {buttons.map(({ name, act, sign }) => (
        <button
          key={name}
          type="button"
          data-name={name}
          title={t(`wctl.${name}`)}
          aria-label={t(`wctl.${name}`)}
          onClick={() => act().catch(() => {})}
        >
          <svg viewBox="0 0 12 12" width="8" height="8" aria-hidden="true">
            <path d={sign} />
          </svg>
        </button>
      ))}
    </div>
  );
}
