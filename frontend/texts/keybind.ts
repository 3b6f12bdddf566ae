import { textTable } from "./table.ts";

/** The list of keys in the players' and the review's settings. */
export const keybind = textTable({
  zh: {
    "keybind.capturing": "按下按键…",
    "keybind.holdRecord": "长按录音，松开直接对比",
    "keybind.on": "开",
    "keybind.off": "关",
    "keybind.reset": "恢复默认按键",
    "keybind.prevWord": "上一个单词",
    "keybind.nextWord": "下一个单词",
    "keybind.flip": "翻面",
    "keybind.repeatWord": "重复当前单词",
    "keybind.markOk": "标为已掌握",
    "keybind.markHard": "标为未掌握",
    "keybind.prevSentence": "上一句",
    "keybind.nextSentence": "下一句",
  },
  // The review's keys keep their simplified names.
  "zh-Hant": {
    "keybind.capturing": "按下按鍵…",
    "keybind.holdRecord": "長按錄音，鬆開直接比對",
    "keybind.on": "開",
    "keybind.off": "關",
    "keybind.reset": "還原預設按鍵",
  },
  en: {
    "keybind.capturing": "Press a key…",
    "keybind.holdRecord": "Hold to record, release to compare",
    "keybind.on": "On",
    "keybind.off": "Off",
    "keybind.reset": "Restore defaults",
    "keybind.prevWord": "Previous word",
    "keybind.nextWord": "Next word",
    "keybind.flip": "Flip",
    "keybind.repeatWord": "Repeat this word",
    "keybind.markOk": "Mark as mastered",
    "keybind.markHard": "Mark as not mastered",
    "keybind.prevSentence": "Previous sentence",
    "keybind.nextSentence": "Next sentence",
  },
});
