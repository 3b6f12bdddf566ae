/*
 * Runs the listening page. It looks up the chosen item, or shows an empty page if there is none,
 * then picks the item's subtitles and hands them to the player, the subtitle list and the editor.
 * While the editor is open, its unsaved tracks replace the loaded ones in the player only, and
 * looping and automatic pauses are off.
 */
import { useEffect, useState } from "react";
import { useShallow } from "zustand/react/shallow";
import type { Cue } from "../../common/cue.ts";
import type { LibraryItem } from "../../common/library.ts";
import { useI18n } from "../shell/i18n.ts";
import { useStore, useStoreFields } from "../shell/store.tsx";
import { cueIndexAtTime } from "../subtitles/cueAtTime.ts";
import { editTracks } from "../subtitles/editedTracks.ts";
import { findDraft } from "../subtitles/editorDraft.ts";
import { SubtitleEditor } from "../subtitles/SubtitleEditor.tsx";
import { useSubtitles } from "../subtitles/useSubtitles.ts";
import { counterShown, primaryShown, secondShown } from "./listeningView.ts";
import { PlayerEmpty } from "./PlayerEmpty.tsx";
import { usePlaybackPrefs } from "./playbackPrefs.ts";
import type { PlayerControls } from "./playerControls.ts";
import { useSubtitleStyle } from "./subtitleStyle.ts";
import { TrainingMenu } from "./TrainingMenu.tsx";
import { useListening } from "./useListening.ts";
import { useSubtitleList } from "./useSubtitleList.ts";
import { VideoPlayer } from "./VideoPlayer.tsx";

/** Listening to one item, line by line. While another page covers this one, `active` is false. */
export function TrainingInput({ active = true }: { active?: boolean }) {
  const { t } = useI18n();
  const item = useActiveItem();
  // The key gives another item a new Listening, so an open editor, its preview and the old
  // player's controls don't carry over.
  if (item) return <Listening key={item.id} item={item} active={active} />;
  return (
    <PlayerEmpty
      title={t("nav.training")}
      sub={t("player.emptyTrainSub")}
      hint={t("player.emptyTrainHint")}
    />
  );
}

/**
 * The item as the library has it now: since it was opened, its file or subtitles may have changed. Counting
 * practice changes it too, but is no reason to read its subtitles again.
 */
function useActiveItem(): LibraryItem | null {
  // The selector builds a new object each time, so useShallow compares it field by field and keeps
  // the old one if nothing differs. With practice and lastPlayedAt taken out, an update that
  // touches only those two causes no change here. An item that the library doesn't hold is used as
  // it was opened.
  return useStore(
    useShallow(({ activeItem, library }) => {
      if (!activeItem) return null;
      const { practice, lastPlayedAt, ...item } =
        library.find(({ id }) => id === activeItem.id) ?? activeItem;
      return item;
    }),
  );
}

/**
 * One shared array, because a fresh [] on each render would count as a change and run the draft
 * effect below every time.
 */
const NO_CUES: Cue[] = [];

/** Everything on it belongs to this one item. */
function Listening({ item, active }: { item: LibraryItem; active: boolean }) {
  const { t } = useI18n();
  const { setView, setPrepareTab, setSubListPaused, setSubListKeyPeek, playFromTime, clearPlayFromTime } =
    useStoreFields(
      "setView",
      "setPrepareTab",
      "setSubListPaused",
      "setSubListKeyPeek",
      "playFromTime",
      "clearPlayFromTime",
    );
  const { loopCount, autoPause } = usePlaybackPrefs();
  const { below } = useSubtitleStyle();
  const showPrimary = primaryShown.use();
  const showSecond = secondShown.use();
  // Stays null until the player registers its controls, which is why they are reached with ?.
  // further down.
  const [controls, setControls] = useState<PlayerControls | null>(null);
  /** The line at which the editor was opened. */
  const [editedLine, setEditedLine] = useState<number | null>(null);
  /** The tracks as the editor has them, for the player to show. */
  const [preview, setPreview] = useState<{ cues: Cue[]; cues2: Cue[] } | null>(null);

  const files = useSubtitles(item);
  const brought = useStore((state) => state.activeStreamSubs);
  // The two tracks are chosen separately: the item's own file comes first, then what
  // activeStreamSubs brings, then nothing. A first track from a file can thus stand beside a
  // second one from activeStreamSubs.
  const cues = files.hasSubtitle ? files.cues : (brought?.cues ?? NO_CUES);
  const cues2 = files.hasSecondary ? files.cues2 : (brought?.cues2 ?? NO_CUES);

  const onTime = useListening(item.id, cues);
  // Gets the loaded tracks, not the preview, so edits show up in the list only after the files
  // have been read again.
  useSubtitleList(item.id, cues, cues2, showSecond, controls);

  // Corrections that were left without saving go on.
  useEffect(() => {
    // Drafts are looked up by the path of the first track, so without one there is nothing to
    // resume. Finding no draft leaves the editor as it is, open or closed.
    const draft = files.primaryPath && findDraft(files.primaryPath, editTracks(cues, cues2));
    if (draft) setEditedLine(draft.current);
  }, [files.primaryPath, cues, cues2]);

  const fixSubtitles = () => {
    controls?.pause();
    // The editor starts at the line for the current time, or for second 0 while there are no
    // controls yet.
    if (files.primaryPath) setEditedLine(cueIndexAtTime(cues, controls?.getCurrentTime() ?? 0));
  };
  // Dropping the preview puts the loaded tracks back into the player; if it stayed, edits that
  // weren't saved would go on showing.
  const closeEditor = () => {
    setEditedLine(null);
    setPreview(null);
  };
  const editing = editedLine !== null;

  return (
    <>
      <VideoPlayer
        item={item}
        active={active}
        title={item.title}
        mode="listen"
        cues={preview?.cues ?? cues}
        cues2={preview?.cues2 ?? cues2}
        subtitleVisible={showPrimary}
        onToggleSubtitle={() => primaryShown.set(!showPrimary)}
        subtitle2Visible={showSecond && cues2.length > 0}
        onToggleSubtitle2={() => secondShown.set(!showSecond)}
        onBack={() => {
          setPrepareTab("library");
          setView("prepare");
        }}
        registerControls={setControls}
        onTime={onTime}
        onPlayingChange={(playing) => setSubListPaused(!playing)}
        onKeyPeekChange={setSubListKeyPeek}
        // The editor plays pieces of a line: nothing else may stop or repeat them.
        loopCount={editing ? 1 : loopCount}
        autoPauseAtCueEnd={!editing && autoPause}
        holdLoop={editing}
        showCounter={counterShown.use()}
        subtitleBelow={below}
        seekTo={playFromTime}
        onSeekTaken={clearPlayFromTime}
        hiddenHint={cues.length ? t("player.hiddenHint") : undefined}
        renderMenu={(close, player) => (
          <TrainingMenu
            player={player}
            hasCues={cues.length > 0}
            hasSecond={cues2.length > 0}
            onFixSubtitles={fixSubtitles}
            onClose={close}
          />
        )}
      />
      {editing && files.primaryPath && (
        <SubtitleEditor
          primary={cues}
          secondary={cues2}
          primaryPath={files.primaryPath}
          secondaryPath={files.secondaryPath}
          startIndex={editedLine}
          controls={controls}
          onPreview={(edited, edited2) => setPreview({ cues: edited, cues2: edited2 })}
          onSaved={files.reload}
          onClose={closeEditor}
        />
      )}
    </>
  );
}
