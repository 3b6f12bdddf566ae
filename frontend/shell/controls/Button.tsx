import type { ComponentProps } from "react";
import styles from "./Button.module.css";
import { classes } from "./classes.ts";
import { Icon, type IconName } from "./Icon.tsx";
import { Spinner } from "./Spinner.tsx";

interface ButtonProps extends ComponentProps<"button"> {
  /**
   * "primary" is the one next step of a view, "plain" any other, "quiet" a tool in a row of tools.
   * "danger" asks for something that can't be undone, "dangerFill" confirms it in a dialog.
   */
  kind?: "primary" | "plain" | "quiet" | "danger" | "dangerFill";
  size?: "s" | "m" | "l";
  icon?: IconName;
  /** Makes it a toggle that shows this state. */
  pressed?: boolean;
  /** Work that it started goes on: it turns a wheel and takes no clicks, but keeps the focus. */
  busy?: boolean;
}

export function Button({
  kind = "plain",
  size = "m",
  icon,
  pressed,
  busy = false,
  className,
  onClick,
  children,
  ...rest
}: ButtonProps) {
  return (
    <button
      type="button"
      {...rest}
      className={classes(styles.button, styles[kind], styles[size], className)}
      aria-pressed={pressed}
      aria-busy={busy || undefined}
      aria-disabled={busy || undefined}
      onClick={busy ? (event) => event.preventDefault() : onClick}
    >
      {busy ? <Spinner /> : icon && <Icon name={icon} />}
      {children}
    </button>
  );
}
