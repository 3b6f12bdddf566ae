import type { ReactNode } from "react";
import { Portal } from "./Portal.tsx";
import styles from "./Toast.module.css";

interface ToastProps {
  /** What was just done. */
  children: ReactNode;
  /** A way back, as a rule. */
  action?: string;
  onAction?: () => void;
}

/** A short message at the foot of the window; the caller takes it away after a few seconds. */
export function Toast({ children, action, onAction }: ToastProps) {
  return (
    <Portal>
      <div role="status" className={styles.toast}>
        {children}
        {action && (
          <button type="button" className={styles.action} onClick={onAction}>
            {action}
          </button>
        )}
      </div>
    </Portal>
  );
}
