/*
 * Builds the tree of entries for the listening page's menu and gives it to NestedMenu.
 * TrainingMenu reads the store, the preferences and the key bindings, and the helpers below turn
 * them into one column each. Entries hold the values of the render that built them, and a click
 * writes to the shared settings rather than to the entry. Conditions leave false in the lists,
 * which NestedMenu drops. Submenus are found by label, so labels must differ within a column and
 * stay the same while their column is open.
 */
import { talvo } from "../../bridge/talvo.ts";
import { type Translate, useI18n } from "../shell/i18n.ts";
import { KEYBINDING_ROWS, KeybindingSettings } from "../shell/KeybindingSettings.tsx";
import { type KeyAction, keyLabel, useKeybindings } from "../shell/keybindings.ts";
import { useStoreFields } from "../shell/store.tsx";
import { BrightnessControl } from "./BrightnessControl.tsx";
import { counterShown, primaryShown, secondShown } from "./listeningView.ts";
import { listFontSizeItem, segmentMenuItems } from "./listMenu.tsx";
import { lookupMenuItems } from "./lookupMenu.tsx";
import { masteryAutoItems } from "./masteryMenu.ts";
import { type MenuItem, type MenuItems, NestedMenu } from "./NestedMenu.tsx";
import { type PlaybackPrefs, setPlaybackPrefs, usePlaybackPrefs } from "./playbackPrefs.ts";
import type { PlayerMenuContext } from "./playerControls.ts";
import { SubTrackToggles } from "./SubTrackToggles.tsx";
import { SubtitleStyleSettings } from "./SubtitleStyleSettings.tsx";
import { type SubListPrefs, setSubListPrefs, useSubListPrefs } from "./subListPrefs.ts";
import { setSubtitleStyle, useSubtitleStyle } from "./subtitleStyle.ts";

interface TrainingMenuProps {
  player: PlayerMenuContext;
  hasCues: boolean;
  hasSecond: boolean;
  onFixSubtitles: () => void;
  onClose: () => void;
}

/** All settings of the listening page. */
export function TrainingMenu(props: TrainingMenuProps) {
  const { t } = useI18n();
  const { sidebarCollapsed, toggleSidebar, setTheater, subListOpen, setSubListOpen } = useStoreFields(
    "sidebarCollapsed",
    "toggleSidebar",
    "setTheater",
    "subListOpen",
    "setSubListOpen",
  );
  const listPrefs = useSubListPrefs();
  const playbackPrefs = usePlaybackPrefs();
  const { abRepeat } = useKeybindings();
  const { player, hasCues, onClose } = props;

  // The entry for useSubtitleItems must be built on every render, since that function calls hooks.
  // Putting it behind a condition such as hasCues would change the order of hooks between renders.
  const items: MenuItems = [
    {
      kind: "action",
      label: t(sidebarCollapsed ? "player.expandSidebar" : "player.collapseSidebar"),
      onClick: () => toggleSidebar(!sidebarCollapsed),
      closeOnClick: true,
    },
    talvo.theaterAvailable && {
      kind: "action",
      label: t("player.theater"),
      onClick: () => setTheater(true),
      arrow: true,
      closeOnClick: true,
    },
    player.toggleWave && {
      kind: "toggle",
      label: t("player.waveform"),
      on: player.waveOn ?? false,
      onToggle: player.toggleWave,
    },
    // The item's word book comes here, with the word book.
    { kind: "submenu", label: t("player.secSubtitle"), items: useSubtitleItems(props, listPrefs) },
    hasCues && {
      kind: "submenu",
      label: t("player.blindMask"),
      value: onOff(listPrefs.mask, t),
      // Runs on each click, the one that closes the column included, so closing it leaves the mask
      // on. The first entry inside is what turns it off.
      onActivate: () => setSubListPrefs({ mask: true }),
      items: maskItems(listPrefs, subListOpen, t),
    },
    hasCues && {
      kind: "submenu",
      label: t("player.subtitleList"),
      value: onOff(subListOpen, t),
      // Opens the list along with the column, since nearly all entries of listItems are left out
      // while the list is closed.
      onActivate: () => setSubListOpen(true),
      items: listItems(listPrefs, subListOpen, () => setSubListOpen(false), t),
    },
    { kind: "submenu", label: t("player.secListening"), items: listeningItems(playbackPrefs, t) },
    { kind: "submenu", label: t("train.blockFocus"), items: blockItems(playbackPrefs, abRepeat, t) },
    {
      kind: "submenu",
      label: t("player.keySettings"),
      items: [{ kind: "custom", render: () => <KeybindingSettings rows={LISTEN_KEY_ROWS} /> }],
    },
  ];
  return <NestedMenu items={items} onClose={onClose} />;
}

/** Keys of the speaking page, and of the sentence analysis, which isn't there yet. */
const OTHER_KEYS: KeyAction[] = ["record", "compare", "showZh", "showEn", "nvna"];

/**
 * Filtered by what to leave out: an action added to KEYBINDING_ROWS turns up in this menu unless
 * it is also named in OTHER_KEYS.
 */
