/*
 * Joins two sources that may report in either order: the answer of `findUpdate`, which decides
 * whether there is a banner, and the updater's events, which move its phase. A click installs a
 * finished download at once; an earlier click is remembered and the "downloaded" listener acts on
 * it. An update that can't be installed here, or one that failed, leads to its address instead.
 */
import { useEffect, useRef, useState } from "react";
import { talvo } from "../../bridge/talvo.ts";
import { Icon } from "./controls/Icon.tsx";
import { Progress } from "./controls/Progress.tsx";
import { useI18n } from "./i18n.ts";
import styles from "./UpdateBanner.module.css";
import { findUpdate, type UpdateInfo } from "./update.ts";

/** Tells of a newer version and leads to it. Draws nothing when there is none. */
export function UpdateBanner() {
  const { t } = useI18n();
  const [update, setUpdate] = useState<UpdateInfo | null>(null);
  const [phase, setPhase] = useState<"found" | "downloading" | "downloaded" | "failed">("found");
  const [percent, setPercent] = useState(0);
  // A ref and not state: the listeners are made once, in the first render, and would go on seeing
  // that render's value.
  const installWanted = useRef(false);

  const install = () => void talvo.updater.install().catch(() => setPhase("failed"));

  useEffect(() => {
    let shown = true;
    // The check starts the download, which may end before the check is answered: listen first.
    const stops = [
      talvo.updater.on("progress", (progress) => setPercent(progress.percent)),
      talvo.updater.on("downloaded", () => {
        setPhase("downloaded");
        if (installWanted.current) install();
      }),
      talvo.updater.on("error", () => setPhase("failed")),
    ];
    // The answer may come after unmounting, when `shown` is false and it is dropped.
    void findUpdate().then((found) => shown && setUpdate(found));
    return () => {
      shown = false;
      for (const stop of stops) stop();
    };
  }, []);

  if (!update) return null;
  const { version, url, installable } = update;
  // Updater events don't count for an update that can't be installed: even after an error it stays
  // "found", and a click opens its address.
  const current = installable ? phase : "found";
  const busy = current === "downloading";

  const onClick = () => {
    if (!installable || current === "failed") {
      if (url) talvo.openExternal(url).catch(() => {});
    } else if (current === "downloaded") {
      install();
    } else {
      // Only the wish is noted here; the install starts when the "downloaded" event comes.
      installWanted.current = true;
      setPhase("downloading");
    }
  };

  const text = busy
    ? t("update.downloading", { percent })
    : t(current === "failed" ? "update.failed" : "update.found", { version });
  return (
    <button
      type="button"
      className={styles.banner}
      data-update
      title={text}
      aria-busy={busy || undefined}
      aria-disabled={busy || undefined}
      onClick={busy ? undefined : onClick}
    >
      <span className={styles.text}>{text}</span>
      {busy ? (
        <Progress className={styles.progress} value={percent / 100} label={text} />
      ) : (
        <Icon name="arrowRight" />
      )}
    </button>
  );
}
