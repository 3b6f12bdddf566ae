/*
 * Draws a choice as native radio buttons inside labels, so the browser supplies the keyboard
 * handling. The caller holds the value: a change is only reported, and the checked segment follows
 * `value`.
 */
import { useId } from "react";
import { classes } from "./classes.ts";
import styles from "./Segments.module.css";

interface SegmentsProps<Value extends string> {
  value: Value;
  onChange: (value: Value) => void;
  options: readonly { value: Value; label: string; disabled?: boolean }[];
  /** The accessible name of the choice. */
  label: string;
  className?: string;
}

/** One choice of a few that fit side by side. */
export function Segments<Value extends string>({
  value,
  onChange,
  options,
  label,
  className,
}: SegmentsProps<Value>) {
  // The shared name makes the radios one group. An id for each instance keeps two such choices on
  // a page from unchecking each other.
  const name = useId();
  return (
    <div role="radiogroup" aria-label={label} className={classes(styles.segments, className)}>
      {options.map((option) => (
        <label key={option.value} className={styles.segment} data-label={option.label}>
          <input
            type="radio"
            name={name}
            checked={option.value === value}
            disabled={option.disabled}
            onChange={() => onChange(option.value)}
          />
          {option.label}
        </label>
      ))}
    </div>
  );
}
