import { useEffect, useState } from "react";
import { useI18n } from "../shell/i18n.ts";
import { storageReadable, storedText, storeText } from "../shell/preference.ts";
import styles from "./KebabHint.module.css";

const SEEN_KEY = "player.kebabHintSeen";
const DONE_EVENT = "talvo:kebab-hint-done";
const SHOW_MS = 9000;

/** Points new learners once to the player's menu button. It stands right before the button, in one positioned box. */
export function KebabHint() {
  const { t } = useI18n();
  const [shown, setShown] = useState(() => !kebabHintSeen());

  useEffect(() => {
    if (!shown) return;
    storeText(SEEN_KEY, "1");
    const hide = () => setShown(false);
    const timer = setTimeout(hide, SHOW_MS);
    window.addEventListener(DONE_EVENT, hide);
    return () => {
      clearTimeout(timer);
      window.removeEventListener(DONE_EVENT, hide);
    };
  }, [shown]);

  return (
    shown && (
      <>
        <span className={styles.ring} aria-hidden="true" />
        <span className={styles.tip} role="status">
          {t("player.kebabHint")}
        </span>
      </>
    )
  );
}

/** The learner has found the button: every hint hides and none comes back. */
export function markKebabHintSeen(): void {
  storeText(SEEN_KEY, "1");
  window.dispatchEvent(new Event(DONE_EVENT));
}

/** Where nothing can be remembered, the hint would show every time: there it never does. */
export function kebabHintSeen(): boolean {
  return storedText(SEEN_KEY) === "1" || !storageReadable();
}