const LISTEN_KEY_ROWS = KEYBINDING_ROWS.filter(({ action }) => !OTHER_KEYS.includes(action));

/**
 * A hook, because it reads the caption style and the visibility of both tracks itself. Without
 * cues, the track buttons and the way to the editor drop out, while the appearance settings stay.
 */
function useSubtitleItems(props: TrainingMenuProps, listPrefs: SubListPrefs): MenuItems {
  const { t } = useI18n();
  const { below } = useSubtitleStyle();
  const show1 = primaryShown.use();
  const show2 = secondShown.use();
  const { player, hasCues, hasSecond, onFixSubtitles } = props;
  return [
    hasCues && {
      kind: "custom",
      // The first button's text depends on whether there is a second track to tell it from. Both
      // handlers write the opposite of the value that this render has read.
      render: () => (
        <SubTrackToggles
          primaryLabel={t(hasSecond ? "player.subPrimaryShort" : "player.subOnly")}
          secondaryLabel={t("player.subSecondaryShort")}
          show1={show1}
          onToggle1={() => primaryShown.set(!show1)}
          show2={show2}
          onToggle2={() => secondShown.set(!show2)}
          hasSecondary={hasSecond}
        />
      ),
    },
    {
      kind: "submenu",
      label: t("player.subAppearance"),
      items: [
        { kind: "custom", render: () => <SubtitleStyleSettings /> },
        toggle(t("player.subBelow"), below, () => setSubtitleStyle({ below: !below })),
        toggle(t("player.hardMask"), player.hardMaskOn, player.toggleHardMask),
        ...lookupMenuItems(listPrefs, t),
      ],
    },
    hasCues && {
      kind: "action",
      label: t("player.fixSubtitle"),
      onClick: onFixSubtitles,
      closeOnClick: true,
    },
  ];
}

/**
 * Text keys by stored mask style. The choice in maskItems names the same three styles again, so a
 * new one has to go into both places. A stored value outside them is shown as blocks, with no
 * entry checked.
 */
const MASK_STYLES = {
  blocks: "player.subMaskStyleBlocks",
  bar: "player.subMaskStyleBar",
  blur: "player.subMaskStyleBlur",
} as const;

/**
 * While the mask is off only the first entry remains, as the rest would have nothing to act on.
 */
function maskItems(prefs: SubListPrefs, subListOpen: boolean, t: Translate): MenuItems {
  const { mask, maskStyle } = prefs;
  return [
    {
      kind: "action",
      label: t("player.turnOffMask"),
      // The entry has back set, so this runs first and then the column closes. The mask's submenu
      // is the way to turn it on again.
      onClick: () => setSubListPrefs({ mask: false }),
      back: true,
    },
    mask && {
      kind: "submenu",
      label: t("player.subMaskStyle"),
      value: t(MASK_STYLES[maskStyle] ?? MASK_STYLES.blocks),
      items: (["blocks", "bar", "blur"] as const).map((style) => ({
        kind: "action",
        label: t(MASK_STYLES[style]),
        selected: style === maskStyle,
        // With neither back nor closeOnClick the column stays open, so styles can be tried one
        // after the other.
        onClick: () => setSubListPrefs({ maskStyle: style }),
      })),
    },
    mask && { kind: "submenu", label: t("player.subReveal"), items: revealItems(prefs, subListOpen, t) },
    mask && subListOpen && prefToggle(t("player.subKeepRevealed"), "keepRevealed", prefs),
  ];
}

/** What shows a masked line. The first two ways rule the others out. */
function revealItems(prefs: SubListPrefs, subListOpen: boolean, t: Translate): MenuItems {
  const { autoReveal, captionRevealOnPause, captionHoverPeek, captionHoverLatch, captionKeyPeek } = prefs;
  // Pointing and the peek key matter only if no automatic way is on. With both flags false, their
  // switches appear; turning autoReveal on hides them and clears captionRevealOnPause, but doesn't
  // write captionHoverPeek or captionKeyPeek. Turning autoReveal off again therefore brings the
  // on-demand switches back, as captionRevealOnPause is false by then.
  const onDemand = !autoReveal && !captionRevealOnPause;
  return [
    subListOpen &&
      toggle(t("player.subAutoReveal"), autoReveal, () =>
        setSubListPrefs({ autoReveal: !autoReveal, captionRevealOnPause: false }),
      ),
    !autoReveal && prefToggle(t("player.subRevealOnPause"), "captionRevealOnPause", prefs),
    onDemand && prefToggle(t("player.subHoverPeek"), "captionHoverPeek", prefs),
    onDemand &&
      captionHoverPeek && {
        kind: "cycle",
        label: t("player.subHoverMode"),
        value: t(captionHoverLatch ? "player.subHoverModeLatch" : "player.subHoverModeOnce"),
        // Two values only, so one click goes from latch to once and the next goes back.
        onClick: () => setSubListPrefs({ captionHoverLatch: !captionHoverLatch }),
      },
    onDemand && prefToggle(t("player.subKeyPeek"), "captionKeyPeek", prefs),
    onDemand &&
      captionKeyPeek && {
        kind: "custom",
        render: () => (
          <KeybindingSettings
            rows={[{ action: "peek", label: t("player.subPeekKey"), translated: true }]}
            withReset={false}
          />
        ),
      },
  ];
}

