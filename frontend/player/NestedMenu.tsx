import {
  type CSSProperties,
  type KeyboardEvent,
  type MouseEvent,
  type PointerEvent,
  type ReactNode,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { classes } from "../shell/controls/classes.ts";
import { useEscape } from "../shell/controls/escape.ts";
import { giveFocusBack, tabStops } from "../shell/controls/focus.ts";
import { Icon } from "../shell/controls/Icon.tsx";
import { useI18n } from "../shell/i18n.ts";
import type { Mark } from "./mastery.ts";
import styles from "./NestedMenu.module.css";

export type MenuItem =
  | {
      kind: "action";
      label: string;
      onClick: () => void;
      /** Closes the whole menu. */
      closeOnClick?: boolean;
      /** Goes back to the column before. */
      back?: boolean;
      selected?: boolean;
      /** It leads somewhere else. */
      arrow?: boolean;
    }
  | { kind: "toggle"; label: string; on: boolean; onToggle: () => void }
  /** Each click takes the next value. */
  | { kind: "cycle"; label: string; value: string; onClick: () => void }
  | {
      kind: "submenu";
      /** Tells it from the other submenus of its column. */
      label: string;
      value?: string;
      /** Called on each click, before the column opens or closes. */
      onActivate?: () => void;
      items: MenuItems;
    }
  /** Heads the entries that follow. */
  | { kind: "title"; label: string; dot?: Mark }
  | { kind: "custom"; render: () => ReactNode };

/** Conditions can leave empty entries behind; they aren't drawn. */
export type MenuItems = readonly (MenuItem | false | null | undefined)[];

interface NestedMenuProps {
  items: MenuItems;
  /** The caller stops showing the menu. */
  onClose: () => void;
}

const MAX_COLUMNS = 3;

/**
 * The menu of the players: submenus open as further columns on its left. It hangs from the lower right corner
 * of the positioned element that holds it and its button. Opened by keyboard it takes the focus; opened by
 * mouse it leaves it, and with it the keys, to the player.
 */
export function NestedMenu({ items, onClose }: NestedMenuProps) {
  const { t } = useI18n();
  const menu = useRef<HTMLDivElement>(null);
  const [open, setOpen] = useState<{ label: string; top: number }[]>([]);
  const columns = openColumns(
    items,
    open.map(({ label }) => label),
  );

  const toggle = (column: number, label: string, top: number) => {
    if (column + 1 === MAX_COLUMNS) return;
    const before = open.slice(0, column);
    setOpen(open[column]?.label === label ? before : [...before, { label, top }]);
  };
  const goBack = (column: number) => (column === 0 ? onClose() : setOpen(open.slice(0, column - 1)));
  useEscape(() => goBack(columns.length - 1));

  useLayoutEffect(() => {
    const top = menu.current?.getBoundingClientRect().top ?? 0;
    menu.current?.style.setProperty("--menu-top", `${top}px`);
  }, []);

  return (
    <div ref={menu} className={styles.menu}>
      {columns.map((entries, column) => {
        const opener = open[column - 1];
        return (
          <Panel
            key={opener ? `${column} ${opener.label}` : ""}
            label={opener?.label ?? t("player.moreSettings")}
            items={entries}
            activeSub={open[column]?.label}
            top={opener?.top ?? 0}
            onOpen={(label, top) => toggle(column, label, top)}
            onClose={onClose}
            onBack={() => goBack(column)}
          />
        );
      })}
    </div>
  );
}

export function clean(items: MenuItems): MenuItem[] {
  return items.filter((item) => Boolean(item)) as MenuItem[];
}

function openColumns(items: MenuItems, labels: string[]): MenuItem[][] {
  const column = clean(items);
  const [label, ...deeper] = labels;
  const submenu = column.find((item) => item.kind === "submenu" && item.label === label);
  return submenu?.kind === "submenu" ? [column, ...openColumns(submenu.items, deeper)] : [column];
}

interface PanelProps {
  label: string;
  items: MenuItem[];
  /** The label of the submenu that is open. */
  activeSub?: string;
  /** Where the entry stands that opened it, in pixels from the top of the menu. */
  top: number;
  onOpen: (label: string, top: number) => void;
  onClose: () => void;
  onBack: () => void;
}

/** One column. It stands level with the entry that opened it, or higher where the window ends too soon. */
function Panel({ label, items, activeSub, top, onOpen, onClose, onBack }: PanelProps) {
  const id = useId();
  const panel = useRef<HTMLDivElement>(null);
  const [opener] = useState(() => document.activeElement);

  useLayoutEffect(() => {
    const element = panel.current;
    if (element && opener?.getAttribute("aria-haspopup") === "menu") tabStops(element)[0]?.focus();
    return () => {
      const focused = document.activeElement;
      if (focused === document.body || element?.contains(focused)) giveFocusBack(opener);
    };
  }, [opener]);

  return (
    <div className={styles.column} style={{ "--top": `${top}px` } as CSSProperties}>
      <div
        ref={panel}
        role="menu"
        tabIndex={-1}
        aria-label={label}
        className={styles.panel}
        onKeyDown={(event) => moveFocus(event, onBack)}
        onMouseDown={leaveFocus}
        onPointerUp={dropSlider}
      >
        {items.map((item, index) => (
          <Row
            key={index}
            id={`${id}-${index}`}
            it={item}
            titleId={`${id}-${items.findLastIndex((each, i) => i < index && each.kind === "title")}`}
            active={item.kind === "submenu" && item.label === activeSub}
            onOpen={onOpen}
            onClose={onClose}
            onBack={onBack}
          />
        ))}
      </div>
    </div>
  );
}

interface RowProps {
  it: MenuItem;
  id: string;
  /** The title above it, without which "Repeats needed" could belong to any mark. */
  titleId: string;
  active: boolean;
  onOpen: (label: string, top: number) => void;
  onClose: () => void;
  onBack: () => void;
}

function Row({ it, id, titleId, active, onOpen, onClose, onBack }: RowProps) {
  const { t } = useI18n();
  const common = { type: "button", tabIndex: 0, "aria-describedby": titleId } as const;

  switch (it.kind) {
    case "title":
      return (
        <div id={id} className={styles.title}>
          {it.dot && <i className={styles.dot} data-mark={it.dot} />}
          {it.label}
        </div>
      );
    case "custom":
      return <div className={styles.custom}>{it.render()}</div>;
    case "toggle":
      return (
        <button
          {...common}
          role="menuitemcheckbox"
          aria-checked={it.on}
          className={styles.row}
          onClick={it.onToggle}
        >
          <span className={styles.label}>{it.label}</span>
          <span className={styles.value}>{t(it.on ? "keybind.on" : "keybind.off")}</span>
        </button>
      );
    case "cycle":
      return (
        <button {...common} role="menuitem" className={styles.row} onClick={it.onClick}>
          <span className={styles.label}>{it.label}</span>
          <span className={styles.value}>{it.value}</span>
        </button>
      );
    case "submenu":
      return (
        <button
          {...common}
          role="menuitem"
          aria-haspopup="menu"
          aria-expanded={active}
          className={styles.row}
          onClick={(event) => {
            it.onActivate?.();
            onOpen(it.label, topInMenu(event.currentTarget));
          }}
        >
          <Icon name="chevronLeft" size={14} />
          <span className={styles.label}>{it.label}</span>
          <span className={styles.value}>{it.value}</span>
        </button>
      );
    case "action":
      return (
        <button
          {...common}
          {...(it.selected === undefined
            ? { role: "menuitem" }
            : { role: "menuitemradio", "aria-checked": it.selected })}
          className={classes(styles.row, it.back && styles.back)}
          onClick={() => {
            it.onClick();
            if (it.back) onBack();
            else if (it.closeOnClick) onClose();
          }}
        >
          <span className={styles.label}>{it.label}</span>
          {it.selected && <Icon name="check" size={14} />}
          {(it.back || it.arrow) && <Icon name="chevronRight" size={14} />}
        </button>
      );
  }
}

function topInMenu(row: HTMLElement): number {
  const menu = row.closest(`.${styles.menu}`);
  return row.getBoundingClientRect().top - (menu?.getBoundingClientRect().top ?? 0);
}

/** Up and down among the entries, left into a submenu, right out of it. The player hears none of these keys. */
function moveFocus(event: KeyboardEvent<HTMLElement>, onBack: () => void): void {
  event.stopPropagation();
  const target = event.target as HTMLElement;
  const stops = tabStops(event.currentTarget);
  const at = stops.indexOf(target);
  const moves: Partial<Record<string, () => void>> = {
    ArrowDown: () => (stops[at + 1] ?? stops[0])?.focus(),
    ArrowUp: () => (stops[at - 1] ?? stops.at(-1))?.focus(),
    Home: () => stops[0]?.focus(),
    End: () => stops.at(-1)?.focus(),
  };
  // A slider moves to the sides itself.
  if (!(target instanceof HTMLInputElement)) {
    moves.ArrowRight = onBack;
    if (target.ariaExpanded === "false") moves.ArrowLeft = () => target.click();
  }
  const move = moves[event.key];
  if (!move) return;
  event.preventDefault();
  move();
}

/** Clicks leave the focus where it is; sliders and colour fields need it. */
function leaveFocus(event: MouseEvent): void {
  if (!(event.target instanceof HTMLInputElement)) event.preventDefault();
}

/** A slider that was dragged gives the keys back to the player. */
function dropSlider(event: PointerEvent): void {
  if (event.target instanceof HTMLInputElement && event.target.type === "range") event.target.blur();
}
