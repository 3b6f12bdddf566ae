import { type Translate, useI18n } from "../shell/i18n.ts";
import styles from "./lookupMenu.module.css";
import type { MenuItems } from "./NestedMenu.tsx";
import { nextIn } from "./nextIn.ts";
import { type SubListPrefs, setSubListPrefs, useSubListPrefs } from "./subListPrefs.ts";

const STYLES = ["dot", "line", "color"] as const;

const STYLE_TEXTS = { dot: "player.lkDot", line: "player.lkLine", color: "player.lkColor" } as const;

/** How looked-up words are marked: entries of the players' menus. */
export function lookupMenuItems(prefs: SubListPrefs, t: Translate): MenuItems {
  const { lookupMark, lookupStyle } = prefs;
  return [
    {
      kind: "toggle",
      label: t("player.lookupMark"),
      on: lookupMark,
      onToggle: () => setSubListPrefs({ lookupMark: !lookupMark }),
    },
    // To come here, with the word book: marks for collected words, in place of looked-up ones or beside them.
    lookupMark && {
      kind: "cycle",
      label: t("player.lookupStyle"),
      value: t(STYLE_TEXTS[lookupStyle] ?? STYLE_TEXTS.dot),
      onClick: () => setSubListPrefs({ lookupStyle: nextIn(STYLES, lookupStyle) }),
    },
    lookupMark && lookupStyle === "color" && { kind: "custom", render: () => <LookupColorPicker /> },
  ];
}

/** The last one is the ink in which the application itself marks things; it follows the theme. */
export const PRESETS = ["#3a6ea5", "#d8593f", "#d9822b", "#3f9142", "var(--accent)"];

/** Where the free choice begins. */
const FIRST_FREE_COLOR = "#8a5cb8";

/** The colour of marked words: one of five, or any other. */
export function LookupColorPicker() {
  const { t } = useI18n();
  const { lookupColor } = useSubListPrefs();
  const isFree = !PRESETS.includes(lookupColor);
  const choose = (color: string) => setSubListPrefs({ lookupColor: color });
  return (
    <fieldset className={styles.colors} aria-label={t("player.lookupColor")}>
      {PRESETS.map((color, index) => (
        <button
          key={color}
          type="button"
          className={styles.swatch}
          style={{ background: color }}
          aria-label={t("player.presetColor", { n: index + 1 })}
          aria-pressed={color === lookupColor}
          onClick={() => choose(color)}
        />
      ))}
      <input
        type="color"
        className={styles.swatch}
        data-free={isFree ? "chosen" : "open"}
        title={t("player.lookupAnyColor")}
        aria-label={t("player.lookupAnyColor")}
        value={isFree ? lookupColor : FIRST_FREE_COLOR}
        onChange={(event) => choose(event.target.value)}
      />
    </fieldset>
  );
}
