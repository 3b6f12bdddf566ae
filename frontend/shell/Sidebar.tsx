/*
 * Decides what the sidebar holds and draws it. The choice is made by useSidebarContent, which the
 * frame calls once and passes down as content, because the frame's own layout depends on it too.
 * The subtitle list gets its lines from a session in the store, put there by the player's
 * useSubtitleList and taken away when that ends.
 */
import { SubtitleListPanel } from "../subtitles/SubtitleListPanel.tsx";
import { useI18n } from "./i18n.ts";
import { Navigation } from "./Navigation.tsx";
import { showsPlayer } from "./navigationSlice.ts";
import { Placeholder } from "./Placeholder.tsx";
import styles from "./Sidebar.module.css";
import { useSidebarWidth } from "./sidebarWidth.ts";
import { useStore, useStoreFields } from "./store.tsx";
import { TopStrip, WinControls } from "./TopStrip.tsx";

/** The navigation, or the side list that belongs to the current view. */
export type SidebarContent = "navigation" | "subtitles" | "practiceLog" | "wordbook";

export function useSidebarContent(): SidebarContent {
  return useStore((state) => {
    const playing = state.view === "training" || state.view === "imitation";
    // Checked first, so in "imitation" with both lists open the subtitles win. Without a session
    // the check fails, and the practice log gets its turn there, while "training" falls through to
    // the navigation.
    if (playing && state.subListOpen && state.subListSession) return "subtitles";
    if (state.view === "imitation" && state.practiceLogOpen) return "practiceLog";
    return state.view === "wordbook" ? "wordbook" : "navigation";
  });
}

export function Sidebar({ content, onRight }: { content: SidebarContent; onRight: boolean }) {
  const { t } = useI18n();
  const cetImmersive = useStore((state) => state.cetImmersive);
  const playerFullscreen = useStore((state) => state.playerFullscreen && showsPlayer(state));
  const { width, percent, rail, handle } = useSidebarWidth(content !== "navigation", onRight);
  // Stands below the hooks, since React needs the same hooks in the same order on each render.
  if (playerFullscreen) return null;
  return (
    <aside
      data-sidebar
      className={styles.sidebar}
      data-list={content !== "navigation" || undefined}
      data-right={onRight || undefined}
      style={{ width }}
    >
      <TopStrip height={38}>
        <WinControls />
      </TopStrip>
      {content === "navigation" && <Navigation rail={rail} />}
      {content === "subtitles" && <SubtitleList />}
      {content === "practiceLog" && <Placeholder text="soon.practiceLog" />}
      {content === "wordbook" && <Placeholder text="soon.wordList" />}
      {!cetImmersive && (
        <hr
          aria-orientation="vertical"
          aria-valuenow={percent}
          tabIndex={0}
          className={styles.handle}
          title={t("nav.resize")}
          {...handle}
        />
      )}
    </aside>
  );
}

/** The lines of what is playing. */
function SubtitleList() {
  const {
    subListSession: session,
    subListActiveIndex,
    subListScrollTick,
    subListPaused,
    subListKeyPeek,
  } = useStoreFields(
    "subListSession",
    "subListActiveIndex",
    "subListScrollTick",
    "subListPaused",
    "subListKeyPeek",
  );
  // The session can be set to null at any time by the cleanup in useSubtitleList, so it is checked
  // again here.
  if (!session) return null;
  // The panel takes playCue under the name onPick; the rest of the session goes through as it is.
  const { playCue, ...lines } = session;
  return (
    <SubtitleListPanel
      {...lines}
      activeIndex={subListActiveIndex}
      scrollTick={subListScrollTick}
      paused={subListPaused}
      keyPeek={subListKeyPeek}
      onPick={playCue}
    />
  );
}
