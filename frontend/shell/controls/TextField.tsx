/*
 * Shows a controlled text input in a frame that can also hold an icon, a spinner and the caller's
 * own children, with an error message below it. `className` and `style` go to the outermost span,
 * while the remaining props go to the input itself. Since `rest` is spread after `type` but before
 * `value` and `onChange`, a caller can change the type but can't replace the controlled pair.
 */
import { type ComponentProps, useId } from "react";
import { classes } from "./classes.ts";
import { Icon, type IconName } from "./Icon.tsx";
import { Spinner } from "./Spinner.tsx";
import styles from "./TextField.module.css";

/**
 * `onChange` hands over the text, not the event, so the native pair is taken out before it is
 * declared anew.
 */
interface TextFieldProps extends Omit<ComponentProps<"input">, "value" | "onChange"> {
  value: string;
  onChange: (text: string) => void;
  icon?: IconName;
  /** What is wrong with the text, in words. */
  error?: string;
  busy?: boolean;
}

/** A line of text. Name it by a `<label>`, `aria-label` or `aria-labelledby`. */
export function TextField({
  value,
  onChange,
  icon,
  error,
  busy,
  className,
  style,
  children,
  ...rest
}: TextFieldProps) {
  // Ties the input to its message for screen readers. The input refers to this id only while there
  // is an error, because the message isn't rendered otherwise; an empty `error` counts as none.
  const errorId = useId();
  return (
    <span className={classes(styles.root, className)} style={style}>
      <span className={classes(styles.field, error && styles.bad)}>
        {icon && <Icon name={icon} />}
        <input
          type="text"
          {...rest}
          value={value}
          aria-invalid={error ? true : undefined}
          aria-describedby={error ? errorId : undefined}
          onChange={(event) => onChange(event.target.value)}
        />
        {busy && <Spinner />}
        {children}
      </span>
      {error && (
        <span id={errorId} role="alert" className={styles.error}>
          {error}
        </span>
      )}
    </span>
  );
}
