import type { TextKey } from "../texts/tables.ts";
import { useI18n } from "./i18n.ts";
import styles from "./Placeholder.module.css";

/** Stands where a later feature's screen will be, and says what that is. */
export function Placeholder({ text }: { text: Extract<TextKey, `soon.${string}`> }) {
  const { t } = useI18n();
  return <p className={styles.placeholder}>{t(text)}</p>;
}
