import { textTable } from "./table.ts";

/** The learner's account, as the sidebar and the settings window name it, the way to write to us, and the terms. */
export const account = textTable({
  zh: {
    "account.title": "我的账户",
    "account.navAccount": "账户",
    "account.navApp": "应用",
    "account.settings": "设置",
    "account.nicknamePh": "给自己起个名字",
    "feedback.title": "意见反馈",
    "legal.privacy": "隐私政策",
    "legal.agreement": "用户服务协议",
  },
  "zh-Hant": {
    "account.title": "我的帳戶",
    "account.navAccount": "帳戶",
    "account.navApp": "應用程式",
    "account.settings": "設定",
    "account.nicknamePh": "幫自己取個名字",
    "feedback.title": "意見回饋",
    "legal.privacy": "隱私權政策",
    "legal.agreement": "使用者服務協議",
  },
  en: {
    "account.title": "My account",
    "account.navAccount": "Account",
    "account.navApp": "App",
    "account.settings": "Settings",
    "account.nicknamePh": "Your name",
    "feedback.title": "Feedback",
    "legal.privacy": "Privacy Policy",
    "legal.agreement": "Terms of Service",
  },
});
