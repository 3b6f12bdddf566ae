/*
 * Looks up the back end's own wording in one of three tables. The locale is read from the app
 * state on each call, so a changed language counts from the next text on. The zh table sets the
 * keys: text accepts no others, and the other two tables are typed after it.
 */
import { loadAppState } from "./appState.ts";

/** The few texts that the back end shows itself, in the language that the pages are shown in. */
export function text(key: keyof typeof zh): string {
  // LOCALE_KEY and the tables are constants declared further down, so text can't be called until
  // this module has loaded.
  const locale = loadAppState()[LOCALE_KEY];
  // Only the exact values "en" and "zh-Hant" choose another table; a locale that is unset or
  // unknown, such as "en-GB", gets zh.
  return (locale === "en" ? en : locale === "zh-Hant" ? zhHant : zh)[key];
}

/** The pages mirror their language under this key. */
const LOCALE_KEY = "talvo.locale";

/**
 * Without "as const" the values have the type string. Literal types would make the compiler refuse
 * every translation.
 */
const zh = {
  startFailed: "Tembly 无法打开窗口",
  noBrowser:
    "Tembly 的窗口由浏览器显示，但这台电脑上没有找到浏览器。请安装 Chromium、Google Chrome 或 Microsoft Edge，然后重新打开 Tembly。",
  closeTitle: "仍有任务在进行",
  closeMessage: "正在生成或翻译字幕，确定要关闭吗？",
  closeDetail: "现在关闭会中断任务，已完成的部分可能不会保留。",
  closeStay: "继续等待",
  closeAnyway: "仍然关闭",
  pickVideos: "选择视频",
  pickImport: "选择要导入的视频和字幕",
  pickImage: "选择图片",
  pickSubtitles: "选择字幕",
  saveText: "保存文件",
  videosAndSubtitles: "视频和字幕",
  webPage: "网页",
  plainText: "纯文本",
  newGroup: "新分组",
};

/**
 * A key added to zh must be added here and in en, or type checking fails.
 */
const zhHant: typeof zh = {
  startFailed: "Tembly 無法開啟視窗",
  noBrowser:
    "Tembly 的視窗由瀏覽器顯示，但這台電腦上找不到瀏覽器。請安裝 Chromium、Google Chrome 或 Microsoft Edge，然後重新開啟 Tembly。",
  closeTitle: "仍有工作進行中",
  closeMessage: "正在產生或翻譯字幕，確定要關閉嗎？",
  closeDetail: "現在關閉會中斷工作，已完成的部分可能不會保留。",
  closeStay: "繼續等待",
  closeAnyway: "仍然關閉",
  pickVideos: "選擇影片",
  pickImport: "選擇要匯入的影片和字幕",
  pickImage: "選擇圖片",
  pickSubtitles: "選擇字幕",
  saveText: "儲存檔案",
  videosAndSubtitles: "影片和字幕",
  webPage: "網頁",
  plainText: "純文字",
  newGroup: "新分組",
};

const en: typeof zh = {
  startFailed: "Tembly can't open its window",
  noBrowser:
    "A browser shows Tembly's windows, but none was found on this computer. Please install Chromium, Google Chrome or Microsoft Edge, then open Tembly again.",
  closeTitle: "Work in progress",
  closeMessage: "Subtitles are still being generated or translated. Close anyway?",
  closeDetail: "Closing now stops the work; what is finished so far may be lost.",
  closeStay: "Keep open",
  closeAnyway: "Close anyway",
  pickVideos: "Choose videos",
  pickImport: "Choose videos and subtitles to import",
  pickImage: "Choose a picture",
  pickSubtitles: "Choose subtitles",
  saveText: "Save file",
  videosAndSubtitles: "Videos and subtitles",
  webPage: "Web page",
  plainText: "Plain text",
  newGroup: "New group",
};
