/*
 * The line of facts under a card's title: origin and level, then the practice counts that are
 * above zero. The caller supplies `id`, so that the card can refer to this text as its
 * description.
 */
import type { LibraryItem } from "../../../common/library.ts";
import { humanizeSince } from "../../books/since.ts";
import { Icon } from "../../shell/controls/Icon.tsx";
import { useI18n } from "../../shell/i18n.ts";
import type { TextKey } from "../../texts/tables.ts";
import styles from "./CardMeta.module.css";
import { useCardShowStats } from "./cardPrefs.ts";
import { levelKey } from "./levels.ts";

/** Where an item comes from, how hard it is and how often it was practised. */
export function CardMeta({ item, id }: { item: LibraryItem; id: string }) {
  const { t, locale } = useI18n();
  const showStats = useCardShowStats();
  // A level that `levelKey` knows is shown translated, and any other as it is stored. Without a
  // level the dot goes too.
  const key = levelKey(item.level);
  const level = key ? t(key) : item.level;
  // With the statistics switched off, or no practice on record, the empty object lets the zeros
  // apply, and zeros hide both counts.
  const { listenCount = 0, speakCount = 0, lastAt = 0 } = (showStats && item.practice) || {};

  return (
    <div className={styles.meta} id={id}>
      <span className={styles.origin}>
        {t(originKey(item))}
        {level && <i className={styles.dot} />}
        {level}
      </span>
      {listenCount > 0 && (
        <span
          className={styles.count}
          title={t("library.listenStat", {
            count: listenCount,
            since: humanizeSince(lastAt, Date.now(), locale),
          })}
        >
          <Icon name="ear" size={14} />
          {listenCount}
        </span>
      )}
      {speakCount > 0 && (
        <span className={styles.count} title={t("library.speakStat", { count: speakCount })}>
          <Icon name="bubble" size={14} />
          {speakCount}
        </span>
      )}
    </div>
  );
}

function originKey({ source, state }: LibraryItem): TextKey {
  if (source === "tts") return "library.badgeTts";
  if (source === "local") return "library.badgeLocal";
  // A cloud item counts as downloaded once its state is "local". In any other state, "failed"
  // included, it falls through to the cloud badge, as does an item without a source.
  if (source === "download" || (source === "cloud" && state === "local")) return "library.badgeDownload";
  return "library.badgeCloud";
}
