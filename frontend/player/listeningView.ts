import { switchPreference } from "../shell/preference.ts";

/** What the listening page shows: the two subtitle tracks, and the number of the current line. */
export const primaryShown = switchPreference("listen.sub1Visible", true);
export const secondShown = switchPreference("listen.sub2Visible", true);
export const counterShown = switchPreference("listen.counter", true);
