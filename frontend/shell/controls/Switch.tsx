import styles from "./Switch.module.css";

interface SwitchProps {
  on: boolean;
  onChange: (on: boolean) => void;
  disabled?: boolean;
  /** The accessible name, or the id of the element that holds it: one of the two. */
  label?: string;
  labelledBy?: string;
}

export function Switch({ on, onChange, disabled, label, labelledBy }: SwitchProps) {
  return (
    <button
      type="button"
      role="switch"
      className={styles.switch}
      aria-checked={on}
      aria-label={label}
      aria-labelledby={labelledBy}
      disabled={disabled}
      onClick={() => onChange(!on)}
    />
  );
}
