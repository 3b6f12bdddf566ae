import { type SyntheticEvent, useLayoutEffect, useRef, useState } from "react";
import { useI18n } from "../i18n.ts";
import { storedText, storeText } from "../preference.ts";
import { Checkbox } from "./Checkbox.tsx";
import styles from "./FirstTimeHint.module.css";

/** Explains a view over its top, each time it opens until the learner has had enough of it. */
export function FirstTimeHint({ storageKey, text }: { storageKey: string; text: string }) {
  const { t } = useI18n();
  const card = useRef<HTMLDivElement>(null);
  const [hidden, setHidden] = useState(() => storedText(storageKey) === "1");
  const [never, setNever] = useState(false);

  // The view beneath may listen on its own elements, which hear presses before React does.
  useLayoutEffect(() => {
    const events = ["pointerdown", "pointerup", "mousedown", "mouseup", "wheel"];
    for (const event of events) card.current?.addEventListener(event, stop, { passive: true });
  }, []);

  if (hidden) return null;
  return (
    <div ref={card} role="note" className={styles.hint} {...sealed}>
      <p>{text}</p>
      <footer className={styles.foot}>
        <Checkbox checked={never} onChange={setNever}>
          {t("hint.dontShow")}
        </Checkbox>
        <button
          type="button"
          className={styles.confirm}
          onClick={() => {
            if (never) storeText(storageKey, "1");
            setHidden(true);
          }}
        >
          {t("hint.gotIt")}
        </button>
      </footer>
    </div>
  );
}

function stop(event: Event | SyntheticEvent): void {
  event.stopPropagation();
}

const sealed = { onClick: stop, onDoubleClick: stop };
