/*
 * Draws the learner's account button, the settings button and the reminder of due words. Both
 * buttons open the same settings window, each at its own category, held in state local to this
 * footer and apart from the window that the frame opens by event. In a rail the name and the
 * reminder are left out, and the avatar and gear remain.
 */
import { useState } from "react";
import { Avatar } from "../account/Avatar.tsx";
import { nameFromPhone, useUserProfile } from "../account/profile.ts";
import { type User, useUser } from "../account/session.ts";
import { useDueReminder } from "../books/dueReminder.ts";
import { IconButton } from "./controls/IconButton.tsx";
import { useI18n } from "./i18n.ts";
import styles from "./SidebarFooter.module.css";
import type { SettingsCategory } from "./settings/openSettings.ts";
import { SettingsModal } from "./settings/SettingsModal.tsx";
import { useStore } from "./store.tsx";

/** The foot of the navigation: the learner, the settings, and a word when reviews are due. */
export function SidebarFooter({ rail }: { rail: boolean }) {
  const { t } = useI18n();
  const { displayName } = useUserProfile();
  const user = useUser();
  // An empty display name counts as none here, so the account is asked for a name as well.
  const name = displayName || accountName(user);
  // Null means closed; a category both opens the window and chooses where it starts.
  const [settings, setSettings] = useState<SettingsCategory | null>(null);
  return (
    <footer className={styles.footer} data-rail={rail || undefined}>
      {!rail && <DueBubble />}
      <button
        type="button"
        className={styles.account}
        title={t("account.title")}
        onClick={() => setSettings("account")}
      >
        <Avatar size={26} />
        {!rail && name && <span className={styles.name}>{name}</span>}
      </button>
      <IconButton icon="gear" size="s" label={t("account.settings")} onClick={() => setSettings("general")} />
      {settings && <SettingsModal initialCat={settings} onClose={() => setSettings(null)} />}
    </footer>
  );
}

/**
 * Without a user, or with an anonymous one, there is no name and the button shows just the avatar.
 * A phone number goes before the account's own display name.
 */
function accountName(user: User | null): string | undefined {
  if (!user || user.isAnonymous) return undefined;
  return user.phone ? nameFromPhone(user.phone) : user.displayName;
}

/** Reminds of the words that are due, and leads to them. */
function DueBubble() {
  const { t } = useI18n();
  const openGlobalWordbook = useStore((state) => state.openGlobalWordbook);
  const { due, dismiss } = useDueReminder();
  if (due === 0) return null;
  return (
    <div className={styles.bubble}>
      <button
        type="button"
        className={styles.reminder}
        onClick={() => {
          // Following the reminder also dismisses it, as the close button does.
          dismiss();
          openGlobalWordbook();
        }}
      >
        {t("library.dueReminderPrefix")}
        <b>{due}</b>
        {t(due === 1 ? "library.dueReminderSuffixOne" : "library.dueReminderSuffix")}
      </button>
      <IconButton
        className={styles.dismiss}
        icon="close"
        size="s"
        label={t("library.dueReminderDismiss")}
        onClick={dismiss}
      />
    </div>
  );
}
