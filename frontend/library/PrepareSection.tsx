/*
 * Draws the materials page: a header with the tabs and an empty slot for tools, and under it the
 * screen of the tab that the store holds as `prepareTab`. The slot's element is passed down
 * through `HeaderPlace`, so that a screen deeper in the tree can have its tools in the header. The
 * choice of tab lives in the store, while the unfolding of the extra tabs is local state with a
 * stored preference behind it.
 */
import { useState } from "react";
import { classes } from "../shell/controls/classes.ts";
import { Icon } from "../shell/controls/Icon.tsx";
import { useI18n } from "../shell/i18n.ts";
import { Placeholder } from "../shell/Placeholder.tsx";
import { switchPreference } from "../shell/preference.ts";
import { useStore, useStoreFields } from "../shell/store.tsx";
import type { TextKey } from "../texts/tables.ts";
import { HeaderPlace } from "./HeaderTools.tsx";
import { MyLibrary } from "./MyLibrary.tsx";
import styles from "./PrepareSection.module.css";

interface Tab {
  key: string;
  tkey: TextKey;
}

const ALWAYS_TABS: Tab[] = [
  { key: "library", tkey: "tab.library" },
  { key: "cloud", tkey: "tab.cloud" },
];
const MORE_TABS: Tab[] = [{ key: "tts", tkey: "tab.tts" }];

const tabsExpanded = switchPreference("prepare.tabsExpanded", false);

/** The materials page: tabs that are also its title, and the screen of the current one. */
export function PrepareSection() {
  const tab = useStore((state) => state.prepareTab);
  // State and not a plain ref, because the slot's element does not exist until the first commit.
  // Setting state then renders again, and the screen gets the element in place of null.
  const [headerPlace, setHeaderPlace] = useState<HTMLElement | null>(null);
  return (
    <div className={styles.page}>
      <header className={styles.head}>
        <Tabs />
        <div ref={setHeaderPlace} className={styles.tools} />
      </header>
      <div data-scroll-area className={classes(styles.content, tab === "library" && styles.bare)}>
        <HeaderPlace value={headerPlace}>
          <Screen tab={tab} />
        </HeaderPlace>
      </div>
    </div>
  );
}

/**
 * `tab` is a plain string, so the compiler does not notice a tab that is listed above but has no
 * case here: it would show its button and an empty page.
 */
function Screen({ tab }: { tab: string }) {
  switch (tab) {
    case "library":
      return <MyLibrary />;
    case "cloud":
      return <Placeholder text="soon.cloud" />;
    case "tts":
      return <Placeholder text="soon.tts" />;
    default:
      return null;
  }
}

function Tabs() {
  const { t } = useI18n();
  const { prepareTab, setPrepareTab } = useStoreFields("prepareTab", "setPrepareTab");
  // The current tab's button never starts out hidden.
  const [expanded, setExpanded] = useState(
    () => tabsExpanded.get() || MORE_TABS.some(({ key }) => key === prepareTab),
  );
  // Only a press is stored, not the unfolding that a current extra tab causes. With the preference
  // off and "tts" current, `expanded` starts out true while the preference stays false, and the
  // first press folds the tabs and stores false.
  const toggle = () => {
    setExpanded(!expanded);
    tabsExpanded.set(!expanded);
  };
  const toggleLabel = t(expanded ? "tab.collapse" : "tab.more");
  // A function that returns an element, not a component, so it can go straight into both `map`
  // calls. That is why the `key` sits on the button itself.
  const tabButton = ({ key, tkey }: Tab) => (
    <button
      key={key}
      type="button"
      aria-current={key === prepareTab ? "page" : undefined}
      onClick={() => setPrepareTab(key)}
    >
      {t(tkey)}
    </button>
  );
  return (
    <nav className={styles.tabs} aria-label={t("prepare.title")}>
      {ALWAYS_TABS.map(tabButton)}
      {MORE_TABS.length > 0 && (
        <button
          type="button"
          className={styles.toggle}
          aria-label={toggleLabel}
          aria-expanded={expanded}
          title={toggleLabel}
          onClick={toggle}
        >
          {/* The tabs that it has brought out need the room. */}
          {!expanded && toggleLabel}
          <Icon name="chevronDown" />
        </button>
      )}
      {expanded && MORE_TABS.map(tabButton)}
    </nav>
  );
}
