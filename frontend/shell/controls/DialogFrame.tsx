import { type CSSProperties, type ReactNode, useRef } from "react";
import { classes } from "./classes.ts";
import styles from "./DialogFrame.module.css";
import { useEscape } from "./escape.ts";
import { keepFocusInside, useDialogFocus } from "./focus.ts";
import { Portal } from "./Portal.tsx";

interface DialogFrameProps {
  /** The accessible name, or the id of the element that holds it. */
  label?: string;
  labelledBy?: string;
  /** Asked for by Escape or a press beside the panel. The caller stops showing the dialog. */
  onClose: () => void;
  /** Escape then closes neither this dialog nor what lies beneath it. */
  ignoreEscape?: boolean;
  /** Its place among what floats, which `base.css` lists. */
  layer?: "settings" | "dialog" | "terms";
  className?: string;
  style?: CSSProperties;
  children: ReactNode;
}

/**
 * What every dialog has: a panel on a shade over the window, which keeps the focus and every key to itself.
 * For a question or a short form, `Modal` adds the title and the close button.
 */
export function DialogFrame({
  label,
  labelledBy,
  onClose,
  ignoreEscape = false,
  layer = "dialog",
  className,
  style,
  children,
}: DialogFrameProps) {
  const panel = useRef<HTMLDivElement>(null);
  useEscape(ignoreEscape ? () => {} : onClose);
  useDialogFocus(panel);
  return (
    <Portal>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keyboard has Escape or a close button */}
      <div
        className={styles.shade}
        style={{ zIndex: `var(--z-${layer})` }}
        onMouseDown={(event) => {
          if (event.target !== event.currentTarget) return;
          // The press would take the focus away again that the closing dialog gives back.
          event.preventDefault();
          onClose();
        }}
      >
        <div
          ref={panel}
          role="dialog"
          aria-modal="true"
          aria-label={label}
          aria-labelledby={labelledBy}
          tabIndex={-1}
          className={classes(styles.panel, className)}
          style={style}
          onKeyDown={(event) => {
            keepFocusInside(event);
            event.stopPropagation();
          }}
        >
          {children}
        </div>
      </div>
    </Portal>
  );
}
