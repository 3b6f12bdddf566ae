/*
 * Wraps a native range input as a controlled slider that deals in numbers instead of events. The
 * caller owns the value: a drag calls `onChange` with the new number, and the thumb stays there
 * once that number comes back as `value`. The filled part reaches the stylesheet as `--share`,
 * from 0 to 1.
 */
import type { ComponentProps, CSSProperties } from "react";
import { classes } from "./classes.ts";
import styles from "./Slider.module.css";

/**
 * The native `value` and `onChange` are left out so that they can be declared again for plain
 * numbers; the other input props, such as `disabled`, pass through `rest`.
 */
interface SliderProps extends Omit<ComponentProps<"input">, "value" | "onChange"> {
  value: number;
  onChange: (value: number) => void;
  min?: number;
  max?: number;
  /** The accessible name. */
  label: string;
  /** The value in words, such as "85%", for those who hear it. */
  valueText?: string;
}

export function Slider({
  value,
  onChange,
  min = 0,
  max = 100,
  label,
  valueText,
  className,
  ...rest
}: SliderProps) {
  // With 30 between 0 and 100 this is 0.3. An empty or reversed range gives 0 instead of a
  // division by zero. A value outside the range, such as 120, gives 1.2 here and is cut to 1 where
  // the style is set.
  const share = max > min ? (value - min) / (max - min) : 0;
  return (
    <input
      {...rest}
      type="range"
      className={classes(styles.slider, className)}
      style={{ "--share": Math.min(Math.max(share, 0), 1) } as CSSProperties}
      value={value}
      min={min}
      max={max}
      aria-label={label}
      aria-valuetext={valueText}
      onChange={(event) => onChange(event.target.valueAsNumber)}
    />
  );
}
