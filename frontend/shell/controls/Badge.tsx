/*
 * Draws its children in a span that combines the shared badge style, the style of its `kind` and
 * the caller's class.
 */
import type { ReactNode } from "react";
import styles from "./Badge.module.css";
import { classes } from "./classes.ts";

interface BadgeProps {
  /** "picture" lies on a picture. */
  kind?: "plain" | "accent" | "good" | "warn" | "bad" | "picture";
  className?: string;
  children: ReactNode;
}

export function Badge({ kind = "plain", className, children }: BadgeProps) {
  return <span className={classes(styles.badge, styles[kind], className)}>{children}</span>;
}
