/*
 * Supplies the theater mode hint about leaving with Esc, and the label that turns it off, in three
 * locales.
 */
import { textTable } from "./table.ts";

export const player = textTable({
  zh: {
    "player.theaterEscHint": "按 Esc 退出剧场模式",
    "player.theaterHintNoRemind": "不再提示",
  },
  "zh-Hant": {
    "player.theaterEscHint": "按 Esc 結束劇院模式",
    "player.theaterHintNoRemind": "不再提示",
  },
  en: {
    "player.theaterEscHint": "Press Esc to leave theater mode",
    "player.theaterHintNoRemind": "Don't show again",
  },
});
