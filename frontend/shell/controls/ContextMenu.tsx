import {
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import styles from "./ContextMenu.module.css";
import { classes } from "./classes.ts";
import { giveFocusBack, keepFocusInside, tabStops, useDialogFocus } from "./focus.ts";
import menu from "./menu.module.css";
import { Portal } from "./Portal.tsx";

export interface ContextMenuItem {
  label?: ReactNode;
  icon?: ReactNode;
  onClick?: () => void;
  /** For choices that may be changed several times in a row. */
  keepOpen?: boolean;
  danger?: boolean;
  /** A sub-item, shown in place. */
  indent?: boolean;
  separatorBefore?: boolean;
  /** Content of its own in place of the row; it closes the menu when it wants to. */
  node?: (close: () => void) => ReactNode;
}

interface ContextMenuProps {
  /** Where the pointer is in the window, as a rule `clientX` and `clientY` of the event that opened the menu. */
  x: number;
  y: number;
  items: ContextMenuItem[];
  /** The caller stops showing the menu. */
  onClose: () => void;
  /** For a menu of one row beside a small icon. */
  compact?: boolean;
}

export function ContextMenu({ x, y, items, onClose, compact = false }: ContextMenuProps) {
  const element = useRef<HTMLDivElement>(null);
  const [opener] = useState(() => document.activeElement);
  const [place, setPlace] = useState({ left: -9999, top: -9999 });
  // A menu that was opened by keyboard goes on with its first row; under the pointer none stands out.
  useLayoutEffect(() => {
    if (element.current && opener?.matches("button:focus-visible")) tabStops(element.current)[0]?.focus();
  }, [opener]);
  useDialogFocus(element);

  // A menu with more or fewer rows has another size.
  useLayoutEffect(() => {
    if (!element.current) return;
    const { offsetWidth, offsetHeight } = element.current;
    setPlace({
      left: menuStart(x, offsetWidth, window.innerWidth),
      top: menuStart(y, offsetHeight, window.innerHeight),
    });
  }, [x, y, items.length]);

  const closeFromOutside = useEffectEvent((event: MouseEvent) => {
    if (!element.current?.contains(event.target as Node)) onClose();
  });
  const closeOnEscape = useEffectEvent((event: globalThis.KeyboardEvent) => {
    if (event.key === "Escape" && !event.isComposing) onClose();
  });
  useEffect(() => {
    window.addEventListener("mousedown", closeFromOutside);
    window.addEventListener("keydown", closeOnEscape, true);
    return () => {
      window.removeEventListener("mousedown", closeFromOutside);
      window.removeEventListener("keydown", closeOnEscape, true);
    };
  }, []);

  const run = ({ onClick, keepOpen }: ContextMenuItem) => {
    // First, so that a dialog opened by the row gives the focus back to where the menu was opened.
    if (!keepOpen) giveFocusBack(opener);
    onClick?.();
    if (!keepOpen) onClose();
  };

  return (
    <Portal>
      <div
        ref={element}
        role="menu"
        tabIndex={-1}
        className={classes(menu.menu, styles.menu, compact && styles.compact)}
        style={place}
        onKeyDown={moveFocus}
        onContextMenu={(event) => event.preventDefault()}
      >
        {items.map((item, index) => (
          <div key={index} role="none">
            {item.separatorBefore && <hr className={styles.separator} />}
            {item.node ? (
              item.node(onClose)
            ) : (
              <button
                type="button"
                role="menuitem"
                className={classes(
                  menu.row,
                  styles.row,
                  item.danger && styles.danger,
                  item.indent && styles.indent,
                )}
                onClick={() => run(item)}
              >
                {item.icon && <span className={styles.icon}>{item.icon}</span>}
                {item.label}
              </button>
            )}
          </div>
        ))}
      </div>
    </Portal>
  );
}

/** Arrow keys and Tab go round among the rows. */
function moveFocus(event: KeyboardEvent<HTMLElement>): void {
  keepFocusInside(event);
  const rows = tabStops(event.currentTarget);
  const focused = rows.indexOf(document.activeElement as HTMLElement);
  const target = {
    ArrowDown: rows[focused + 1] ?? rows[0],
    ArrowUp: rows[focused - 1] ?? rows.at(-1),
    Home: rows[0],
    End: rows.at(-1),
  }[event.key];
  if (!target) return;
  event.preventDefault();
  event.stopPropagation();
  target.focus();
}

const MARGIN = 8;

/** Where the menu begins on one axis: at the pointer, or ending there when it would leave the window. */
export function menuStart(pointer: number, size: number, windowSize: number): number {
  const last = windowSize - MARGIN - size;
  const start = pointer > last ? pointer - size : pointer;
  return Math.max(Math.min(start, last), MARGIN);
}
