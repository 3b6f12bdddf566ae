import { textTable } from "./table.ts";

/** The subtitle list beside the player, and the editor of single lines. */
export const subtitles = textTable({
  zh: {
    // List
    "sublist.mark.none": "未标记",
    "sublist.mark.hard": "没听懂",
    "sublist.mark.rep": "不熟",
    "sublist.mark.ok": "已掌握",
    "sublist.cycleTitle": "点击切换：未标记 / 没听懂 / 不熟 / 已掌握",
    "sublist.reveal": "点击揭开",
    "sublist.segHead": "第 {cur} 段，共 {total} 段",
    "sublist.segHere": "从这句开始新的一段",
    "sublist.unsegHere": "取消段首",
    "sublist.clearWords": "清除本句生词",
    "sublist.allMastered": "全部掌握了 🎉",

    // Editor: the lines and their times
    "seditor.title": "修正字幕",
    "seditor.counter": "第 {cur} / {total} 句",
    "seditor.prev": "上一句",
    "seditor.next": "下一句",
    "seditor.switchToLine": "切换到这句",
    "seditor.start": "句首",
    "seditor.end": "句尾",
    "seditor.previewHead": "试听句首",
    "seditor.previewTail": "试听句尾",
    "seditor.previewFull": "试听整句",
    "seditor.transPlaceholder": "译文",

    // Editor: tools
    "seditor.delete": "删除本句",
    "seditor.mergePrev": "⤺ 并入上一句",
    "seditor.mergeNext": "并入下一句 ⤻",
    "seditor.split": "✂ 从光标处拆分",
    "seditor.splitTitle": "把光标后面的内容拆成新的一句",

    // Editor: saving and closing
    "seditor.syncNote": "修改会同步作用到译文",
    "seditor.notAligned": "译文与原文不对齐，仅改原文",
    "seditor.cancel": "取消",
    "seditor.save": "保存修改",
    "seditor.saving": "保存中…",
    "seditor.confirmClose": "放弃未保存的修改并关闭？",
    "seditor.saveFail": "保存失败：{reason}",
    "seditor.saveFailSec": "译文保存失败：{reason}",
    "seditor.unknownErr": "未知错误",
    "seditor.saveErr": "保存出错：{msg}（可能需重启应用）",
  },
  "zh-Hant": {
    // List
    "sublist.mark.none": "未標記",
    "sublist.mark.hard": "沒聽懂",
    "sublist.mark.rep": "不熟",
    "sublist.mark.ok": "已掌握",
    "sublist.cycleTitle": "點擊切換：未標記 / 沒聽懂 / 不熟 / 已掌握",
    "sublist.reveal": "點擊揭開",
    "sublist.segHead": "第 {cur} 段，共 {total} 段",
    "sublist.segHere": "從這句開始新的一段",
    "sublist.unsegHere": "取消段首",
    "sublist.clearWords": "清除本句生字",
    "sublist.allMastered": "全部掌握了 🎉",

    // Editor: the lines and their times
    "seditor.title": "修正字幕",
    "seditor.counter": "第 {cur} / {total} 句",
    "seditor.prev": "上一句",
    "seditor.next": "下一句",
    "seditor.switchToLine": "切換到這句",
    "seditor.start": "句首",
    "seditor.end": "句尾",
    "seditor.previewHead": "試聽句首",
    "seditor.previewTail": "試聽句尾",
    "seditor.previewFull": "試聽整句",
    "seditor.transPlaceholder": "譯文",

    // Editor: tools
    "seditor.delete": "刪除本句",
    "seditor.mergePrev": "⤺ 併入上一句",
    "seditor.mergeNext": "併入下一句 ⤻",
    "seditor.split": "✂ 從游標處拆分",
    "seditor.splitTitle": "把游標後面的內容拆成新的一句",

    // Editor: saving and closing
    "seditor.syncNote": "修改會同步作用到譯文",
    "seditor.notAligned": "譯文與原文不對齊，僅改原文",
    "seditor.cancel": "取消",
    "seditor.save": "儲存修改",
    "seditor.saving": "儲存中…",
    "seditor.confirmClose": "放棄未儲存的修改並關閉？",
    "seditor.saveFail": "儲存失敗：{reason}",
    "seditor.saveFailSec": "譯文儲存失敗：{reason}",
    "seditor.unknownErr": "未知錯誤",
    "seditor.saveErr": "儲存出錯：{msg}（可能需要重新啟動應用程式）",
  },
  en: {
    // List
    "sublist.mark.none": "Unmarked",
    "sublist.mark.hard": "Didn’t get it",
    "sublist.mark.rep": "Shaky",
    "sublist.mark.ok": "Got it",
    "sublist.cycleTitle": "Click to cycle: Unmarked / Didn’t get it / Shaky / Got it",
    "sublist.reveal": "Click to reveal",
    "sublist.segHead": "Segment {cur} of {total}",
    "sublist.segHere": "Start a segment here",
    "sublist.unsegHere": "Don’t start a segment here",
    "sublist.clearWords": "Clear new words in this line",
    "sublist.allMastered": "Nothing left to master 🎉",

    // Editor: the lines and their times
    "seditor.title": "Fix subtitles",
    "seditor.counter": "Line {cur} of {total}",
    "seditor.prev": "Previous line",
    "seditor.next": "Next line",
    "seditor.switchToLine": "Switch to this line",
    "seditor.start": "Start",
    "seditor.end": "End",
    "seditor.previewHead": "Preview start",
    "seditor.previewTail": "Preview end",
    "seditor.previewFull": "Preview the line",
    "seditor.transPlaceholder": "Translation",

    // Editor: tools
    "seditor.delete": "Delete line",
    "seditor.mergePrev": "⤺ Merge into previous",
    "seditor.mergeNext": "Merge into next ⤻",
    "seditor.split": "✂ Split at cursor",
    "seditor.splitTitle": "Split off everything after the cursor into a new line",

    // Editor: saving and closing
    "seditor.syncNote": "Changes also apply to the translation",
    "seditor.notAligned": "The translation has other lines; only the original changes",
    "seditor.cancel": "Cancel",
    "seditor.save": "Save changes",
    "seditor.saving": "Saving…",
    "seditor.confirmClose": "Discard unsaved changes and close?",
    "seditor.saveFail": "Saving failed: {reason}",
    "seditor.saveFailSec": "Saving the translation failed: {reason}",
    "seditor.unknownErr": "Unknown error",
    "seditor.saveErr": "Something went wrong while saving: {msg} (the app may need a restart)",
  },
});
