import type { ReactNode } from "react";
import { classes } from "./classes.ts";
import { Icon, type IconName } from "./Icon.tsx";
import styles from "./Notice.module.css";

interface NoticeProps {
  kind?: "info" | "success" | "warning" | "error";
  /** What happened. */
  children: ReactNode;
  /** The one next step: its text and what it does. */
  action?: string;
  onAction?: () => void;
}

/** A message within a page, for as long as it holds. */
export function Notice({ kind = "info", children, action, onAction }: NoticeProps) {
  return (
    <div role={kind === "error" ? "alert" : "status"} className={classes(styles.notice, styles[kind])}>
      <Icon name={kind satisfies IconName} />
      <div className={styles.text}>{children}</div>
      {action && (
        <button type="button" className={styles.action} onClick={onAction}>
          {action}
        </button>
      )}
    </div>
  );
}
