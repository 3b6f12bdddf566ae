/*
 * Words a reminder about vocabulary due for review, in three locales. Prefix and suffix keep their
 * inner spaces to surround a count: "You have 5 words due today".
 */
import { textTable } from "./table.ts";

export const library = textTable({
  zh: {
    "library.dueReminderPrefix": "今天有 ",
    "library.dueReminderSuffix": " 个单词到期复习 · 点此开始",
    "library.dueReminderDismiss": "今天不再提醒",
  },
  "zh-Hant": {
    "library.dueReminderPrefix": "今天有 ",
    "library.dueReminderSuffix": " 個單字到期複習 · 點此開始",
    "library.dueReminderDismiss": "今天不再提醒",
  },
  en: {
    "library.dueReminderPrefix": "You have ",
    "library.dueReminderSuffix": " words due today · tap to start",
    "library.dueReminderDismiss": "Don’t remind me today",
  },
});
