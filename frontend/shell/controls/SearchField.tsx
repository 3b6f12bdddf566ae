/*
 * Wraps `TextField` as a search box whose text belongs to the caller: typing and clearing both go
 * out through `onChange`. The clear button is drawn only while there is text.
 */
import { useRef } from "react";
import { useI18n } from "../i18n.ts";
import { IconButton } from "./IconButton.tsx";
import styles from "./SearchField.module.css";
import { TextField } from "./TextField.tsx";

interface SearchFieldProps {
  value: string;
  onChange: (text: string) => void;
  /** Says what is searched; also the accessible name. */
  placeholder: string;
  className?: string;
}

export function SearchField({ value, onChange, placeholder, className }: SearchFieldProps) {
  const { t } = useI18n();
  const input = useRef<HTMLInputElement>(null);
  // Once the caller takes the empty text, the pressed button disappears; moving the focus to the
  // input keeps it from being lost and lets typing go on.
  const clear = () => {
    onChange("");
    input.current?.focus();
  };
  return (
    <TextField
      ref={input}
      type="search"
      icon="search"
      className={className}
      value={value}
      onChange={onChange}
      placeholder={placeholder}
      aria-label={placeholder}
    >
      {value && (
        <IconButton
          className={styles.clear}
          icon="close"
          size="s"
          label={t("misc.clearSearch")}
          onClick={clear}
        />
      )}
    </TextField>
  );
}
