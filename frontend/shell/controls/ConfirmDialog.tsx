import { flushSync } from "react-dom";
import { useI18n } from "../i18n.ts";
import { Button } from "./Button.tsx";
import styles from "./ConfirmDialog.module.css";
import { Modal, ModalButtons } from "./Modal.tsx";

interface ConfirmDialogProps {
  title: string;
  /** What will happen, and what won't. */
  body?: string;
  /** Names of the files that it is about. */
  files?: string[];
  /** The button that goes ahead, and the one that doesn't. */
  action: string;
  keep?: string;
  onConfirm: () => void;
  onClose: () => void;
}

/** Asks before something that can't be undone. */
export function ConfirmDialog(props: ConfirmDialogProps) {
  const { title, body, files = [], action, keep, onConfirm, onClose } = props;
  const { t } = useI18n();
  return (
    <Modal title={title} onClose={onClose} hideClose>
      {body && <p>{body}</p>}
      {files.length > 0 && (
        <ul className={styles.files}>
          {files.map((file) => (
            <li key={file}>{file}</li>
          ))}
        </ul>
      )}
      <ModalButtons>
        <Button autoFocus onClick={onClose}>
          {keep ?? t("library.cancel")}
        </Button>
        <Button
          kind="dangerFill"
          onClick={() => {
            // One after the other, so that the focus first finds its way back to where it was.
            flushSync(onClose);
            onConfirm();
          }}
        >
          {action}
        </Button>
      </ModalButtons>
    </Modal>
  );
}
