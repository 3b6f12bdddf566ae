import { type ReactNode, useId, useRef } from "react";
import { useI18n } from "../i18n.ts";
import { useEscape } from "./escape.ts";
import { keepFocusInside, useDialogFocus } from "./focus.ts";
import { IconButton } from "./IconButton.tsx";
import styles from "./Modal.module.css";
import { Portal } from "./Portal.tsx";

interface ModalProps {
  title: ReactNode;
  children?: ReactNode;
  /** Asked for by Escape, a press beside the panel or the close button. The caller stops showing the dialog. */
  onClose: () => void;
  width?: number;
  /** For dialogs whose buttons already say how to leave. */
  hideClose?: boolean;
}

export function Modal({ title, children, onClose, width = 360, hideClose = false }: ModalProps) {
  const { t } = useI18n();
  const titleId = useId();
  const panel = useRef<HTMLDivElement>(null);
  useEscape(onClose);
  useDialogFocus(panel);
  return (
    <Portal>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keyboard closes the dialog by Escape */}
      <div
        className={styles.shade}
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
          aria-labelledby={titleId}
          tabIndex={-1}
          className={styles.panel}
          style={{ width }}
          onKeyDown={(event) => {
            keepFocusInside(event);
            event.stopPropagation();
          }}
        >
          <header className={styles.head}>
            <h2 id={titleId}>{title}</h2>
            {!hideClose && (
              <IconButton
                className={styles.close}
                icon="close"
                size="s"
                label={t("misc.close")}
                onClick={onClose}
              />
            )}
          </header>
          {children}
        </div>
      </div>
    </Portal>
  );
}

/** The row of buttons at the foot of a dialog; the one that goes ahead stands last. */
export function ModalButtons({ children }: { children: ReactNode }) {
  return <footer className={styles.buttons}>{children}</footer>;
}
