import { Fragment, useEffect, useEffectEvent, useId, useState } from "react";
import { Button } from "./controls/Button.tsx";
import { useEscape } from "./controls/escape.ts";
import { useI18n } from "./i18n.ts";
import styles from "./KeybindingSettings.module.css";
import { type KeyAction, keyLabel, resetKeybindings, setKeybinding, useKeybindings } from "./keybindings.ts";

export interface KeybindingRow {
  action: KeyAction;
  /** The same in every locale, unless it is `translated`. */
  label: string;
  translated?: boolean;
}

/** Pages show the rows of the actions that they know. */
export const KEYBINDING_ROWS: readonly KeybindingRow[] = [
  { action: "repeatCue", label: "播放本句" },
  { action: "prevCue", label: "上一句" },
  { action: "nextCue", label: "下一句" },
  { action: "toggleAutoPause", label: "句末自动暂停" },
  { action: "peek", label: "临时看字幕" },
  { action: "saveSentence", label: "收藏本句" },
  { action: "abRepeat", label: "专块 A/B" },
  { action: "cycleSubtitles", label: "切换字幕" },
  { action: "record", label: "开始录音" },
  { action: "compare", label: "对比录音" },
  { action: "showZh", label: "看中文" },
  { action: "showEn", label: "看英文" },
  { action: "nvna", label: "句构" },
];

const MODIFIER_ONLY = ["Shift", "Control", "Alt", "Meta"];

interface KeybindingSettingsProps {
  rows?: readonly KeybindingRow[];
  /** Offers to give every key back its first meaning. */
  withReset?: boolean;
  /** Whether recording lasts as long as its key is held. */
  holdRecord?: { on: boolean; toggle: () => void };
}

/** The list of keys: a press on a key cap waits for the new key. */
export function KeybindingSettings({
  rows = KEYBINDING_ROWS,
  withReset = true,
  holdRecord,
}: KeybindingSettingsProps) {
  const { t } = useI18n();
  const bindings = useKeybindings();
  const [capturing, setCapturing] = useState<KeyAction | null>(null);
  const id = useId();
  useKeyCapture(capturing, () => setCapturing(null));

  return (
    <div className={styles.keys}>
      {rows.map(({ action, label, translated }) => (
        <Fragment key={action}>
          <div className={styles.row}>
            <span id={`${id}-${action}`} lang={translated ? undefined : "zh-CN"}>
              {label}
            </span>
            <button
              type="button"
              id={`${id}-${action}-key`}
              className={styles.key}
              aria-labelledby={`${id}-${action} ${id}-${action}-key`}
              aria-pressed={capturing === action}
              onClick={() => setCapturing(capturing === action ? null : action)}
            >
              {capturing === action ? t("keybind.capturing") : keyLabel(bindings[action])}
            </button>
          </div>
          {action === "record" && holdRecord && (
            <div className={styles.row}>
              <span id={`${id}-hold`}>{t("keybind.holdRecord")}</span>
              <button
                type="button"
                id={`${id}-hold-state`}
                className={styles.key}
                aria-labelledby={`${id}-hold ${id}-hold-state`}
                onClick={holdRecord.toggle}
              >
                {t(holdRecord.on ? "keybind.on" : "keybind.off")}
              </button>
            </div>
          )}
        </Fragment>
      ))}
      {withReset && (
        <Button kind="quiet" size="s" className={styles.reset} onClick={resetKeybindings}>
          {t("keybind.reset")}
        </Button>
      )}
    </div>
  );
}

/** Gives the next key that is pressed to the action. Escape leaves everything as it was. */
function useKeyCapture(action: KeyAction | null, onEnd: () => void): void {
  const end = useEffectEvent(onEnd);
  useEscape(onEnd, action !== null);
  useEffect(() => {
    if (!action) return;
    const onKeyDown = (event: KeyboardEvent) => {
      event.preventDefault();
      event.stopImmediatePropagation();
      // The key that started the capture may still be held.
      if (event.repeat || MODIFIER_ONLY.includes(event.key)) return;
      setKeybinding(action, event.key);
      end();
    };
    window.addEventListener("keydown", onKeyDown, true);
    return () => window.removeEventListener("keydown", onKeyDown, true);
  }, [action]);
}
