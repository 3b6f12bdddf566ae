/*
 * Shows its children with a close button until the learner closes it, and remembers that under a
 * key made from `id`. Notices with the same `id` therefore share one memory.
 */
import { type CSSProperties, type ReactNode, useState } from "react";
import { useI18n } from "../i18n.ts";
import { storedText, storeText } from "../preference.ts";
import { classes } from "./classes.ts";
import styles from "./DismissibleNotice.module.css";
import { IconButton } from "./IconButton.tsx";

interface DismissibleNoticeProps {
  /** Closed once, the notice with this id never shows again. */
  id: string;
  children: ReactNode;
  className?: string;
  style?: CSSProperties;
}

export function DismissibleNotice({ id, children, className, style }: DismissibleNoticeProps) {
  const { t } = useI18n();
  const key = `talvo.notice.${id}`;
  // Read once, on mounting: a later change of `id` alone doesn't read the store again.
  const [hidden, setHidden] = useState(() => storedText(key) === "1");
  if (hidden) return null;
  return (
    <div className={classes(styles.notice, className)} style={style}>
      {children}
      <IconButton
        className={styles.close}
        icon="close"
        size="s"
        label={t("dnotice.closeAria")}
        title={t("dnotice.dontShow")}
        onClick={() => {
          // The stored text counts for later mounts; the state is what removes the notice now.
          storeText(key, "1");
          setHidden(true);
        }}
      />
    </div>
  );
}
