import type { ReactNode } from "react";
import styles from "./Checkbox.module.css";
import { Icon } from "./Icon.tsx";

interface CheckboxProps {
  checked: boolean;
  onChange: (checked: boolean) => void;
  /** Some of what it stands for is chosen, and some isn't. */
  mixed?: boolean;
  disabled?: boolean;
  /** The accessible name of a box without a text beside it. */
  label?: string;
  children?: ReactNode;
}

export function Checkbox({ checked, onChange, mixed = false, disabled, label, children }: CheckboxProps) {
  return (
    <label className={styles.checkbox}>
      <span className={styles.box}>
        <input
          type="checkbox"
          ref={(input) => {
            if (input) input.indeterminate = mixed;
          }}
          checked={checked}
          disabled={disabled}
          aria-label={label}
          onChange={(event) => onChange(event.target.checked)}
        />
        <Icon name={mixed ? "minus" : "check"} size={12} />
      </span>
      {children}
    </label>
  );
}
