import type { ReactNode } from "react";
import styles from "./KeyCap.module.css";

/** A key of the keyboard, beside the action that it stands for. */
export function KeyCap({ children }: { children: ReactNode }) {
  return <kbd className={styles.key}>{children}</kbd>;
}
