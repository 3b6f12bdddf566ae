import { type ReactNode, useId } from "react";
import { useI18n } from "../i18n.ts";
import { DialogFrame } from "./DialogFrame.tsx";
import { IconButton } from "./IconButton.tsx";
import styles from "./Modal.module.css";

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
  return (
    <DialogFrame labelledBy={titleId} onClose={onClose} className={styles.panel} style={{ width }}>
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
    </DialogFrame>
  );
}

/** The row of buttons at the foot of a dialog; the one that goes ahead stands last. */
export function ModalButtons({ children }: { children: ReactNode }) {
  return <footer className={styles.buttons}>{children}</footer>;
}
