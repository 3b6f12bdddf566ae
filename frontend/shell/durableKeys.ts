/** The accepted version of the terms. */
export const CONSENT_KEY = "talvo.consent";
/** The interface's language, which the back end's dialogs follow. */
export const LOCALE_KEY = "talvo.locale";

/** Local-storage values that must outlive the pages' storage: the app state holds a copy of each. */
export const DURABLE_KEYS = [CONSENT_KEY, LOCALE_KEY];
