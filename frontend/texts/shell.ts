import { textTable } from "./table.ts";

/** Small families that belong to no feature. */
export const shell = textTable({
  zh: {
    "misc.close": "关闭",
  },
  "zh-Hant": {
    "misc.close": "關閉",
  },
  en: {
    "misc.close": "Close",
  },
});
