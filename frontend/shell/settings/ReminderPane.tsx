/*
 * Draws one switch for each kind of reminder, reading and writing the shared review preferences
 * directly.
 */
import { setSrsPref, useSrsPrefs } from "../../books/srsPrefs.ts";
import { Switch } from "../controls/Switch.tsx";
import { useI18n } from "../i18n.ts";
import { SettingRow } from "./SettingRow.tsx";

/**
 * Each name is both a preference's key and part of two text keys, so a new one needs all three.
 */
const REMINDERS = ["words", "videos"] as const;

export function ReminderPane() {
  const { t } = useI18n();
  const prefs = useSrsPrefs();
  return REMINDERS.map((name) => {
    const title = `${t("settings.srs")} · ${t(`settings.srs.${name}`)}`;
    return (
      <SettingRow key={name} title={title} hint={t(`settings.srs.${name}Desc`)}>
        <Switch label={title} on={prefs[name]} onChange={(on) => setSrsPref(name, on)} />
      </SettingRow>
    );
  });
}
