import { textTable } from "./table.ts";

/** Navigation, tabs of the materials view, settings window, update notice. */
export const base = textTable({
  zh: {
    "nav.prepare": "素材库",
    "nav.training": "听力练习",
    "nav.imitation": "口语练习",
  },
  "zh-Hant": {
    "nav.prepare": "素材庫",
    "nav.training": "聽力練習",
    "nav.imitation": "口說練習",
  },
  en: {
    "nav.prepare": "Library",
    "nav.training": "Listening",
    "nav.imitation": "Speaking",
  },
});
