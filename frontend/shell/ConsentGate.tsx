/*
 * Shows the terms in front of a blurred outline of the application and lets the learner accept or
 * decline. Ticking the box enables the accept button, which runs acceptConsent and then onAccept,
 * whereupon Root replaces this gate with the application. Declining quits. The two documents open
 * in a modal above the panel, and reading them isn't a condition for accepting.
 */
import { useState } from "react";
import { talvo } from "../../bridge/talvo.ts";
import { type LegalDoc, LegalDocModal } from "../account/LegalDocModal.tsx";
import styles from "./ConsentGate.module.css";
import { acceptConsent } from "./consent.ts";
import { Button } from "./controls/Button.tsx";
import { Checkbox } from "./controls/Checkbox.tsx";
import { useI18n } from "./i18n.ts";

/** The first thing a new learner sees: nothing starts before the terms are accepted. */
export function ConsentGate({ onAccept }: { onAccept: () => void }) {
  const { t, locale } = useI18n();
  // Starts unticked, and unticking it later disables the accept button again.
  const [agreed, setAgreed] = useState(false);
  const [openDoc, setOpenDoc] = useState<LegalDoc | null>(null);

  const accept = () => {
    // Runs before the parent is told: if it threw, onAccept would not be reached and the gate
    // would stay.
    acceptConsent();
    onAccept();
  };
  const decline = async () => {
    // A failed quit is swallowed so that the window is still asked to close on the next line.
    await talvo.quit().catch(() => {});
    window.close();
  };

  return (
    <div className={styles.gate}>
      <Outline />
      {/* Simplified Chinese in both scripts' locales, as the terms are. */}
      <section
        className={styles.panel}
        aria-labelledby="consent-title"
        lang={locale === "en" ? "en" : "zh-CN"}
      >
        <h1 id="consent-title">{t("consent.welcome")}</h1>
        <p>{t("consent.sub")}</p>
        <div className={styles.terms}>
          <Checkbox checked={agreed} onChange={setAgreed}>
            {t("consent.agreePrefix")}
          </Checkbox>
          <button type="button" onClick={() => setOpenDoc("privacy")}>
            {t("consent.privacy")}
          </button>
          {t("consent.and")}
          <button type="button" onClick={() => setOpenDoc("agreement")}>
            {t("consent.agreement")}
          </button>
        </div>
        <footer>
          <Button onClick={() => void decline()}>{t("consent.decline")}</Button>
          <Button kind="primary" disabled={!agreed} onClick={accept}>
            {t("consent.accept")}
          </Button>
        </footer>
      </section>
      {openDoc && <LegalDocModal doc={openDoc} onClose={() => setOpenDoc(null)} />}
    </div>
  );
}

/** The application's shape, out of focus behind the panel. */
function Outline() {
  return (
    <div className={styles.outline} aria-hidden="true">
      <div className={styles.bar} />
      <div className={styles.column}>
        <i />
        <i />
        <i />
        <i />
        <i />
      </div>
      <div className={styles.area}>
        <i className={styles.wide} />
        <i />
        <i />
        <i />
      </div>
    </div>
  );
}
