/*
 * Mounts a page that shows the shared controls in their various states, so that they can be looked
 * at and tested in a browser. `Board` holds the language and theme pickers, and each section below
 * the header is laid out by `Group`. Sections keep their own sample state, and several samples
 * often share one value, so using one control moves its neighbours. The tests beside it find these
 * controls by their labels and texts and count on some starting values, so a change of wording,
 * order or default here can break them.
 */
import "../tokens.css";
import "../base.css";
import { type ReactNode, useState } from "react";
import { createRoot } from "react-dom/client";
import { BrightnessControl } from "../../player/BrightnessControl.tsx";
import { lookupMenuItems } from "../../player/lookupMenu.tsx";
import { masteryAutoItems } from "../../player/masteryMenu.ts";
import { type MenuItems, NestedMenu } from "../../player/NestedMenu.tsx";
import { useSubListPrefs } from "../../player/subListPrefs.ts";
import type { Locale } from "../../texts/table.ts";
import { applyLang, LOCALES, setLocale, useI18n } from "../i18n.ts";
import { Badge } from "./Badge.tsx";
import { Button } from "./Button.tsx";
import styles from "./board.module.css";
import { Checkbox } from "./Checkbox.tsx";
import { ContextMenu } from "./ContextMenu.tsx";
import { DismissibleNotice } from "./DismissibleNotice.tsx";
import { EmptyState } from "./EmptyState.tsx";
import { FirstTimeHint } from "./FirstTimeHint.tsx";
import { Icon, type IconName } from "./Icon.tsx";
import { IconButton } from "./IconButton.tsx";
import { PATHS } from "./icons.tsx";
import { KeyCap } from "./KeyCap.tsx";
import { Modal, ModalButtons } from "./Modal.tsx";
import { Notice } from "./Notice.tsx";
import { Pager } from "./Pager.tsx";
import { Progress } from "./Progress.tsx";
import { SearchField } from "./SearchField.tsx";
import { Segments } from "./Segments.tsx";
import { Select } from "./Select.tsx";
import { Slider } from "./Slider.tsx";
import { Switch } from "./Switch.tsx";
import { TextField } from "./TextField.tsx";
import { Toast } from "./Toast.tsx";

// Runs before the first render, so what it sets is in place when `Board` first draws.
applyLang();
// `Board` is a function declaration and therefore hoisted, so it can be used above its definition.
// The cast only quiets the type checker: without an element `root` in the page, `createRoot`
// throws.
createRoot(document.getElementById("root") as HTMLElement).render(<Board />);

/** A page for development: its own texts are samples and stand in English only. */
function Board() {
  // The language isn't kept in this component: the list calls `setLocale`, and the new value comes
  // back through the hook. The cast to `Locale` there holds because the options are made from
  // `LOCALES`.
  const { locale, t } = useI18n();
  // Starts as "light" without looking at the document, and nothing is written to the document
  // until a theme is picked.
  const [theme, setTheme] = useState("light");
  return (
    <main className={styles.board}>
      <header className={styles.row}>
        <h1>Controls</h1>
        <Select label="Language" value={locale} onChange={(value) => setLocale(value as Locale)}>
          {LOCALES.map(({ value, label }) => (
            <option key={value} value={value}>
              {label}
            </option>
          ))}
        </Select>
        <Segments
          label={t("settings.theme")}
          value={theme}
          onChange={(next) => {
            // The root element lies outside what React renders here, so its `data-theme` is set by
            // hand. The state beside it keeps the picked segment marked; the two have to change
            // together.
            document.documentElement.dataset.theme = next;
            setTheme(next);
          }}
          options={[
            { value: "light", label: t("settings.theme.light") },
            { value: "dark", label: t("settings.theme.dark") },
          ]}
        />
        <PlayerMenu />
      </header>
      <Buttons />
      <Choices />
      <Fields />
      <Messages />
      <Floating />
      <Group title="Icons">
        {(Object.keys(PATHS) as IconName[]).map((name) => (
          <span key={name} title={name}>
            <Icon name={name} size={20} />
          </span>
        ))}
      </Group>
    </main>
  );
}

/**
 * Shows each of the five kinds as it is, busy and disabled, then the sizes and the icon buttons.
 */
