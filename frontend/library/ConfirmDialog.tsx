import { Button } from "../shell/controls/Button.tsx";
import { Modal, ModalButtons } from "../shell/controls/Modal.tsx";
import { useI18n } from "../shell/i18n.ts";
import styles from "./ConfirmDialog.module.css";

interface ConfirmDialogProps {
  title: string;
  /** What will happen, and what won't. */
  body: string;
  /** Names of the files that it is about. */
  files?: string[];
  /** The button that goes ahead. */
  action: string;
  onConfirm: () => void;
  onClose: () => void;
}

/** Asks before something that can't be undone. */
export function ConfirmDialog({ title, body, files = [], action, onConfirm, onClose }: ConfirmDialogProps) {
  const { t } = useI18n();
  return (
    <Modal title={title} onClose={onClose} hideClose>
      <p>{body}</p>
      {files.length > 0 && (
        <ul className={styles.files}>
          {files.map((file) => (
            <li key={file}>{file}</li>
          ))}
        </ul>
      )}
      <ModalButtons>
        <Button autoFocus onClick={onClose}>
          {t("library.cancel")}
        </Button>
        <Button
          kind="dangerFill"
          onClick={() => {
            onClose();
            onConfirm();
          }}
        >
          {action}
        </Button>
      </ModalButtons>
    </Modal>
  );
}
