/*
 * Lays out the main window: the sidebar, the current view, and the hint, banner and settings above
 * them. The store's view decides what the main area shows, with the player handled apart from the
 * other views so that it can stay mounted while hidden. Hooks without markup of their own copy
 * layout state to the root element and undo combinations that don't go together. The settings
 * window opens by a window event, so a screen can ask for it without sharing state with this one.
 */
import { useEffect, useState } from "react";
import { talvo } from "../../bridge/talvo.ts";
import { authBaseUrl } from "../account/serviceAddress.ts";
import { PrepareSection } from "../library/PrepareSection.tsx";
import { useReadyMarks } from "../library/readyMarks.ts";
import { useSubListPrefs } from "../player/subListPrefs.ts";
import { TrainingInput } from "../player/TrainingInput.tsx";
import { useTheaterWidth } from "../player/theaterWidth.ts";
import styles from "./App.module.css";
import { showsPlayer } from "./navigationSlice.ts";
import { Placeholder } from "./Placeholder.tsx";
import { Sidebar, useSidebarContent } from "./Sidebar.tsx";
import { OPEN_SETTINGS_EVENT, type SettingsCategory } from "./settings/openSettings.ts";
import { SettingsModal } from "./settings/SettingsModal.tsx";
import { useStore, useStoreFields } from "./store.tsx";
import { TheaterHint } from "./TheaterHint.tsx";
import { ownTitleBar, TopStrip } from "./TopStrip.tsx";
import { UpdateBanner } from "./UpdateBanner.tsx";
import { initForceWheelScroll } from "./wheelScroll.ts";
import { useHiddenWindowButtons } from "./windowButtons.ts";

/** The frame of the main window: one view beside the sidebar, and what floats above every view. */
export function App() {
  const content = useSidebarContent();
  const { listOnRight } = useSubListPrefs();
  const collapsed = useStore((state) => state.sidebarCollapsed);
  // The right side counts only for the subtitle list; navigation and the other lists stay on the
  // left whatever the preference says.
  const onRight = content === "subtitles" && listOnRight;

  usePageMarks();
  useLayoutRules();
  useHiddenWindowButtons(content === "subtitles");
  useReadyMarks();
  useEffect(initForceWheelScroll, []);
  // The void keeps the promise from being returned to React, which expects an effect to return a
  // cleanup function or nothing. A failure is ignored, and the window goes on without it.
  useEffect(() => void talvo.mdict.setBackend(authBaseUrl()).catch(() => {}), []);

  return (
    <div
      className={onRight ? `${styles.frame} ${styles.listOnRight}` : styles.frame}
      data-window-corner={(onRight && ownTitleBar && talvo.platform === "darwin") || undefined}
    >
      {!collapsed && <Sidebar content={content} onRight={onRight} />}
      <main className={styles.main}>
        <TrainingView />
        <MainView />
      </main>
      <TheaterHint />
      <UpdateBanner />
      <RequestedSettings />
    </div>
  );
}

/** The player, which waits behind a word book that was opened from it. */
function TrainingView() {
  const { view, wordbookReturn } = useStoreFields("view", "wordbookReturn");
  const active = view === "training";
  // With view "wordbook" and wordbookReturn "training" the player stays mounted but hidden and
  // gets active as false, so its component state is there on return. Going to "prepare" instead
  // unmounts it and that state is lost.
  if (!active && !(view === "wordbook" && wordbookReturn === "training")) return null;
  return (
    <div className={styles.page} hidden={!active}>
      <TrainingInput active={active} />
    </div>
  );
}

function MainView() {
  const { view, closeWordbook } = useStoreFields("view", "closeWordbook");
  switch (view) {
    case "prepare":
      return (
        <>
          <TopStrip height={22} />
          <PrepareSection />
        </>
      );
    case "training":
      // TrainingView, the sibling of this component, draws the player; drawing it here too would
      // mount a second one.
      return null;
    case "imitation":
      return <Placeholder text="soon.imitation" />;
    case "wordbook":
      return <Placeholder text="soon.wordbook" onBack={closeWordbook} />;
    case "article":
      return <Placeholder text="soon.article" />;
  }
}

/** What styles all over the page read from its root element. */
function usePageMarks(): void {
  const theater = useStore((state) => state.theater);
  // The flag alone isn't enough: useLayoutRules clears it in an effect, so it can still be true
  // for a render after the player's view was left.
  const playerFullscreen = useStore((state) => state.playerFullscreen && showsPlayer(state));
  const theaterWidth = useTheaterWidth();
  const { lookupColor } = useSubListPrefs();
  useEffect(() => {
    const root = document.documentElement;
    root.toggleAttribute("data-theater", theater);
    root.toggleAttribute("data-player-fullscreen", playerFullscreen);
    root.style.setProperty("--theater-w", String(theaterWidth));
    root.style.setProperty("--lk-color", lookupColor);
  }, [theater, playerFullscreen, theaterWidth, lookupColor]);
}

/** Which layouts go together: leaving a view ends the ones that only it can have. */
function useLayoutRules(): void {
  const { view, sidebarCollapsed, cetImmersive, theater, playerFullscreen } = useStoreFields(
    "view",
    "sidebarCollapsed",
    "cetImmersive",
    "theater",
    "playerFullscreen",
  );
  const { toggleSidebar, setTheater, setPlayerFullscreen } = useStoreFields(
    "toggleSidebar",
    "setTheater",
    "setPlayerFullscreen",
  );

  useEffect(() => {
    // The view is a dependency, so this also acts on arriving at "prepare" with the sidebar
    // already collapsed, not just on collapsing it there.
    if (sidebarCollapsed && view === "prepare" && !cetImmersive) toggleSidebar(false);
  }, [view, sidebarCollapsed, cetImmersive, toggleSidebar]);

  useEffect(() => {
    // Fullscreen wins whichever came first: theater mode switched on during fullscreen is ended
    // again as well.
    if (theater && playerFullscreen) setTheater(false);
  }, [theater, playerFullscreen, setTheater]);

  const playerShows = useStore(showsPlayer);
  useEffect(() => {
    if (!playerShows) return;
    // The work is in the cleanup, so it runs when the player stops showing or the frame unmounts,
    // and nothing is reset when the player appears.
    return () => {
      setTheater(false);
      setPlayerFullscreen(false);
    };
  }, [playerShows, setTheater, setPlayerFullscreen]);

  useEffect(() => {
    if (!theater) return;
    const onKey = (event: KeyboardEvent) => {
      if (event.key === "Escape") setTheater(false);
    };
    window.addEventListener("keydown", onKey);
    return () => window.removeEventListener("keydown", onKey);
  }, [theater, setTheater]);
}

/** The settings window that other screens ask for. */
function RequestedSettings() {
  const [category, setCategory] = useState<SettingsCategory | null>(null);
  useEffect(() => {
    const open = (event: Event) => {
      // A CustomEvent made without a detail carries null and a plain Event has none at all; the
      // empty object covers both.
      const { cat } = (event as CustomEvent<{ cat?: SettingsCategory } | null>).detail ?? {};
      // An open window keeps its category: if "account" is shown, a request for "general" changes
      // nothing. With none open, a request without a category gives "general".
      setCategory((shown) => shown ?? cat ?? "general");
    };
    window.addEventListener(OPEN_SETTINGS_EVENT, open);
    return () => window.removeEventListener(OPEN_SETTINGS_EVENT, open);
  }, []);
  return category && <SettingsModal initialCat={category} onClose={() => setCategory(null)} />;
}
