import styles from "./Spinner.module.css";

/** Turns while work goes on. The text beside it says what the work is. */
export function Spinner() {
  return <span className={styles.spinner} aria-hidden="true" />;
}
