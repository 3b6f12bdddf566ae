import type { ComponentProps } from "react";
import { classes } from "./classes.ts";
import { Icon, type IconName } from "./Icon.tsx";
import styles from "./IconButton.module.css";
import { Spinner } from "./Spinner.tsx";

interface IconButtonProps extends Omit<ComponentProps<"button">, "children"> {
  icon: IconName;
  /** What it does: its accessible name, and its tooltip unless `title` says more. */
  label: string;
  size?: "s" | "m";
  /** Makes it a toggle that shows this state. */
  pressed?: boolean;
  /** It sets the learner's own mark, such as a star: pressed, it shows in ink and not sunken. */
  mark?: boolean;
  busy?: boolean;
}

export function IconButton({
  icon,
  label,
  size = "m",
  pressed,
  mark = false,
  busy = false,
  className,
  onClick,
  ...rest
}: IconButtonProps) {
  return (
    <button
      type="button"
      title={label}
      {...rest}
      className={classes(styles.button, size === "s" && styles.s, mark && styles.mark, className)}
      aria-label={label}
      aria-pressed={pressed}
      aria-busy={busy || undefined}
      aria-disabled={busy || undefined}
      onClick={busy ? (event) => event.preventDefault() : onClick}
    >
      {busy ? <Spinner /> : <Icon name={icon} size={size === "s" ? 16 : 18} />}
    </button>
  );
}
