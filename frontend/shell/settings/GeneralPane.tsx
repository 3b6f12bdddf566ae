/*
 * Draws the general settings as a column of rows, each pairing a translated title with its
 * control. A control reads its value through a hook and hands changes straight to the matching
 * setter, so the pane holds no state of its own and has nothing to undo on closing. Theme,
 * language and brightness have components of their own because they need more than a switch.
 */
import {
  CARD_BRIGHTNESS_MAX,
  CARD_BRIGHTNESS_MIN,
  setCardBrightness,
  setCardShowStats,
  useCardBrightness,
  useCardShowStats,
} from "../../library/card/cardPrefs.ts";
import {
  setCopyToCache,
  setWebdavEnabled,
  useCopyToCache,
  useWebdavEnabled,
} from "../../library/importPrefs.ts";
import { setSubtitleDoneNotice, useSubtitleDoneNotice } from "../../library/subtitleDoneNotice.ts";
import type { Locale } from "../../texts/table.ts";
import { Icon } from "../controls/Icon.tsx";
import { Segments } from "../controls/Segments.tsx";
import { Select } from "../controls/Select.tsx";
import { Slider } from "../controls/Slider.tsx";
import { Switch } from "../controls/Switch.tsx";
import { LOCALES, setLocale, useI18n } from "../i18n.ts";
import { setThemeMode, useThemeMode } from "../theme.ts";
import styles from "./GeneralPane.module.css";
import { SettingRow } from "./SettingRow.tsx";

/** Every control acts at once; there is nothing to save. */
export function GeneralPane() {
  const { t } = useI18n();
  // The switches' hooks are called right inside the markup. React tells hooks apart by their
  // order, so none of these rows may be put behind a condition as it stands; such a row would
  // first need a component of its own. The row about removal has no control and only informs.
  return (
    <>
      <ThemeRow />
      <LanguageRow />
      <BrightnessRow />
      <SettingRow title={t("settings.cardStats")} hint={t("settings.cardStatsHint")}>
        <Switch label={t("settings.cardStats")} on={useCardShowStats()} onChange={setCardShowStats} />
      </SettingRow>
      <SettingRow title={t("settings.copyImport")} hint={t("settings.copyImportHint")}>
        <Switch label={t("settings.copyImport")} on={useCopyToCache()} onChange={setCopyToCache} />
      </SettingRow>
      <SettingRow title={t("settings.subtitleDoneNotice")} hint={t("settings.subtitleDoneNoticeHint")}>
        <Switch
          label={t("settings.subtitleDoneNotice")}
          on={useSubtitleDoneNotice()}
          onChange={setSubtitleDoneNotice}
        />
      </SettingRow>
      <SettingRow title={t("settings.removeInfo")} hint={t("settings.removeInfoHint")} />
      <SettingRow title={t("settings.webdav")} hint={t("settings.webdavHint")}>
        <Switch label={t("settings.webdav")} on={useWebdavEnabled()} onChange={setWebdavEnabled} />
      </SettingRow>
    </>
  );
}

function ThemeRow() {
  const { t } = useI18n();
  // Serves as the row's heading and as the control's label, so that the name read out is the one
  // on screen.
  const title = t("settings.theme");
  return (
    <SettingRow title={title} hint={t("settings.theme.hint")}>
      <Segments
        label={title}
        value={useThemeMode()}
        onChange={setThemeMode}
        options={[
          { value: "system", label: t("settings.theme.system") },
          { value: "light", label: t("settings.theme.light") },
          { value: "dark", label: t("settings.theme.dark") },
        ]}
      />
    </SettingRow>
  );
}

function LanguageRow() {
  const { t, locale } = useI18n();
  const title = t("settings.language");
  // The cast holds because the options are drawn from `LOCALES` alone. Their labels come from that
  // list and not from `t`, so a language keeps its name whichever one is current, and a learner
  // can find their own again.
  return (
    <SettingRow title={title} hint={t("settings.language.hint")}>
      <Select
        label={title}
        className={styles.language}
        value={locale}
        onChange={(value) => setLocale(value as Locale)}
      >
        {LOCALES.map(({ value, label }) => (
          <option key={value} value={value}>
            {label}
          </option>
        ))}
      </Select>
    </SettingRow>
  );
}

function BrightnessRow() {
  const { t } = useI18n();
  const brightness = useCardBrightness();
  const title = t("settings.cardBrightness");
  // Brightness is a fraction: 0.85 shows as "85%". Rounding is needed because steps of 0.05 aren't
  // exact in binary; 0.55 * 100 gives slightly more than 55. The same text goes to the slider as
  // its spoken value and to the label beside it.
  const percent = `${Math.round(brightness * 100)}%`;
  return (
    <SettingRow title={title}>
      <div className={styles.brightness}>
        <Icon name="dim" />
        <Slider
          label={title}
          className={styles.slider}
          value={brightness}
          onChange={setCardBrightness}
          min={CARD_BRIGHTNESS_MIN}
          max={CARD_BRIGHTNESS_MAX}
          step={0.05}
          valueText={percent}
        />
        <Icon name="sun" />
        <span className={styles.percent}>{percent}</span>
      </div>
    </SettingRow>
  );
}
