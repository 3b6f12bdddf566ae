/*
 * Sets the shared brightness preference between 0.3 and 1, which MediaFile turns into a filter on
 * its video.
 */
import { Icon } from "../shell/controls/Icon.tsx";
import { useI18n } from "../shell/i18n.ts";
import { MenuSlider } from "./MenuSlider.tsx";
import { setPlaybackPrefs, usePlaybackPrefs } from "./playbackPrefs.ts";

/** Dims the picture of every player. */
export function BrightnessControl() {
  const { t } = useI18n();
  // The text is rounded because 0.55 * 100 gives 55.00000000000001 in floating point; the learner
  // reads 55%.
  const { videoBrightness } = usePlaybackPrefs();
  return (
    <MenuSlider
      label={t("player.brightness")}
      valueText={`${Math.round(videoBrightness * 100)}%`}
      value={videoBrightness}
      onChange={(value) => setPlaybackPrefs({ videoBrightness: value })}
      min={0.3}
      max={1}
      step={0.05}
      low={<Icon name="dim" size={14} />}
      high={<Icon name="sun" size={17} />}
    />
  );
}
