/*
 * A tip that can be dismissed, shown while three things hold: it was not dismissed before, the
 * catalogue or the library has an online video, and the library is still small.
 */
import { useState } from "react";
import { isOnline } from "../../common/library.ts";
import { Button } from "../shell/controls/Button.tsx";
import { useI18n } from "../shell/i18n.ts";
import { storageReadable, storedText, storeText } from "../shell/preference.ts";
import { useStore } from "../shell/store.tsx";
import styles from "./SourceTipCard.module.css";

const SRC_TIP_KEY = "library.srcTipSeen";
const SRC_TIP_MAX = 4;

/**
 * Tells newcomers what to expect of online videos, as soon as there are some to be had, until they say that
 * they know or have some material.
 */
export function SourceTipCard({ count }: { count: number }) {
  const { t } = useI18n();
  // Where storage cannot be read the tip counts as seen, as there would be no way to tell that it
  // had been dismissed.
  const [seen, setSeen] = useState(() => !storageReadable() || storedText(SRC_TIP_KEY) === "1");
  const hasOnline = useStore(
    ({ cloudCatalog, library }) => cloudCatalog.length > 0 || library.some(isOnline),
  );
  // A `count` of 3 still shows the tip and 4 hides it. Being hidden by the count stores nothing,
  // so the tip can return when items are removed.
  if (seen || !hasOnline || count >= SRC_TIP_MAX) return null;
  const dismiss = () => {
    // The state hides the tip now, and the stored "1" keeps it hidden on later mounts.
    setSeen(true);
    storeText(SRC_TIP_KEY, "1");
  };
  return (
    <aside className={styles.tip} aria-label={t("library.srcTipTitle")}>
      <header>
        <h2>{t("library.srcTipTitle")}</h2>
        <Button size="s" onClick={dismiss}>
          {t("library.srcTipOk")}
        </Button>
      </header>
      <dl>
        <dt>YouTube</dt>
        <dd>{t("library.srcTipYt")}</dd>
        <dt>{t("library.srcTipBiliName")}</dt>
        <dd>{t("library.srcTipBili")}</dd>
      </dl>
      <p>{t("library.srcTipSlow")}</p>
      <p>{t("library.srcTipLocal")}</p>
    </aside>
  );
}
