/*
 * Asks for a group's name in a small form. The text is local until it is saved; then the dialog
 * closes itself and passes the trimmed name to its parent, which does the renaming.
 */
import { useState } from "react";
import { Button } from "../shell/controls/Button.tsx";
import { Modal, ModalButtons } from "../shell/controls/Modal.tsx";
import { TextField } from "../shell/controls/TextField.tsx";
import { useI18n } from "../shell/i18n.ts";
import styles from "./GroupNameDialog.module.css";

interface GroupNameDialogProps {
  name: string;
  onSave: (name: string) => void;
  onClose: () => void;
}

export function GroupNameDialog({ name, onSave, onClose }: GroupNameDialogProps) {
  const { t } = useI18n();
  // The given name is only the starting value: a new one passed in while the dialog is open
  // doesn't replace what was typed.
  const [text, setText] = useState(name);
  const trimmed = text.trim();
  const save = () => {
    // A name of nothing but blanks is never passed on, however the form gets submitted.
    if (!trimmed) return;
    // Closes before saving and doesn't wait for the outcome, so a failure has to be shown
    // elsewhere.
    onClose();
    onSave(trimmed);
  };
  return (
    <Modal title={t("library.groupNameTitle")} onClose={onClose} hideClose>
      <form
        onSubmit={(event) => {
          // Without this the browser would send the form itself and load the page anew.
          event.preventDefault();
          save();
        }}
      >
        <TextField
          autoFocus
          className={styles.field}
          aria-label={t("library.groupNameTitle")}
          value={text}
          onChange={setText}
          onFocus={(event) => event.target.select()}
        />
        <ModalButtons>
          <Button onClick={onClose}>{t("library.cancel")}</Button>
          <Button kind="primary" type="submit" disabled={!trimmed}>
            {t("library.save")}
          </Button>
        </ModalButtons>
      </form>
    </Modal>
  );
}
