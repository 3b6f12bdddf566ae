/*
 * Lets the learner pick the backdrop kind and swap the file behind it. Both go through the stores
 * that the backdrop itself reads, so a choice made here shows there without any props between
 * them.
 */
import { Button } from "../shell/controls/Button.tsx";
import { Select } from "../shell/controls/Select.tsx";
import { useI18n } from "../shell/i18n.ts";
import { BACKDROPS, type Backdrop, backdropChoice, backdropFiles, chooseBackdropFile } from "./backdrops.ts";
import { giveKeysBack } from "./playerKeys.ts";

/** Chooses what is seen while sound alone plays. */
export function BackdropControls() {
  const { t } = useI18n();
  const kind = backdropChoice.use();
  // Both paths are read whatever the kind is, because hooks must run in the same order on each
  // render.
  const files = { bgvideo: backdropFiles.bgvideo.use(), bgimage: backdropFiles.bgimage.use() };
  // A swap button needs a stored file; before that, the backdrop shows its own button for choosing
  // one.
  return (
    <>
      {kind === "bgvideo" && files.bgvideo && (
        <Button kind="quiet" title={t("player.changeBgVideo")} onClick={() => void chooseBackdropFile(kind)}>
          {t("player.swapBgVideo")}
        </Button>
      )}
      {kind === "bgimage" && files.bgimage && (
        <Button kind="quiet" title={t("player.changeBgImage")} onClick={() => void chooseBackdropFile(kind)}>
          {t("player.swapBgImage")}
        </Button>
      )}
      <Select
        title={t("player.backdropStyle")}
        value={kind}
        onChange={(value) => backdropChoice.set(value as Backdrop)}
        onClose={giveKeysBack}
      >
        {BACKDROPS.map((each) => (
          <option key={each} value={each}>
            {t(`player.backdrop.${each}`)}
          </option>
        ))}
      </Select>
    </>
  );
}
