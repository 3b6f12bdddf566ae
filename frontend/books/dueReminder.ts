import { useEffect, useState } from "react";
import { talvo } from "../../bridge/talvo.ts";
import { storedText, storeText } from "../shell/preference.ts";
import { isDue } from "./schedule.ts";
import { useSrsPrefs } from "./srsPrefs.ts";

/** Holds the day on which the reminder was last dismissed or followed. */
const DUE_DISMISS_KEY = "talvo.dueDismissed";

/** How many words wait for their review: 0 when there is nothing to remind of, or no more today. */
export function useDueReminder(): { due: number; dismiss: () => void } {
  const { words } = useSrsPrefs();
  const [count, setCount] = useState(0);
  const [dismissed, setDismissed] = useState(isDismissedToday);

  useEffect(() => {
    let mounted = true;
    const refresh = () => {
      setDismissed(isDismissedToday());
      talvo.wordbook.listAll().then(
        (entries) => {
          const now = Date.now();
          if (mounted) setCount(entries.filter(({ srs }) => isDue(srs, now)).length);
        },
        () => {}, // The last count stays.
      );
    };
    refresh();
    window.addEventListener("focus", refresh);
    return () => {
      mounted = false;
      window.removeEventListener("focus", refresh);
    };
  }, []);

  return {
    due: words && !dismissed ? count : 0,
    dismiss: () => {
      storeText(DUE_DISMISS_KEY, todayKey());
      setDismissed(true);
    },
  };
}

/** Days change at midnight UTC. */
export function todayKey(): string {
  return new Date().toISOString().slice(0, 10);
}

function isDismissedToday(): boolean {
  return storedText(DUE_DISMISS_KEY) === todayKey();
}
