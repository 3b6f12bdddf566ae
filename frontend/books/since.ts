import { translate } from "../shell/i18n.ts";
import type { Locale } from "../texts/table.ts";
import { DAY } from "./schedule.ts";

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/** How long ago the time was, such as "3 天前", in whole units that have passed. */
export function humanizeSince(time: number, now: number, locale: Locale = "zh"): string {
  const past = now - time;
  if (past < MINUTE) return translate(locale, "since.now");
  if (past < HOUR) return translate(locale, "since.minutes", { n: Math.floor(past / MINUTE) });
  if (past < DAY) return translate(locale, "since.hours", { n: Math.floor(past / HOUR) });
  return translate(locale, "since.days", { n: Math.floor(past / DAY) });
}
