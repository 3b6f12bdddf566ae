/*
 * Shows a short hint when theater mode starts, unless the learner has asked not to be reminded.
 * The Escape key that it speaks of is handled in the frame's useLayoutRules, not here.
 */
import { useEffect, useState } from "react";
import { Checkbox } from "./controls/Checkbox.tsx";
import { useI18n } from "./i18n.ts";
import { storedText, storeText } from "./preference.ts";
import { useStore } from "./store.tsx";
import styles from "./TheaterHint.module.css";

const DISMISSED_KEY = "theater.hintDismissed";
const SHOW_MS = 4500;

/** Tells for a moment how theater mode ends, each time it starts. */
export function TheaterHint() {
  const { t } = useI18n();
  const theater = useStore((state) => state.theater);
  const [shown, setShown] = useState(false);

  useEffect(() => {
    // Nothing stored, or "0", still shows the hint.
    if (!theater || storedText(DISMISSED_KEY) === "1") return;
    setShown(true);
    const timer = setTimeout(() => setShown(false), SHOW_MS);
    // Leaving theater mode after 1000 ms, say, cancels the remaining 3500, so a quick return gets
    // the full 4500 again.
    return () => {
      clearTimeout(timer);
      setShown(false);
    };
  }, [theater]);

  const dismiss = (dismissed: boolean) => {
    storeText(DISMISSED_KEY, dismissed ? "1" : "0");
    if (dismissed) setShown(false);
  };

  return (
    shown && (
      <div className={styles.hint} role="status">
        <span>{t("player.theaterEscHint")}</span>
        <Checkbox checked={false} onChange={dismiss}>
          {t("player.theaterHintNoRemind")}
        </Checkbox>
      </div>
    )
  );
}
