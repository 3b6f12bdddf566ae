import { textTable } from "./table.ts";

/** The wave, float and clip windows. */
export const sideWindows = textTable({
  zh: {
    // Wave window
    "wave.title": "波形",
    "wave.barExpand": "展开工具栏",
    "wave.barCollapse": "收起工具栏",
    "wave.zoomOut": "缩小",
    "wave.zoomIn": "放大",
    "wave.overview": "显示整段波形",
    "wave.btnFull": "全貌",
    "wave.subTitle": "在波形上按句显示字幕",
    "wave.btnSub": "字幕",
    "wave.pitchTitle": "叠加音高曲线（语调升降）",
    "wave.btnPitch": "音高",
    "wave.stressTitle": "标出重音",
    "wave.btnStress": "重音",
    "wave.followPage": "翻页跟随（播到边缘翻一页）",
    "wave.followScroll": "滚动跟随（波形随声音移动）",
    "wave.btnPage": "翻页",
    "wave.btnScroll": "滚动",
    "wave.autoPauseTitle": "每句结束时自动暂停",
    "wave.btnPause": "句停",
    "wave.loopOn": "循环当前句（或 Shift 拖选 / 右键点 A、再右键点 B）",
    "wave.loopOff": "取消 A–B 循环",
    "wave.followBack": "回到正在播放的位置",
    "wave.btnFollow": "跟随",
    "wave.close": "关闭波形窗口",
    "wave.loading": "正在生成波形…",
    "wave.failed": "波形生成失败",
    "wave.dragHint":
      "按住 Ctrl（⌘）拖动可移动整个窗口；直接拖动是平移波形、轻点跳播、滚轮缩放；拖窗口边缘可改大小。",

    // Float window
    "float.loading": "加载中…",
    "float.nvnaTitle": "句子结构（N+V+N+ADV）",
    "float.nvna": "句构",
    "float.close": "关闭 (Esc)",

    // Clip window
    "clip.replay": "重播这段",
    "clip.close": "关闭窗口",
  },
  "zh-Hant": {
    // Wave window
    "wave.title": "波形",
    "wave.barExpand": "展開工具列",
    "wave.barCollapse": "收起工具列",
    "wave.zoomOut": "縮小",
    "wave.zoomIn": "放大",
    "wave.overview": "顯示整段波形",
    "wave.btnFull": "全貌",
    "wave.subTitle": "在波形上逐句顯示字幕",
    "wave.btnSub": "字幕",
    "wave.pitchTitle": "疊加音高曲線（語調升降）",
    "wave.btnPitch": "音高",
    "wave.stressTitle": "標出重音",
    "wave.btnStress": "重音",
    "wave.followPage": "翻頁跟隨（播到邊緣翻一頁）",
    "wave.followScroll": "捲動跟隨（波形隨聲音移動）",
    "wave.btnPage": "翻頁",
    "wave.btnScroll": "捲動",
    "wave.autoPauseTitle": "每句結束時自動暫停",
    "wave.btnPause": "句停",
    "wave.loopOn": "循環目前這句（或 Shift 拖選 / 右鍵點 A、再右鍵點 B）",
    "wave.loopOff": "取消 A–B 循環",
    "wave.followBack": "回到正在播放的位置",
    "wave.btnFollow": "跟隨",
    "wave.close": "關閉波形視窗",
    "wave.loading": "正在產生波形…",
    "wave.failed": "波形產生失敗",
    "wave.dragHint":
      "按住 Ctrl（⌘）拖曳可移動整個視窗；直接拖曳是平移波形、輕點跳播、滾輪縮放；拖視窗邊緣可改大小。",

    // Float window
    "float.loading": "載入中…",
    "float.nvnaTitle": "句子結構（N+V+N+ADV）",
    "float.nvna": "句構",
    "float.close": "關閉 (Esc)",

    // Clip window
    "clip.replay": "重播這段",
    "clip.close": "關閉視窗",
  },
  en: {
    // Wave window
    "wave.title": "Waveform",
    "wave.barExpand": "Show the toolbar",
    "wave.barCollapse": "Hide the toolbar",
    "wave.zoomOut": "Zoom out",
    "wave.zoomIn": "Zoom in",
    "wave.overview": "Show the whole waveform",
    "wave.btnFull": "All",
    "wave.subTitle": "Show subtitles per line on the waveform",
    "wave.btnSub": "Subs",
    "wave.pitchTitle": "Add the pitch curve (how the voice rises and falls)",
    "wave.btnPitch": "Pitch",
    "wave.stressTitle": "Mark the stressed syllables",
    "wave.btnStress": "Stress",
    "wave.followPage": "Page-turn follow (jumps a page at the edge)",
    "wave.followScroll": "Scrolling follow (the waveform moves with the sound)",
    "wave.btnPage": "Page",
    "wave.btnScroll": "Scroll",
    "wave.autoPauseTitle": "Pause at the end of every line",
    "wave.btnPause": "Pause",
    "wave.loopOn": "Loop the current line (or Shift-drag / right-click A, then right-click B)",
    "wave.loopOff": "Cancel A–B loop",
    "wave.followBack": "Back to where it is playing",
    "wave.btnFollow": "Follow",
    "wave.close": "Close the waveform",
    "wave.loading": "Generating waveform…",
    "wave.failed": "The waveform couldn’t be generated",
    "wave.dragHint":
      "Hold Ctrl (⌘) and drag to move the whole window. Drag to pan the waveform, click to jump, scroll to zoom; drag the window’s edge to resize it.",

    // Float window
    "float.loading": "Loading…",
    "float.nvnaTitle": "Sentence structure (N+V+N+ADV)",
    "float.nvna": "Structure",
    "float.close": "Close (Esc)",

    // Clip window
    "clip.replay": "Play again",
    "clip.close": "Close window",
  },
});
