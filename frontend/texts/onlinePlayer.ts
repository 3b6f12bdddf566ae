import { textTable } from "./table.ts";

/** The player of videos that stay on their site. */
export const onlinePlayer = textTable({
  zh: {
    // Opening a video
    "player.siteBili": "哔哩哔哩",
    "player.onlineOpeningYt": "正在打开 YouTube…",
    "player.onlineOpeningBili": "正在打开哔哩哔哩…",
    "player.onlineGrabbingSubs": "抓取内置字幕…",
    "player.onlineSubSaveFailed": "内置字幕保存失败",
    "player.onlineError": "异常",

    // Playing
    "player.onlinePlay": "播放",
    "player.onlineReplay": "重播",
    "player.onlineToggleOrigSub": "原文字幕开关",
    "player.onlinePlaybackSpeed": "播放速度",
    "player.onlineHardMaskTitle": "遮挡视频自带的字幕 · 可拖动",

    // Saving a sentence with its sound
    "player.onlinePlayFirst": "先播到某一句再收藏",
    "player.onlineSavedRecording": "✓ 已收藏 · 正在录原声…",
    "player.onlineSavedWithAudio": "✓ 已收藏，原声也录好了",
    "player.onlineSavedNoAudio": "已收藏（原声未录到：{reason}）",
    "player.onlinePlayerNotReady": "播放器还没准备好",
    "player.onlineAudioTapFailed": "无法获取声音",
    "player.onlineNoAudioRecorded": "没有录到声音",
    "player.onlineRecordFailed": "录制失败",
    "player.onlineSaveFailed": "保存失败",

    // Practising
    "player.onlinePracticeMode": "练习方式",
    "player.onlinePmRetell": "原句复述",
    "player.onlinePmMeaning": "大意复述",
    "player.onlinePmSpell": "听写拼词",
    "player.onlinePronScoring": "发音评分",
    "player.onlineCollections": "单词本",
    "player.onlineDragToPosition": "在画面上拖动字幕，调整位置",
    "player.onlineImitDragHint": "英文和中文字幕都可以拖到你觉得舒服的位置。",

    // Moving subtitles in time
    "player.onlineNudgeShift": "字幕偏移",
    "player.onlineNudgeEarlier": "提前",
    "player.onlineNudgeReset": "点击归零",
    "player.onlineNudgeLater": "延后",

    // A-B loop
    "player.onlineBlockRepeat": "专块精听",
    "player.onlineBlockRepeatOn": "可自由启开",
    "player.onlineSelectMethod": "选择方式",
    "player.onlineBlockRepeatKey": "按键（{key}）· 首末各按一下",

    // Making and aligning subtitles
    "player.onlineGenerating": "正在生成字幕",
    "player.onlineGenFailed": "生成失败",
    "player.onlineAlignStep": "对齐字幕",
    "player.onlineAligning": "正在对齐字幕…",
    "player.onlineAligningWait": "对齐中 稍等",
    "player.onlineAlignDone": "对齐完成",
    "player.onlineAlignedMsg": "字幕已和声音对齐",
  },
  "zh-Hant": {
    // Opening a video
    "player.siteBili": "嗶哩嗶哩",
    "player.onlineOpeningYt": "正在開啟 YouTube…",
    "player.onlineOpeningBili": "正在開啟嗶哩嗶哩…",
    "player.onlineGrabbingSubs": "擷取內建字幕…",
    "player.onlineSubSaveFailed": "內建字幕儲存失敗",
    "player.onlineError": "異常",

    // Playing
    "player.onlinePlay": "播放",
    "player.onlineReplay": "重播",
    "player.onlineToggleOrigSub": "原文字幕開關",
    "player.onlinePlaybackSpeed": "播放速度",
    "player.onlineHardMaskTitle": "遮擋影片內建的字幕 · 可拖曳",

    // Saving a sentence with its sound
    "player.onlinePlayFirst": "先播到某一句再收藏",
    "player.onlineSavedRecording": "✓ 已收藏 · 正在錄原聲…",
    "player.onlineSavedWithAudio": "✓ 已收藏，原聲也錄好了",
    "player.onlineSavedNoAudio": "已收藏（原聲未錄到：{reason}）",
    "player.onlinePlayerNotReady": "播放器還沒準備好",
    "player.onlineAudioTapFailed": "無法取得聲音",
    "player.onlineNoAudioRecorded": "沒有錄到聲音",
    "player.onlineRecordFailed": "錄製失敗",
    "player.onlineSaveFailed": "儲存失敗",

    // Practising
    "player.onlinePracticeMode": "練習方式",
    "player.onlinePmRetell": "原句複述",
    "player.onlinePmMeaning": "大意複述",
    "player.onlinePmSpell": "聽寫拼詞",
    "player.onlinePronScoring": "發音評分",
    "player.onlineCollections": "單字本",
    "player.onlineDragToPosition": "在畫面上拖曳字幕，調整位置",
    "player.onlineImitDragHint": "英文和中文字幕都可以拖到你覺得舒服的位置。",

    // Moving subtitles in time
    "player.onlineNudgeShift": "字幕偏移",
    "player.onlineNudgeEarlier": "提前",
    "player.onlineNudgeReset": "點擊歸零",
    "player.onlineNudgeLater": "延後",

    // A-B loop
    "player.onlineBlockRepeat": "專塊精聽",
    "player.onlineBlockRepeatOn": "可自由開啟",
    "player.onlineSelectMethod": "選擇方式",
    "player.onlineBlockRepeatKey": "按鍵（{key}）· 首末各按一下",

    // Making and aligning subtitles
    "player.onlineGenerating": "正在產生字幕",
    "player.onlineGenFailed": "產生失敗",
    "player.onlineAlignStep": "對齊字幕",
    "player.onlineAligning": "正在對齊字幕…",
    "player.onlineAligningWait": "對齊中 稍等",
    "player.onlineAlignDone": "對齊完成",
    "player.onlineAlignedMsg": "字幕已和聲音對齊",
  },
  en: {
    // Opening a video
    "player.siteBili": "Bilibili",
    "player.onlineOpeningYt": "Opening YouTube…",
    "player.onlineOpeningBili": "Opening Bilibili…",
    "player.onlineGrabbingSubs": "Getting the video’s own subtitles…",
    "player.onlineSubSaveFailed": "The video’s own subtitles couldn’t be saved",
    "player.onlineError": "Something went wrong",

    // Playing
    "player.onlinePlay": "Play",
    "player.onlineReplay": "Replay",
    "player.onlineToggleOrigSub": "Toggle original subtitles",
    "player.onlinePlaybackSpeed": "Playback speed",
    "player.onlineHardMaskTitle": "Covers the video’s own subtitles · drag to move",

    // Saving a sentence with its sound
    "player.onlinePlayFirst": "Play up to a line first, then save it",
    "player.onlineSavedRecording": "✓ Saved · recording audio…",
    "player.onlineSavedWithAudio": "✓ Saved with its audio",
    "player.onlineSavedNoAudio": "Saved (without audio: {reason})",
    "player.onlinePlayerNotReady": "The player isn’t ready yet",
    "player.onlineAudioTapFailed": "Audio capture failed",
    "player.onlineNoAudioRecorded": "No sound was recorded",
    "player.onlineRecordFailed": "Recording failed",
    "player.onlineSaveFailed": "Saving failed",

    // Practising
    "player.onlinePracticeMode": "Practice mode",
    "player.onlinePmRetell": "Retell the sentence",
    "player.onlinePmMeaning": "Retell the gist",
    "player.onlinePmSpell": "Dictation",
    "player.onlinePronScoring": "Pronunciation scoring",
    "player.onlineCollections": "Word book",
    "player.onlineDragToPosition": "Drag the subtitles on the picture to place them",
    "player.onlineImitDragHint": "Drag the English and Chinese subtitles wherever feels comfortable.",

    // Moving subtitles in time
    "player.onlineNudgeShift": "Subtitle timing",
    "player.onlineNudgeEarlier": "Earlier",
    "player.onlineNudgeReset": "Back to zero",
    "player.onlineNudgeLater": "Later",

    // A-B loop
    "player.onlineBlockRepeat": "A–B loop",
    "player.onlineBlockRepeatOn": "Enable",
    "player.onlineSelectMethod": "How to set",
    "player.onlineBlockRepeatKey": "Key ({key}) · press at start and end",

    // Making and aligning subtitles
    "player.onlineGenerating": "Generating subtitles",
    "player.onlineGenFailed": "Generation failed",
    "player.onlineAlignStep": "Align subtitles",
    "player.onlineAligning": "Aligning subtitles…",
    "player.onlineAligningWait": "Aligning, hold on",
    "player.onlineAlignDone": "Alignment complete",
    "player.onlineAlignedMsg": "The subtitles now match the sound",
  },
});
