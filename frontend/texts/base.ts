import { textTable } from "./table.ts";

/** Navigation, the tabs of the materials view, signing in, the update notice. */
export const base = textTable({
  zh: {
    // Sidebar
    "nav.prepare": "素材库",
    "nav.training": "听力练习",
    "nav.imitation": "口语练习",

    // Materials view
    "prepare.title": "素材库",
    "prepare.sub": "导入视频，配好双语字幕，就可以开始练习。",
    "tab.library": "我的知识库",
    "tab.cloud": "在线资源",
    "tab.subtitle": "生成字幕",
    "tab.translate": "翻译字幕",
    "tab.tts": "文字转语音",
    "tab.desub": "去除字幕",
    "tab.cet": "四六级真题",
    "tab.bili": "在线视频",
    "tab.test": "测试",
    "tab.more": "更多",
    "tab.collapse": "收起",

    // Account
    "account.signedOut": "未登录",
    "account.login": "登录",
    "account.logout": "退出登录",
    "login.title": "登录",
    "login.name": "昵称",
    "login.namePlaceholder": "怎么称呼你",
    "login.email": "邮箱",
    "login.emailPlaceholder": "name@example.com",
    "login.submit": "登录",
    "login.cancel": "取消",
    "login.mockHint": "只在这台电脑上登录，不会上传任何信息。",

    // Update notice
    "update.found": "发现新版本 v{version}",
    "update.download": "下载",
    "update.soon": "即将推出",
    "update.later": "以后再说",
    "update.update": "更新",
    "update.downloading": "下载中 {percent}%",
    "update.ready": "v{version} 已下载",
    "update.failed": "更新失败，请到官网下载",
  },
  "zh-Hant": {
    // Sidebar
    "nav.prepare": "素材庫",
    "nav.training": "聽力練習",
    "nav.imitation": "口說練習",

    // Materials view
    "prepare.title": "素材庫",
    "prepare.sub": "匯入影片、配好雙語字幕，就能開始練習。",
    "tab.library": "我的知識庫",
    "tab.cloud": "線上資源",
    "tab.subtitle": "產生字幕",
    "tab.translate": "翻譯字幕",
    "tab.tts": "文字轉語音",
    "tab.desub": "去除字幕",
    "tab.cet": "四六級考古題",
    "tab.bili": "線上影片",
    "tab.test": "測試",
    "tab.more": "更多",
    "tab.collapse": "收合",

    // Account
    "account.signedOut": "未登入",
    "account.login": "登入",
    "account.logout": "登出",
    "login.title": "登入",
    "login.name": "暱稱",
    "login.namePlaceholder": "怎麼稱呼你",
    "login.email": "電子郵件",
    "login.emailPlaceholder": "name@example.com",
    "login.submit": "登入",
    "login.cancel": "取消",
    "login.mockHint": "只在這台電腦上登入，不會上傳任何資料。",

    // Update notice
    "update.download": "下載",
    "update.soon": "即將推出",
    "update.later": "稍後再說",
    "update.update": "更新",
    "update.failed": "更新失敗，請到官網下載",
  },
  en: {
    // Sidebar
    "nav.prepare": "Library",
    "nav.training": "Listening",
    "nav.imitation": "Speaking",

    // Materials view
    "prepare.title": "Library",
    "prepare.sub": "Import a video, pair it with bilingual subtitles, and start practising.",
    "tab.library": "My Library",
    "tab.cloud": "Online",
    "tab.subtitle": "Subtitles",
    "tab.translate": "Translate",
    "tab.tts": "Text to Speech",
    "tab.desub": "Remove Subtitles",
    "tab.cet": "CET Exams",
    "tab.bili": "Online Video",
    "tab.test": "Test",
    "tab.more": "More",
    "tab.collapse": "Show less",

    // Account
    "account.signedOut": "Not signed in",
    "account.login": "Sign in",
    "account.logout": "Sign out",
    "login.title": "Sign in",
    "login.name": "Name",
    "login.namePlaceholder": "What should we call you?",
    "login.email": "Email",
    "login.emailPlaceholder": "name@example.com",
    "login.submit": "Sign in",
    "login.cancel": "Cancel",
    "login.mockHint": "You sign in on this computer only; nothing is sent anywhere.",

    // Update notice
    "update.found": "Version {version} is available",
    "update.download": "Download",
    "update.soon": "Coming soon",
    "update.later": "Later",
    "update.update": "Update",
    "update.downloading": "Downloading {percent}%",
    "update.ready": "v{version} downloaded",
    "update.failed": "Update failed — please download from the site",
  },
});
