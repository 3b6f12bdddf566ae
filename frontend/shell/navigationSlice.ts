/*
 * Holds which view shows, the item open in it and the window's layout, as one slice of the global
 * store. Openers write the item and the view in a single change, so no screen is drawn with the
 * one but not the other; some then note the use through other slices' actions, reached by `get`.
 * Layout actions also tell the native window, whose failures are swallowed, so the page's state
 * holds even when the window refuses. Full screen runs the other way: the action only asks, and
 * the state waits for the window's report.
 */
import { talvo } from "../../bridge/talvo.ts";
import type { Cue } from "../../common/cue.ts";
import type { LibraryItem } from "../../common/library.ts";
import { storedText } from "./preference.ts";
import { NAV_WIDTH_KEY } from "./sidebarWidth.ts";
import type { Slice } from "./slice.ts";

export type View = "prepare" | "training" | "imitation" | "wordbook" | "article";

/** What an opener may bring along with an item: streams and subtitles of its own. */
export interface OpenOptions {
  streams?: unknown;
  cues?: Cue[];
  /**
   * Counts only together with `cues`: `openTraining` drops it when `cues` is missing.
   */
  cues2?: Cue[];
}

/** Which view shows, what is open in it, and how the window is laid out. */
export interface NavigationSlice {
  view: View;
  prepareTab: string;
  /** What the materials screens draw a new learner's attention to. */
  onboardSpotlight: "login" | "recommended" | "library" | null;
  pendingCloudClean: boolean;
  pendingBiliOpen: unknown;
  sidebarCollapsed: boolean;
  theater: boolean;
  playerFullscreen: boolean;
  cetImmersive: boolean;
  dictManagerOpen: boolean;
  dictSettingsOpen: boolean;
  activeItem: LibraryItem | null;
  activeStreams: unknown;
  /**
   * Null unless the opener brought cues of its own; `cues2` is then an empty list if none came
   * along.
   */
  activeStreamSubs: { cues: Cue[]; cues2: Cue[] } | null;
  /**
   * The id of the item that `openAutoSubtitle` was called for; it stays until `clearAutoSubItem`.
   */
  autoSubItem: string | null;
  /**
   * In seconds, set by `playClip`. `openTraining` resets it, so that an earlier clip's time can't
   * carry over to the next item.
   */
  playFromTime: number | null;
  articleItem: LibraryItem | null;
  wordbookItem: LibraryItem | null;
  wordbookGlobal: boolean;
  /**
   * The view that `closeWordbook` goes back to. Both openers take it from the helper below, which
   * doesn't answer "wordbook".
   */
  wordbookReturn: View;

  setView(view: View): void;
  setPrepareTab(tab: string): void;
  setOnboardSpotlight(target: NavigationSlice["onboardSpotlight"]): void;
  setPendingCloudClean(pending: boolean): void;
  setPendingBiliOpen(item: unknown): void;
  setCetImmersive(on: boolean): void;
  setDictManagerOpen(open: boolean): void;
  setDictSettingsOpen(open: boolean): void;
  /** Takes the new state. */
  toggleSidebar(collapsed: boolean): void;
  setTheater(on: boolean): void;
  /** Asks the window; `playerFullscreen` follows what the window reports. */
  setPlayerFullscreen(on: boolean): void;

  openTraining(item: LibraryItem, options?: OpenOptions): void;
  openAutoSubtitle(item: LibraryItem): void;
  playClip(item: LibraryItem, seconds: number): void;
  openImitation(item: LibraryItem): void;
  openArticle(item: LibraryItem): void;
  closeArticle(): void;
  openWordbook(item: LibraryItem): void;
  openGlobalWordbook(): void;
  closeWordbook(): void;
  switchResource(item: LibraryItem): void;
  clearAutoSubItem(): void;
  /** The player has followed it. */
  clearPlayFromTime(): void;
}

/** Whether a player fills the view. Only then does a full-screen window belong to the picture alone. */
export function showsPlayer({ view, activeItem }: Pick<NavigationSlice, "view" | "activeItem">): boolean {
  // Both checks are needed: `activeItem` stays set when the learner goes back to the materials,
  // and a player's view can be chosen before any item was opened.
  return (view === "training" || view === "imitation") && activeItem !== null;
}

const SIDEBAR_FALLBACK_WIDTH = 240;
/** The native full-screen switch would swallow the click that asked for it. */
const FULLSCREEN_DELAY_MS = 100;

