/*
 * Replaces the browser's list box with a button and a floating list. `Select` reads its `<option>`
 * children afresh on each render, holds the open state and the highlighted row, and handles the
 * keys, since the focus stays on the trigger. `SelectList` measures and places itself, reports
 * presses and hovering back, and asks to close when something happens outside. Choosing passes
 * through `choose`, whether by key or mouse, and the caller's `value` decides what is shown as
 * current.
 */
import {
  Children,
  type CSSProperties,
  isValidElement,
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { classes } from "./classes.ts";
import { useEscape } from "./escape.ts";
import { Icon } from "./Icon.tsx";
import menu from "./menu.module.css";
import { Portal } from "./Portal.tsx";
import styles from "./Select.module.css";

export interface SelectOption {
  value: string;
  label: ReactNode;
  disabled: boolean;
}

interface SelectProps {
  value: string;
  onChange: (value: string) => void;
  /** The list has closed, whether something was chosen or not. */
  onClose?: () => void;
  /** `<option>` elements, as in the browser's own list box. */
  children: ReactNode;
  className?: string;
  style?: CSSProperties;
  disabled?: boolean;
  title?: string;
  /** The accessible name, or the id of the element that holds it; `title` stands in for both. */
  label?: string;
  labelledBy?: string;
}

/** A list box drawn like everything else: the trigger keeps the focus while its list is open. */
export function Select({
  value,
  onChange,
  onClose,
  children,
  className,
  style,
  disabled,
  title,
  label,
  labelledBy,
}: SelectProps) {
  const options = readOptions(children);
  // It is -1 when no option has this value: the trigger then shows no label, and the highlight
  // starts at row 0.
  const current = options.findIndex((option) => option.value === value);
  const trigger = useRef<HTMLButtonElement>(null);
  const listId = useId();
  // The trigger's place in the window, taken on opening; null means closed, so there is no
  // separate flag to keep in step.
  const [anchor, setAnchor] = useState<DOMRect | null>(null);
  const [highlighted, setHighlighted] = useState(0);
  const isOpen = anchor !== null;
  const close = () => {
    // `onBlur` also calls this when the list is closed; without the check `onClose` would report a
    // closing that never happened.
    if (!isOpen) return;
    setAnchor(null);
    onClose?.();
  };
  useEscape(close, isOpen);

  const open = () => {
    if (!trigger.current) return;
    setHighlighted(Math.max(current, 0));
    setAnchor(trigger.current.getBoundingClientRect());
  };

  const moveTo = (index: number) => {
    setHighlighted(index);
    // The ids are those that `SelectList` gives its rows. Hovering sets the highlight without this
    // scroll, as the row is already under the pointer.
    document.getElementById(`${listId}-${index}`)?.scrollIntoView({ block: "nearest" });
  };

  const choose = (option: SelectOption | undefined) => {
    // A disabled row, or a missing one in an empty list, leaves the list as it is.
    if (!option || option.disabled) return;
    trigger.current?.focus();
    // `onClose` is therefore called before `onChange`.
    close();
    onChange(option.value);
  };

  const onKeyDown = (event: KeyboardEvent) => {
    const action = isOpen
      ? {
          // The ends hold and don't wrap: with 5 options, ArrowDown on row 4 stays on 4. Disabled
          // rows are not skipped, but `choose` refuses them.
          ArrowDown: () => moveTo(Math.min(highlighted + 1, options.length - 1)),
          ArrowUp: () => moveTo(Math.max(highlighted - 1, 0)),
          Enter: () => choose(options[highlighted]),
          " ": () => choose(options[highlighted]),
        }[event.key]
      : { ArrowDown: open, Enter: open, " ": open }[event.key];
    // Other keys, Tab among them, keep their usual effect and go on to outer handlers.
    if (!action) return;
    // Enter or Space would otherwise also click the button, and so toggle the list a second time.
    event.preventDefault();
    event.stopPropagation();
    action();
  };

  return (
    <>
      <button
        ref={trigger}
        type="button"
        role="combobox"
        aria-haspopup="listbox"
        aria-expanded={isOpen}
        aria-controls={isOpen ? listId : undefined}
        aria-activedescendant={isOpen ? `${listId}-${highlighted}` : undefined}
        aria-label={label ?? (labelledBy ? undefined : title)}
        aria-labelledby={labelledBy}
        className={classes(styles.select, className)}
        style={style}
        disabled={disabled}
        title={title}
        onClick={isOpen ? close : open}
        onKeyDown={onKeyDown}
        onBlur={close}
      >
        <span className={styles.label}>{options[current]?.label}</span>
        <Icon name="chevronDown" size={14} />
      </button>
      {anchor && (
        <SelectList
          id={listId}
          trigger={trigger.current}
          anchor={anchor}
          options={options}
          current={current}
          highlighted={highlighted}
          onHighlight={setHighlighted}
          onChoose={choose}
          onClose={close}
        />
      )}
    </>
  );
}

interface SelectListProps {
  id: string;
  trigger: HTMLElement | null;
  anchor: DOMRect;
  options: SelectOption[];
  current: number;
  highlighted: number;
  onHighlight: (index: number) => void;
  onChoose: (option: SelectOption) => void;
  onClose: () => void;
}

function SelectList(props: SelectListProps) {
  const { id, trigger, anchor, options, current, highlighted } = props;
  const list = useRef<HTMLDivElement>(null);
  // Null until the list is measured; it is drawn hidden until then.
  const [top, setTop] = useState<number | null>(null);

  // Measured while invisible, so that it never jumps.
  useLayoutEffect(() => {
    if (!list.current) return;
    setTop(listTop(anchor, list.current.offsetHeight, window.innerHeight));
  }, [anchor]);

  const placed = top !== null;
  useLayoutEffect(() => {
    // Waits for the final place, so that the scroll into view is judged from there. With `current`
    // at -1 there is no such child and nothing scrolls.
    if (placed) list.current?.children[current]?.scrollIntoView({ block: "nearest" });
  }, [placed, current]);

  // An effect event sees the latest props, although the listeners are added only once.
  const closeFromOutside = useEffectEvent((event: Event) => {
    const inside = event.target instanceof Node && list.current?.contains(event.target);
    // A press on the trigger is left to its own click: closing here would let that click open the
    // list again.
    const onTrigger = event.type === "mousedown" && trigger?.contains(event.target as Node);
    if (!inside && !onTrigger) props.onClose();
  });
  useEffect(() => {
    const events = ["mousedown", "scroll", "resize"];
    // A frame later: the page may still have to report a scroll from before the list opened.
    const frame = requestAnimationFrame(() => {
      // Capturing is needed because the scroll of an inner element doesn't bubble up to the
      // window. Scrolling the list itself counts as inside.
      for (const event of events) window.addEventListener(event, closeFromOutside, true);
    });
    return () => {
      cancelAnimationFrame(frame);
      for (const event of events) window.removeEventListener(event, closeFromOutside, true);
    };
  }, []);

  // The list prevents the default of a mouse press, so the trigger isn't blurred and its `onBlur`
  // doesn't close the list. Rows choose on the press itself, not on the later click.
  return (
    <Portal>
      <div
        ref={list}
        id={id}
        role="listbox"
        tabIndex={-1}
        className={classes(menu.menu, styles.list)}
        style={{
          left: anchor.left,
          minWidth: anchor.width,
          top: top ?? anchor.bottom + GAP,
          visibility: top === null ? "hidden" : undefined,
        }}
        onMouseDown={(event) => event.preventDefault()}
      >
        {options.map((option, index) => (
          <div
            key={index}
            id={`${id}-${index}`}
            role="option"
            tabIndex={-1}
            aria-selected={index === current}
            aria-disabled={option.disabled || undefined}
            className={classes(menu.row, styles.option, index === highlighted && styles.highlighted)}
            onMouseEnter={() => props.onHighlight(index)}
            onMouseDown={() => props.onChoose(option)}
          >
            {option.label}
            {index === current && <Icon name="check" />}
          </div>
        ))}
      </div>
    </Portal>
  );
}

/** The entries of a list box's `<option>` children; everything else among them is skipped. */
export function readOptions(children: ReactNode): SelectOption[] {
  // `toArray` flattens nested arrays and drops null and booleans, so mapped and conditional
  // options work; it doesn't open fragments, whose options are skipped.
  return Children.toArray(children).flatMap((child) => {
    if (!isValidElement<OptionProps>(child) || child.type !== "option") return [];
    // Numbers become text: a value of 5 without children gives the value "5" and the label "5".
    const value = String(child.props.value ?? "");
    return { value, label: child.props.children ?? value, disabled: Boolean(child.props.disabled) };
  });
}

interface OptionProps {
  value?: string | number;
  children?: ReactNode;
  disabled?: boolean;
}

const GAP = 4;
const MARGIN = 8;

/** Below the trigger; above it when there is no room below; and always inside the window. */
export function listTop(
  anchor: { top: number; bottom: number },
  height: number,
  windowHeight: number,
): number {
  const below = anchor.bottom + GAP;
  const above = anchor.top - height - GAP;
  // For a trigger from 500 to 530, a list 200 high and a window of 600, below is 534 and would
  // need 742, so the list goes above, at 296.
  const top = below + height + MARGIN > windowHeight && above >= MARGIN ? above : below;
  // When neither side fits, the list is shifted over the trigger: 580 high in that window, it
  // starts at 12. At 700 high the upper margin wins, so its beginning stays visible at 8.
  return Math.max(Math.min(top, windowHeight - height - MARGIN), MARGIN);
}
