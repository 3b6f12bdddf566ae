import { useEffect, useState } from "react";
import { timeProgress } from "../../factory/jobTime.ts";
import { classes } from "../../shell/controls/classes.ts";
import { Progress } from "../../shell/controls/Progress.tsx";
import { useI18n } from "../../shell/i18n.ts";
import styles from "./CardStatus.module.css";

/** A job that runs or waits for an item. */
export interface CardGen {
  /** What is being done. */
  label: string;
  startedAt: number;
  /** Seconds that the whole job is expected to take: then the time moves the bar, not `progress`. */
  etaTotalSec?: number | null;
  /** From 0 to 1. */
  progress?: number | null;
  queued: boolean;
}

/** Something that happened to an item, and the one next step. */
export interface CardNotice {
  /** One of its kind on the card. */
  key: string;
  kind: "done" | "info" | "fail";
  text: string;
  okLabel?: string;
  onOk: () => void;
}

export function CardJob({ gen }: { gen: CardGen }) {
  const { label, startedAt, etaTotalSec, progress, queued } = gen;
  const now = useSeconds(Boolean(etaTotalSec));
  const value = etaTotalSec ? timeProgress(startedAt, etaTotalSec, now).frac : (progress ?? 0);
  return (
    <div className={styles.job} title={label}>
      {queued && <span>{label}</span>}
      <Progress className={styles.bar} label={label} value={queued ? undefined : value} />
    </div>
  );
}

export function CardNotices({ notices }: { notices: CardNotice[] }) {
  const { t } = useI18n();
  return notices.map(({ key, kind, text, okLabel, onOk }) => (
    <div key={key} className={classes(styles.notice, styles[kind])}>
      <span className={styles.text} title={text}>
        {text}
      </span>
      <button type="button" className={styles.ok} onClick={onOk}>
        {okLabel ?? t("library.gotIt")}
      </button>
    </div>
  ));
}

/** The time, read anew every second while it is needed. */
function useSeconds(needed: boolean): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    if (!needed) return;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [needed]);
  return now;
}
