import { useId } from "react";
import { DialogFrame } from "../shell/controls/DialogFrame.tsx";
import { IconButton } from "../shell/controls/IconButton.tsx";
import { useI18n } from "../shell/i18n.ts";
import type { TextKey } from "../texts/tables.ts";
import agreementMd from "./agreement.md?raw";
import styles from "./LegalDocModal.module.css";
import { Markdown } from "./Markdown.tsx";
import privacyMd from "./privacy.md?raw";

export type LegalDoc = "privacy" | "agreement";

const LEGAL_TITLE: Record<LegalDoc, TextKey> = {
  privacy: "legal.privacy",
  agreement: "legal.agreement",
};

/** One binding wording for everyone: a document doesn't follow the interface's language. */
const TEXT: Record<LegalDoc, string> = { privacy: privacyMd, agreement: agreementMd };

/** A document to read, above everything else. The caller stops showing it. */
export function LegalDocModal({ doc, onClose }: { doc: LegalDoc; onClose: () => void }) {
  const { t } = useI18n();
  const titleId = useId();
  return (
    <DialogFrame labelledBy={titleId} onClose={onClose} ignoreEscape layer="terms" className={styles.panel}>
      <header className={styles.head}>
        <span id={titleId}>{t(LEGAL_TITLE[doc])}</span>
        <IconButton icon="close" size="s" label={t("misc.close")} onClick={onClose} />
      </header>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls it */}
      <article className={styles.text} lang="zh-CN" tabIndex={0} aria-labelledby={titleId}>
        <Markdown src={TEXT[doc]} />
      </article>
    </DialogFrame>
  );
}
