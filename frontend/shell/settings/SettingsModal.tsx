/*
 * Shows the settings window: a column of categories beside the pane of the chosen one. The chosen
 * category is the window's only state; the column changes it, and title and pane follow from it. A
 * single table of groups feeds the column, the title and the check of the category asked for at
 * opening, while a switch picks the pane, so the two have to be kept in step.
 */
import { useEffect, useState } from "react";
import { talvo } from "../../../bridge/talvo.ts";
import { Avatar } from "../../account/Avatar.tsx";
import { useUserProfile } from "../../account/profile.ts";
import { replaceUnknownModel } from "../../factory/subtitleModel.ts";
import type { TextKey } from "../../texts/tables.ts";
import { DialogFrame } from "../controls/DialogFrame.tsx";
import { Icon, type IconName } from "../controls/Icon.tsx";
import { IconButton } from "../controls/IconButton.tsx";
import { useI18n } from "../i18n.ts";
import { Placeholder } from "../Placeholder.tsx";
import { GeneralPane } from "./GeneralPane.tsx";
import type { SettingsCategory } from "./openSettings.ts";
import { ReminderPane } from "./ReminderPane.tsx";
import styles from "./SettingsModal.module.css";

interface Category {
  id: SettingsCategory;
  icon: IconName;
  /**
   * A text key, translated only when drawn, so that the labels follow a change of language made in
   * this very window.
   */
  label: TextKey;
}

/**
 * The order here is the order in the column.
 */
const GROUPS: { heading: TextKey; categories: Category[] }[] = [
  {
    heading: "account.navAccount",
    categories: [{ id: "account", icon: "user", label: "account.title" }],
  },
  {
    heading: "account.navApp",
    categories: [
      { id: "general", icon: "gear", label: "settings.cat.general" },
      { id: "subtitle2", icon: "bubble", label: "settings.cat.subtitle" },
      { id: "ai", icon: "globe", label: "settings.cat.ai" },
      { id: "srs", icon: "note", label: "settings.cat.srs" },
      { id: "feedback", icon: "feedback", label: "feedback.title" },
    ],
  },
];
/**
 * The same categories without their groups, for looking one up by its id.
 */
const CATEGORIES = GROUPS.flatMap((group) => group.categories);

interface SettingsModalProps {
  /** Where it opens; anything that isn't a category opens the general one. */
  initialCat?: string;
  /** The caller stops showing the window. */
  onClose: () => void;
}

export function SettingsModal({ initialCat, onClose }: SettingsModalProps) {
  const { t } = useI18n();
  // `initialCat` is read only when the window is first drawn; a later change of it doesn't move
  // the learner. "srs" opens the reminders, while an unknown "abc" finds no entry and becomes
  // "general".
  const [current, setCurrent] = useState(
    () => CATEGORIES.find(({ id }) => id === initialCat)?.id ?? "general",
  );
  // With no dependencies it runs when the window opens, and not again at each change of category.
  useEffect(replaceUnknownModel, []);

  // The section's key makes React build it anew for each category, so neither scroll position nor
  // a pane's state carries over to the next.
  return (
    <DialogFrame label={t("settings.title")} onClose={onClose} layer="settings" className={styles.window}>
      <CategoryColumn current={current} onSelect={setCurrent} />
      <section key={current} className={styles.pane}>
        <PaneTitle category={current} />
        <Pane category={current} />
      </section>
      <IconButton className={styles.close} icon="close" size="s" label={t("misc.close")} onClick={onClose} />
    </DialogFrame>
  );
}

interface CategoryColumnProps {
  current: SettingsCategory;
  onSelect: (category: SettingsCategory) => void;
}

/**
 * The account can be reached twice: by the button with the picture on top and by its entry in the
 * first group. An empty display name gives way to the placeholder text.
 */
function CategoryColumn({ current, onSelect }: CategoryColumnProps) {
  const { t } = useI18n();
  const { displayName } = useUserProfile();
  return (
    <nav className={styles.column}>
      <button type="button" className={styles.account} onClick={() => onSelect("account")}>
        <Avatar size={36} />
        <span>{displayName || t("account.nicknamePh")}</span>
      </button>
      {GROUPS.map(({ heading, categories }) => (
        <div key={heading} className={styles.group}>
          <h3>{t(heading)}</h3>
          {categories.map(({ id, icon, label }) => (
            <button
              key={id}
              type="button"
              aria-current={id === current ? "page" : undefined}
              onClick={() => onSelect(id)}
            >
              <Icon name={icon} size={18} />
              <span>{t(label)}</span>
            </button>
          ))}
        </div>
      ))}
    </nav>
  );
}

function PaneTitle({ category }: { category: SettingsCategory }) {
  const { t } = useI18n();
  const label = CATEGORIES.find(({ id }) => id === category)?.label;
  // The app's version is shown beside the feedback title only.
  return (
    <h2>
      {label && t(label)}
      {category === "feedback" && <span className={styles.version}>v{talvo.appVersion}</span>}
    </h2>
  );
}

function Pane({ category }: { category: SettingsCategory }) {
  // There is no default: a category added to `SettingsCategory` needs a case here as well as an
  // entry in `GROUPS`, or its pane stays empty.
  switch (category) {
    case "account":
      return <Placeholder text="soon.account" />;
    case "general":
      return <GeneralPane />;
    case "subtitle2":
      return <Placeholder text="soon.newSubtitles" />;
    case "ai":
      return <Placeholder text="soon.ai" />;
    case "srs":
      return <ReminderPane />;
    case "feedback":
      return <Placeholder text="soon.feedback" />;
  }
}
