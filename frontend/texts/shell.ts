import { textTable } from "./table.ts";

/** Consent gate, window buttons, notices and hints, and the words that many controls share. */
export const shell = textTable({
  zh: {
    "consent.welcome": "欢迎使用 Tembly",
    "consent.sub": "开始前请阅读并同意以下条款。",
    "consent.agreePrefix": "我已阅读并同意",
    "consent.privacy": "《隐私政策》",
    "consent.and": "和",
    "consent.agreement": "《用户服务协议》",
    "consent.decline": "不同意并退出",
    "consent.accept": "同意并继续",

    "wctl.close": "关闭",
    "wctl.minimize": "最小化",
    "wctl.maximize": "最大化 / 还原",

    "hint.dontShow": "不再提示",
    "hint.gotIt": "知道了",

    "dnotice.closeAria": "关闭说明",
    "dnotice.dontShow": "关闭，以后不再显示",

    "nav.resize": "拖动调整宽度",
    "misc.close": "关闭",
    "misc.clearSearch": "清除搜索内容",
  },
  // The terms are one and the same Chinese text in both scripts' locales, and so is the gate before them.
  "zh-Hant": {
    "hint.dontShow": "不再提示",
    "hint.gotIt": "知道了",

    "dnotice.closeAria": "關閉說明",
    "dnotice.dontShow": "關閉，以後不再顯示",

    "nav.resize": "拖曳調整寬度",
    "misc.close": "關閉",
    "misc.clearSearch": "清除搜尋內容",
  },
  en: {
    "consent.welcome": "Welcome to Tembly",
    "consent.sub": "Read and accept the terms below before you begin.",
    "consent.agreePrefix": "I have read and accept the ",
    "consent.privacy": "Privacy Policy",
    "consent.and": " and the ",
    "consent.agreement": "Terms of Service",
    "consent.decline": "Decline and quit",
    "consent.accept": "Accept and continue",

    "wctl.close": "Close",
    "wctl.minimize": "Minimize",
    "wctl.maximize": "Maximize / Restore",

    "hint.dontShow": "Don’t show again",
    "hint.gotIt": "Got it",

    "dnotice.closeAria": "Close notice",
    "dnotice.dontShow": "Close and don’t show again",

    "nav.resize": "Drag to resize",
    "misc.close": "Close",
    "misc.clearSearch": "Clear search",
  },
});
