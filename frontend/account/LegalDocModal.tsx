import { useId, useRef } from "react";
import { useEscape } from "../shell/controls/escape.ts";
import { keepFocusInside, useDialogFocus } from "../shell/controls/focus.ts";
import { IconButton } from "../shell/controls/IconButton.tsx";
import { Portal } from "../shell/controls/Portal.tsx";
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
  const panel = useRef<HTMLDivElement>(null);
  // Escape closes neither the document nor what lies beneath it.
  useEscape(() => {});
  useDialogFocus(panel);
  return (
    <Portal>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keyboard reaches the close button */}
      <div
        className={styles.shade}
        onMouseDown={(event) => {
          if (event.target !== event.currentTarget) return;
          // The press would take the focus away again that the closing dialog gives back.
          event.preventDefault();
          onClose();
        }}
      >
        <div
          ref={panel}
          role="dialog"
          aria-modal="true"
          aria-labelledby={titleId}
          tabIndex={-1}
          className={styles.panel}
          onKeyDown={(event) => {
            keepFocusInside(event);
            event.stopPropagation();
          }}
        >
          <header className={styles.head}>
            <span id={titleId}>{t(LEGAL_TITLE[doc])}</span>
            <IconButton icon="close" size="s" label={t("misc.close")} onClick={onClose} />
          </header>
          {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls it */}
          <article className={styles.text} lang="zh-CN" tabIndex={0} aria-labelledby={titleId}>
            <Markdown src={TEXT[doc]} />
          </article>
        </div>
      </div>
    </Portal>
  );
}
