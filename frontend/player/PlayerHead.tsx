/*
 * Draws the bar above a player: the way back, the title with an icon for the mode, and, where the
 * caller supplies a menu, the button that opens it. Whether the menu is open is held by the
 * caller; the button and the listeners on the window only ask for a change through setMenuOpen.
 * The menu's content is built only while it is open.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef } from "react";
import { Icon } from "../shell/controls/Icon.tsx";
import { IconButton } from "../shell/controls/IconButton.tsx";
import { useI18n } from "../shell/i18n.ts";
import { KebabHint, markKebabHintSeen } from "./KebabHint.tsx";
import styles from "./PlayerHead.module.css";
import type { VideoPlayerProps } from "./VideoPlayer.tsx";

interface PlayerHeadProps {
  player: VideoPlayerProps;
  menuOpen: boolean;
  setMenuOpen: (open: boolean) => void;
  /** What the menu button opens; without it, there is no button. */
  menu?: () => ReactNode;
}

export function PlayerHead({ player, menuOpen, setMenuOpen, menu }: PlayerHeadProps) {
  const { t } = useI18n();
  const { title, mode, onBack } = player;
  return (
    <header className={styles.head}>
      <IconButton icon="home" size="s" label={t("player.backHome")} onClick={onBack} />
      <h1>
        {mode && <Icon name={mode === "speak" ? "speak" : "headphones"} />}
        <span>{title}</span>
      </h1>
      {menu && (
        <MenuButton open={menuOpen} setOpen={setMenuOpen}>
          {menuOpen && menu()}
        </MenuButton>
      )}
    </header>
  );
}

interface MenuButtonProps {
  open: boolean;
  setOpen: (open: boolean) => void;
  children: ReactNode;
}

function MenuButton({ open, setOpen, children }: MenuButtonProps) {
  const { t } = useI18n();
  const wrapper = useRef<HTMLDivElement>(null);

  // An effect event sees the setOpen of the latest render, so the effect below needs to depend on
  // open alone. A press on the button counts as inside: if it closed the menu here, the click that
  // follows would open it again. When the window itself loses focus, the target is no Node, so the
  // menu closes.
  const closeFromOutside = useEffectEvent((event: Event) => {
    const inside = event.target instanceof Node && wrapper.current?.contains(event.target);
    if (!inside) setOpen(false);
  });
  useEffect(() => {
    if (!open) return;
    window.addEventListener("mousedown", closeFromOutside);
    window.addEventListener("blur", closeFromOutside);
    return () => {
      window.removeEventListener("mousedown", closeFromOutside);
      window.removeEventListener("blur", closeFromOutside);
    };
  }, [open]);

  return (
    <div ref={wrapper} className={styles.menu}>
      <KebabHint />
      <IconButton
        icon="more"
        size="s"
        label={t("player.moreSettings")}
        aria-haspopup="menu"
        aria-expanded={open}
        onClick={() => {
          markKebabHintSeen();
          setOpen(!open);
        }}
      />
      {children}
    </div>
  );
}
