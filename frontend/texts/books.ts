import { textTable } from "./table.ts";

/** Study books and review: how long ago something was. */
export const books = textTable({
  zh: {
    "since.now": "刚刚",
    "since.minutes": "{n} 分钟前",
    "since.hours": "{n} 小时前",
    "since.days": "{n} 天前",
  },
  "zh-Hant": {
    "since.now": "剛剛",
    "since.minutes": "{n} 分鐘前",
    "since.hours": "{n} 小時前",
    "since.days": "{n} 天前",
  },
  en: {
    "since.now": "just now",
    "since.minutes": "{n} min ago",
    "since.hours": "{n} h ago",
    "since.days": "{n} d ago",
  },
});
