/*
 * Offers sliders for the height and size of the captions and a button that resets their style.
 * Values come from the shared subtitle style and go straight back to it on each change.
 */
import { Button } from "../shell/controls/Button.tsx";
import { useI18n } from "../shell/i18n.ts";
import { MenuSlider } from "./MenuSlider.tsx";
import styles from "./SubtitleStyleSettings.module.css";
import { resetSubtitleStyle, SUBTITLE_LIMITS, setSubtitleStyle, useSubtitleStyle } from "./subtitleStyle.ts";

/** Place and size of the captions. */
export function SubtitleStyleSettings({ hidePosition = false }: { hidePosition?: boolean }) {
  const { t } = useI18n();
  const style = useSubtitleStyle();
  // Each placement has a height of its own. The one name picks the value, its limits and the field
  // to write: with below set, moving the slider to 12 writes bottomBelow and leaves bottom alone.
  const position = style.below ? "bottomBelow" : "bottom";
  return (
    <div>
      {!hidePosition && (
        <MenuSlider
          label={t("substyle.position")}
          valueText={`${style[position]}%`}
          value={style[position]}
          onChange={(value) => setSubtitleStyle({ [position]: value })}
          {...SUBTITLE_LIMITS[position]}
        />
      )}
      <MenuSlider
        label={t("substyle.fontSize")}
        valueText={`${style.fontSize}px`}
        value={style.fontSize}
        onChange={(fontSize) => setSubtitleStyle({ fontSize })}
        {...SUBTITLE_LIMITS.fontSize}
      />
      <Button kind="quiet" size="s" className={styles.reset} onClick={resetSubtitleStyle}>
        {t("substyle.reset")}
      </Button>
    </div>
  );
}
