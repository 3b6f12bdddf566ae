/*
 * Lays out one setting: title and optional hint on one side, the control on the other.
 */
import type { ReactNode } from "react";
import styles from "./SettingRow.module.css";

interface SettingRowProps {
  title: string;
  /**
   * Without it, or when empty, no paragraph is drawn.
   */
  hint?: string;
  /** The control; name it with the row's title. */
  children?: ReactNode;
}

export function SettingRow({ title, hint, children }: SettingRowProps) {
  return (
    <div className={styles.row}>
      <div className={styles.text}>
        <h3>{title}</h3>
        {hint && <p>{hint}</p>}
      </div>
      {children}
    </div>
  );
}
