/*
 * Draws a bar filled to a share of its width, or a waiting style when no value is given.
 */
import { classes } from "./classes.ts";
import styles from "./Progress.module.css";

interface ProgressProps {
  /** From 0 to 1; left out while nobody knows. */
  value?: number;
  /** The accessible name: what is under way. */
  label: string;
  className?: string;
}

export function Progress({ value, label, className }: ProgressProps) {
  // Clamped before rounding: 0.426 gives 43, 1.2 gives 100 and -0.1 gives 0. A value of 0 is a
  // known state, unlike undefined.
  const percent = value === undefined ? undefined : Math.round(Math.min(Math.max(value, 0), 1) * 100);
  return (
    <span
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      className={classes(styles.progress, percent === undefined && styles.waiting, className)}
    >
      <span className={styles.bar} style={percent === undefined ? undefined : { width: `${percent}%` }} />
    </span>
  );
}
