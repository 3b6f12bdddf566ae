import { switchPreference } from "../shell/preference.ts";

/** Whether a card says when its subtitles or their translation are ready. */
const notice = switchPreference("ui.subtitleDoneNotice", true);

export const getSubtitleDoneNotice = notice.get;
export const useSubtitleDoneNotice = notice.use;
export const setSubtitleDoneNotice = notice.set;