function Buttons() {
  // Drives both the drawing and `pressed`, so the filled star and the pressed state can't drift
  // apart.
  const [starred, setStarred] = useState(true);
  const [paused, setPaused] = useState(true);
  return (
    <Group title="Buttons">
      {(["primary", "plain", "quiet", "danger", "dangerFill"] as const).map((kind) => (
        <span key={kind} className={styles.row}>
          <Button kind={kind}>{kind}</Button>
          <Button kind={kind} busy>
            busy
          </Button>
          <Button kind={kind} disabled>
            off
          </Button>
        </span>
      ))}
      <Button kind="quiet" icon="pauseAtEnd" pressed={paused} onClick={() => setPaused(!paused)}>
        Pause at end
      </Button>
      <Button size="s">small</Button>
      <Button size="l" kind="primary" icon="download">
        large
      </Button>
      <IconButton
        icon={starred ? "starFilled" : "star"}
        label="Star"
        mark
        pressed={starred}
        onClick={() => setStarred(!starred)}
      />
      <IconButton icon="more" label="More" />
      <IconButton icon="refresh" label="Refresh" busy />
      <IconButton icon="trash" label="Delete" disabled />
    </Group>
  );
}

/**
 * The first two switches show opposite sides of `on`. When `on` is true the second shows false; a
 * click on it reports true, `setOn(false)` follows, and both turn over. The third switch and the
 * mixed checkbox have fixed looks, so they stay as they are whatever `on` becomes.
 */
function Choices() {
  const [on, setOn] = useState(true);
  // Shared by both sliders: dragging the first moves the disabled one too, which shows the
  // disabled look at any level.
  const [level, setLevel] = useState(30);
  const [page, setPage] = useState(1);
  return (
    <Group title="Choices">
      <Switch label="Sample" on={on} onChange={setOn} />
      <Switch label="Sample" on={!on} onChange={(next) => setOn(!next)} />
      <Switch label="Sample" on disabled onChange={setOn} />
      <Checkbox checked={on} onChange={setOn}>
        Bilingual
      </Checkbox>
      <Checkbox checked={false} mixed onChange={setOn} label="Mixed" />
      <Checkbox checked={!on} disabled onChange={setOn}>
        Off
      </Checkbox>
      <span style={{ width: 150 }}>
        <Slider label="Level" value={level} onChange={setLevel} />
      </span>
      <span style={{ width: 150 }}>
        <Slider label="Level" value={level} onChange={setLevel} disabled />
      </span>
      <Pager page={page} pageCount={12} onChange={setPage} prevLabel="Previous" nextLabel="Next" />
    </Group>
  );
}

/**
 * The name fields with fixed values keep their samples: React puts "a/b" back after each
 * keystroke, while the typed text goes to the shared `text`. The error therefore stays in view.
 */
function Fields() {
  // Shared by the first two fields and the search field, so typing in one shows in the others.
  const [text, setText] = useState("Whales");
  const [speed, setSpeed] = useState("1.5");
  // The same elements serve both lists, which is fine because React elements are never changed
  // once made. The keyboard test needs "2×" to be disabled and to come right after 1.5, the
  // starting speed.
  const speeds = [0.5, 0.75, 1, 1.25, 1.5, 2].map((value) => (
    <option key={value} value={value} disabled={value === 2}>
      {value}×
    </option>
  ));
  return (
    <Group title="Fields">
      <TextField aria-label="Name" placeholder="File name" value={text} onChange={setText} />
      <TextField aria-label="Name" value={text} onChange={setText} busy />
      <TextField aria-label="Name" placeholder="File name" value="" onChange={setText} disabled />
      <TextField aria-label="Name" value="a/b" onChange={setText} error="No slashes, please" />
      <SearchField placeholder="Search" value={text} onChange={setText} />
      <Select label="Speed" value={speed} onChange={setSpeed}>
        {speeds}
      </Select>
      <Select label="Speed" value={speed} onChange={setSpeed} disabled>
        {speeds}
      </Select>
    </Group>
  );
}

/**
 * Has no state of its own, but two samples outlast a reload: the notice once it is closed, and the
 * hint once "Don’t show again" is ticked. A browser in which that was done no longer shows them
 * here.
 */
function Messages() {
  return (
    <Group title="Messages">
      <div className={styles.column}>
        <Notice action="Make subtitles">This video has no subtitles.</Notice>
        <Notice kind="success">Both subtitles are ready.</Notice>
        <Notice kind="warning" action="Align">
          The timing is coarse; align it first.
        </Notice>
        <Notice kind="error" action="Find it">
          This file can’t be found. It may have been moved or deleted.
        </Notice>
        <DismissibleNotice id="board">Read aloud by a voice on this computer.</DismissibleNotice>
      </div>
      <div className={styles.column}>
        <Progress label="Sample" value={0.38} />
        <Progress label="Sample" />
        <span className={styles.row}>
          {(["plain", "accent", "good", "warn", "bad", "picture"] as const).map((kind) => (
            <Badge key={kind} kind={kind}>
              {kind}
            </Badge>
          ))}
          <KeyCap>↓</KeyCap>
          <KeyCap>Space</KeyCap>
        </span>
        <EmptyState icon="books" title="Nothing here yet">
          Try another word or group.
          <Button>Clear filters</Button>
        </EmptyState>
      </div>
      <div className={styles.stage}>
        <FirstTimeHint storageKey="hint.board" text="Drag a word onto the timeline to hear it again." />
      </div>
    </Group>
  );
}