export const navigationSlice: Slice<NavigationSlice> = (set, get) => {
  // Remembers that the theater folded the sidebar, so that leaving it unfolds only what it folded
  // itself. A sidebar that the learner had collapsed before stays collapsed.
  let collapsedByTheater = false;

  // Only items from the cloud are stamped. The update isn't awaited and its failure is dropped, so
  // opening an item never waits for it.
  const stampCloudPlay = ({ id, source }: LibraryItem) => {
    const { updateLibrary } = get();
    if (source === "cloud") updateLibrary(id, { lastPlayedAt: Date.now() }).catch(() => {});
  };
  // From "training" this gives "training". Opening a second wordbook from within the first gives
  // "prepare", as returning to "wordbook" would leave the learner unable to close it.
  const wordbookReturn = () => (get().view === "wordbook" ? "prepare" : get().view);

  return {
    view: "prepare",
    prepareTab: "library",
    onboardSpotlight: null,
    pendingCloudClean: false,
    pendingBiliOpen: null,
    sidebarCollapsed: false,
    theater: false,
    playerFullscreen: false,
    cetImmersive: false,
    dictManagerOpen: false,
    dictSettingsOpen: false,
    activeItem: null,
    activeStreams: null,
    activeStreamSubs: null,
    autoSubItem: null,
    playFromTime: null,
    articleItem: null,
    wordbookItem: null,
    wordbookGlobal: false,
    wordbookReturn: "prepare",

    setView: (view) => set({ view }),
    setPrepareTab: (prepareTab) => set({ prepareTab }),
    setOnboardSpotlight: (onboardSpotlight) => set({ onboardSpotlight }),
    setPendingCloudClean: (pendingCloudClean) => set({ pendingCloudClean }),
    setPendingBiliOpen: (pendingBiliOpen) => set({ pendingBiliOpen }),
    setCetImmersive: (cetImmersive) => set({ cetImmersive }),
    setDictManagerOpen: (dictManagerOpen) => set({ dictManagerOpen }),
    setDictSettingsOpen: (dictSettingsOpen) => set({ dictSettingsOpen }),

    toggleSidebar: (sidebarCollapsed) => {
      // Measured before `set`, because a redraw for the new state could already have changed the
      // width that the window is to be told.
      const width = drawnSidebarWidth();
      const colour = rootColour("--page") || undefined;
      set({ sidebarCollapsed });
      talvo.win.setSidebarCollapsed(sidebarCollapsed, width, colour).catch(() => {});
    },
    setTheater: (on) => {
      const { view, subListOpen, subListSession, sidebarCollapsed, toggleSidebar } = get();
      // The subtitle list shows only in training, when it is open and has a session. The theater
      // then leaves the sidebar as it is.
      const listShows = view === "training" && subListOpen && subListSession !== null;
      if (on && !listShows && !sidebarCollapsed) {
        collapsedByTheater = true;
        toggleSidebar(true);
      }
      set({ theater: on });
      talvo.win.setTheater(on, rootColour("--page") || "#ffffff").catch(() => {});
      // Runs after the window was told to leave the theater. The flag is cleared first, so a
      // second call with false doesn't unfold the sidebar again.
      if (!on && collapsedByTheater) {
        collapsedByTheater = false;
        toggleSidebar(false);
      }
    },
    setPlayerFullscreen: (on) => {
      setTimeout(() => talvo.win.setFullscreen(on).catch(() => {}), FULLSCREEN_DELAY_MS);
    },

    // Overwrites what the last item left: without options, streams and subtitles go back to null
    // rather than staying those of another item.
    openTraining: (item, options) => {
      set({
        activeItem: item,
        activeStreams: options?.streams ?? null,
        activeStreamSubs: options?.cues ? { cues: options.cues, cues2: options.cues2 ?? [] } : null,
        playFromTime: null,
        view: "training",
      });
      stampCloudPlay(item);
    },
    openAutoSubtitle: (item) => {
      // Set before the view changes, so that the training view finds the id already there when it
      // is first drawn.
      set({ autoSubItem: item.id });
      get().openTraining(item);
    },
    playClip: (item, seconds) => {
      set({
        activeItem: item,
        activeStreams: null,
        activeStreamSubs: null,
        playFromTime: seconds,
        view: "training",
      });
      stampCloudPlay(item);
    },
    openImitation: (item) => {
      // Practice is recorded for items of every source, unlike the play stamp, which is for the
      // cloud's alone.
      const { markPracticed } = get();
      set({ activeItem: item, view: "imitation" });
      stampCloudPlay(item);
      markPracticed(item.id, "speak").catch(() => {});
    },
    openArticle: (articleItem) => set({ articleItem, view: "article" }),
    closeArticle: () => set({ view: "prepare" }),
    openWordbook: (wordbookItem) =>
      set({ wordbookReturn: wordbookReturn(), wordbookItem, wordbookGlobal: false, view: "wordbook" }),
    // `wordbookItem` keeps its last value here, so `wordbookGlobal` has to be checked before the
    // item is used.
    openGlobalWordbook: () =>
      set({ wordbookReturn: wordbookReturn(), wordbookGlobal: true, view: "wordbook" }),
    closeWordbook: () => set({ view: get().wordbookReturn }),
    // Opens nothing by itself: it leads to the cloud tab with the item's category as the filter
    // hint. An item without a category clears the hint.
    switchResource: (item) =>
      set({ cloudFilterHint: item.category ?? null, prepareTab: "cloud", view: "prepare" }),
    clearAutoSubItem: () => set({ autoSubItem: null }),
    clearPlayFromTime: () => set({ playFromTime: null }),
  };
};

function drawnSidebarWidth(): number {
  const drawn = document.querySelector("[data-sidebar]")?.getBoundingClientRect().width;
  // A missing sidebar and one drawn with no width both fall through to the stored width.
  if (drawn) return Math.round(drawn);
  // Nothing stored parses to NaN, which like 0 gives way to 240. A stored "187" gives 187.
  return Number.parseInt(storedText(NAV_WIDTH_KEY) ?? "", 10) || SIDEBAR_FALLBACK_WIDTH;
}

/**
 * Empty when the property isn't set, which is why both callers put something in its place:
 * `toggleSidebar` undefined, `setTheater` white.
 */
function rootColour(property: string): string {
  return getComputedStyle(document.documentElement).getPropertyValue(property).trim();
}
