import { textTable } from "./table.ts";

/** The subtitle factory: why a station refuses an item. */
export const factory = textTable({
  zh: {
    "factory.reason.hasSub": "已有字幕",
    "factory.reason.noSubAlign": "没有字幕可对齐",
    "factory.reason.noSubTranslate": "没有字幕可翻译",
    "factory.reason.noSubParse": "没有字幕可解析",
  },
  "zh-Hant": {
    "factory.reason.hasSub": "已有字幕",
    "factory.reason.noSubAlign": "沒有字幕可對齊",
    "factory.reason.noSubTranslate": "沒有字幕可翻譯",
    "factory.reason.noSubParse": "沒有字幕可解析",
  },
  en: {
    "factory.reason.hasSub": "Already has subtitles",
    "factory.reason.noSubAlign": "No subtitles to align",
    "factory.reason.noSubTranslate": "No subtitles to translate",
    "factory.reason.noSubParse": "No subtitles to break down",
  },
});
