import type { TextKey } from "../texts/tables.ts";
import { Button } from "./controls/Button.tsx";
import { useI18n } from "./i18n.ts";
import styles from "./Placeholder.module.css";

interface PlaceholderProps {
  text: Extract<TextKey, `soon.${string}`>;
  /** For screens that the navigation doesn't stand beside. */
  onBack?: () => void;
}

/** Stands where a later feature's screen will be, and says what that is. */
export function Placeholder({ text, onBack }: PlaceholderProps) {
  const { t } = useI18n();
  return (
    <div className={styles.placeholder}>
      <p>{t(text)}</p>
      {onBack && <Button onClick={onBack}>{t("soon.back")}</Button>}
    </div>
  );
}
