/*
 * Draws the main navigation from a fixed table and puts the sidebar's footer below it. A press
 * writes the view to the store, and the frame, which reads the same field, changes the main area.
 */
import type { TextKey } from "../texts/tables.ts";
import { Icon, type IconName } from "./controls/Icon.tsx";
import { useI18n } from "./i18n.ts";
import styles from "./Navigation.module.css";
import type { View } from "./navigationSlice.ts";
import { SidebarFooter } from "./SidebarFooter.tsx";
import { useStoreFields } from "./store.tsx";

/**
 * The order here is the order of the buttons. Views such as "wordbook" and "article" have no
 * entry, so while one of them is shown no button is marked as the current page.
 */
const NAV: { key: View; tkey: TextKey; icon: IconName }[] = [
  { key: "prepare", tkey: "nav.prepare", icon: "toolbox" },
  { key: "training", tkey: "nav.training", icon: "headphones" },
  { key: "imitation", tkey: "nav.imitation", icon: "bubble" },
];

/** The way between the main views; a narrow sidebar shows it as a rail of icons. */
export function Navigation({ rail }: { rail: boolean }) {
  const { t } = useI18n();
  const { view, setView } = useStoreFields("view", "setView");
  return (
    <div className={styles.navigation} data-rail={rail || undefined}>
      <div className={styles.brand}>Tembly</div>
      <nav className={styles.items}>
        {NAV.map(({ key, tkey, icon }) => (
          <button
            key={key}
            type="button"
            aria-current={view === key ? "page" : undefined}
            aria-label={t(tkey)}
            title={rail ? t(tkey) : undefined}
            onClick={() => setView(key)}
          >
            <Icon name={icon} size={18} />
            <span>{t(tkey)}</span>
          </button>
        ))}
      </nav>
      <SidebarFooter rail={rail} />
    </div>
  );
}