/**
 * The menu, the dialog and the toast are mounted only while their state asks for them, so opening
 * and closing go through mounting and unmounting. That is what lets a dialog take the focus when
 * it appears and give it back when it goes.
 */
function Floating() {
  // Where the menu hangs, in window coordinates; null means closed. The object is spread into
  // `ContextMenu` as `x` and `y`.
  const [menu, setMenu] = useState<{ x: number; y: number } | null>(null);
  // One value for both, so the dialog and the toast can't be open together: asking for one takes
  // the other away.
  const [shown, setShown] = useState<"dialog" | "toast" | null>(null);
  // Lives here and not in the dialog, so the typed name is still there when the dialog is opened
  // again.
  const [name, setName] = useState("Commute");
  const close = () => setShown(null);
  return (
    <Group title="Floating">
      <Button
        onContextMenu={(event) => {
          // Without this the browser's own menu would open as well.
          event.preventDefault();
          setMenu({ x: event.clientX, y: event.clientY });
        }}
      >
        Right-click me
      </Button>
      <Button onClick={() => setShown("dialog")}>Dialog</Button>
      <Button onClick={() => setShown(shown === "toast" ? null : "toast")}>Toast</Button>
      {menu && (
        <ContextMenu
          {...menu}
          onClose={() => setMenu(null)}
          items={[
            { label: "Listening", icon: <Icon name="headphones" /> },
            { label: "Rename", icon: <Icon name="pencil" />, onClick: () => setShown("dialog") },
            { label: "Move to group", icon: <Icon name="folder" />, keepOpen: true, separatorBefore: true },
            { label: "Lectures", indent: true },
            { label: "Remove", icon: <Icon name="trash" />, danger: true, separatorBefore: true },
          ]}
        />
      )}
      {shown === "dialog" && (
        <Modal title="Rename group" onClose={close}>
          <p>The six videos in it stay where they are.</p>
          <p className={styles.row}>
            <TextField autoFocus aria-label="Name" value={name} onChange={setName} />
            <Select label="Order" value="new" onChange={() => {}}>
              <option value="new">Newest first</option>
              <option value="old">Oldest first</option>
            </Select>
          </p>
          <ModalButtons>
            <Button onClick={close}>Cancel</Button>
            <Button kind="primary" onClick={close}>
              Rename
            </Button>
          </ModalButtons>
        </Modal>
      )}
      {shown === "toast" && (
        <Toast action="Undo" onAction={close}>
          Saved to your sentences
        </Toast>
      )}
    </Group>
  );
}

/** In the players it hangs from the button in their head. */
function PlayerMenu() {
  // The entries for marks and words are built from `prefs` and `t`, so this component needs both
  // hooks although it shows little text itself.
  const { t } = useI18n();
  const prefs = useSubListPrefs();
  const [open, setOpen] = useState(false);
  // Built anew on each render, so that the entries follow the current settings and language.
  // Submenus nest to any depth: "Words" lies within "Look", which makes three columns when all are
  // open. A `custom` entry draws its own control, here the brightness slider. The keyboard test
  // walks these rows by their order, with "Look" last and "Words" above the brightness.
  const items: MenuItems = [
    { kind: "action", label: "Word book", arrow: true, closeOnClick: true, onClick() {} },
    { kind: "submenu", label: "Marks", value: "On", items: masteryAutoItems(prefs, t) },
    {
      kind: "submenu",
      label: "Look",
      items: [
        { kind: "submenu", label: "Words", items: lookupMenuItems(prefs, t) },
        { kind: "custom", render: () => <BrightnessControl /> },
      ],
    },
  ];
  // The button and the menu share this wrapper. The menu is rendered only while open, and
  // `aria-expanded` tells the same state to screen readers.
  return (
    <div className={styles.playerMenu}>
      <Button aria-haspopup="menu" aria-expanded={open} onClick={() => setOpen(!open)}>
        Player menu
      </Button>
      {open && <NestedMenu items={items} onClose={() => setOpen(false)} />}
    </div>
  );
}

/**
 * A titled section whose samples stand in a row.
 */
function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h2>{title}</h2>
      <div className={styles.row}>{children}</div>
    </section>
  );
}