/**
 * With the list closed, only the entry that closes it is left. The mastery entries need both the
 * open list and the mastery switch, so they come and go as that switch is clicked.
 */
function listItems(prefs: SubListPrefs, subListOpen: boolean, close: () => void, t: Translate): MenuItems {
  const { segments, mastery, masteryStyle, masteryAuto } = prefs;
  return [
    { kind: "action", label: t("player.turnOffSubList"), onClick: close, back: true },
    ...(subListOpen
      ? [
          listFontSizeItem(prefs, t),
          {
            kind: "submenu",
            label: t("player.segments"),
            value: onOff(segments, t),
            // Opening the column switches segments on. It is the third column, the last that
            // NestedMenu allows, so a submenu among these entries would not open.
            onActivate: () => setSubListPrefs({ segments: true }),
            items: segmentMenuItems(prefs, t),
          } as const,
          prefToggle(t("player.listOnRight"), "listOnRight", prefs),
          prefToggle(t("player.currentTag"), "currentTag", prefs),
          prefToggle(t("player.mastery"), "mastery", prefs),
        ]
      : []),
    subListOpen &&
      mastery && {
        kind: "cycle",
        label: t("player.masteryStyle"),
        value: t(masteryStyle === "tint" ? "player.masteryStyleTint" : "player.masteryStyleDot"),
        // Any stored value other than tint is shown as dot, and a click on it sets tint.
        onClick: () => setSubListPrefs({ masteryStyle: masteryStyle === "tint" ? "dot" : "tint" }),
      },
    subListOpen &&
      mastery && {
        kind: "submenu",
        label: t("player.masteryAuto"),
        value: onOff(masteryAuto, t),
        // Like segments above: the click that opens or closes the column switches this on and
        // never off.
        onActivate: () => setSubListPrefs({ masteryAuto: true }),
        items: masteryAutoItems(prefs, t),
      },
    subListOpen && mastery && prefToggle(t("player.masteryFilter"), "masteryFilter", prefs),
  ];
}

const LOOP_COUNTS = [1, 2, 3, 4, 5];

function listeningItems({ loopCount, autoPause, rememberProgress }: PlaybackPrefs, t: Translate): MenuItems {
  // A count of 1 means that a line plays once, so it reads as off: the choices are off for 1, then
  // the text for 2 to 5 times. The same wording serves the submenu's value and its entries, so the
  // two agree.
  const times = (n: number) => (n > 1 ? t("player.times", { n }) : t("player.off"));
  // Read with get because this function isn't a hook. The switch shows the value from when the
  // entries were last built, and its click writes the opposite of that.
  const counter = counterShown.get();
  return [
    {
      kind: "submenu",
      label: t("player.loop"),
      value: times(loopCount),
      items: LOOP_COUNTS.map((n) => ({
        kind: "action",
        label: times(n),
        selected: n === loopCount,
        onClick: () => setPlaybackPrefs({ loopCount: n }),
      })),
    },
    toggle(t("player.autoPause"), autoPause, () => setPlaybackPrefs({ autoPause: !autoPause })),
    toggle(t("player.rememberProgress"), rememberProgress, () =>
      setPlaybackPrefs({ rememberProgress: !rememberProgress }),
    ),
    toggle(t("player.progressDisplay"), counter, () => counterShown.set(!counter)),
    { kind: "custom", render: () => <BrightnessControl /> },
  ];
}

/**
 * The key is shown by its current binding. The last entry does nothing when clicked; having
 * selected set makes it appear as a checked choice under the title.
 */
function blockItems({ blockRepeat }: PlaybackPrefs, key: string, t: Translate): MenuItems {
  return [
    toggle(t("train.freeToggle"), blockRepeat, () => setPlaybackPrefs({ blockRepeat: !blockRepeat })),
    { kind: "title", label: t("train.chooseMode") },
    // The only way there is.
    { kind: "action", label: t("train.abKey", { key: keyLabel(key) }), selected: true, onClick: () => {} },
  ];
}

function toggle(label: string, on: boolean, onToggle: () => void): MenuItem {
  return { kind: "toggle", label, on, onToggle };
}

/**
 * The names of those preferences that are plain booleans. Fields with several named values, such
 * as maskStyle, fall out as never, so prefToggle can't be asked to negate one of them.
 */
type SwitchName = {
  [K in keyof SubListPrefs]: SubListPrefs[K] extends boolean ? K : never;
}[keyof SubListPrefs];

/**
 * Writes just the one field. With prefs.mastery true, for example, the entry shows as on and a
 * click sends { mastery: false }.
 */
function prefToggle(label: string, name: SwitchName, prefs: SubListPrefs): MenuItem {
  return toggle(label, prefs[name], () => setSubListPrefs({ [name]: !prefs[name] }));
}

function onOff(on: boolean, t: Translate): string {
  return t(on ? "player.on" : "player.off");
}
