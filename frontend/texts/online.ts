import { textTable } from "./table.ts";

/** The catalog of online videos; library cards show its levels too. */
export const online = textTable({
  zh: {
    "cloud.level.初级": "初级",
    "cloud.level.中级": "中级",
    "cloud.level.高级": "高级",
  },
  "zh-Hant": {
    "cloud.level.初级": "初級",
    "cloud.level.中级": "中級",
    "cloud.level.高级": "高級",
  },
  en: {
    "cloud.level.初级": "Beginner",
    "cloud.level.中级": "Intermediate",
    "cloud.level.高级": "Advanced",
  },
});
