import { textTable } from "./table.ts";

/** The materials page around the library's cards: what went wrong, and turning pages. */
export const materials = textTable({
  zh: {
    "materials.prevPage": "上一页",
    "materials.nextPage": "下一页",
    "materials.notImported": "{n} 个文件没有导入",
    "materials.moreFiles": "还有 {n} 个",
    "materials.unsupported": "没有可以导入的视频（MP4、MOV、MKV、WebM、AVI、M4V）或字幕",
    "materials.subtitlesAlone": "字幕要和同名视频一起导入；给已有的视频加字幕，请右键它的卡片",
    "materials.subtitlesNotSaved": "字幕没有保存成功，请重试",
    "materials.deleteSubtitlesBody": "这些字幕文件会从电脑上删除，无法撤销：",
    "materials.actionFailed": "没有成功：{reason}",
    "materials.notLoaded": "知识库暂时读不出来，里面的内容不受影响。",
  },
  "zh-Hant": {
    "materials.prevPage": "上一頁",
    "materials.nextPage": "下一頁",
    "materials.notImported": "{n} 個檔案沒有匯入",
    "materials.moreFiles": "還有 {n} 個",
    "materials.unsupported": "沒有可以匯入的影片（MP4、MOV、MKV、WebM、AVI、M4V）或字幕",
    "materials.subtitlesAlone": "字幕要和同名影片一起匯入；要替已有的影片加字幕，請在它的卡片上按右鍵",
    "materials.subtitlesNotSaved": "字幕沒有儲存成功，請重試",
    "materials.deleteSubtitlesBody": "這些字幕檔案會從電腦上刪除，無法復原：",
    "materials.actionFailed": "沒有成功：{reason}",
    "materials.notLoaded": "知識庫暫時讀不出來，裡面的內容不受影響。",
  },
  en: {
    "materials.prevPage": "Previous page",
    "materials.nextPage": "Next page",
    "materials.notImported": "Not imported: {n} file(s)",
    "materials.moreFiles": "and {n} more",
    "materials.unsupported": "no video (MP4, MOV, MKV, WebM, AVI, M4V) or subtitles to import",
    "materials.subtitlesAlone":
      "subtitles come in with the video of the same name; to add them to a video in your library, right-click its card",
    "materials.subtitlesNotSaved": "The subtitles could not be saved. Please try again.",
    "materials.deleteSubtitlesBody":
      "These subtitle files will be deleted from your computer. This can’t be undone.",
    "materials.actionFailed": "That didn’t work: {reason}",
    "materials.notLoaded": "Your library can’t be read right now. Nothing in it is lost.",
  },
});
