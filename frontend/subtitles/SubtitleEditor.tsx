/*
 * Edits a pair of subtitle tracks one line at a time in a floating dialog. Edits to text, times
 * and line structure call functions that return new tracks, which pass through one handler into
 * state. From there effects show them in the player and store them as a draft, so that work can be
 * restored when the editor opens again. Saving writes the primary file, then the translation if
 * the tracks are linked, and closes. The draft is dropped after a complete save or when the user
 * discards the changes.
 */
import { type ReactNode, useEffect, useEffectEvent, useId, useRef, useState } from "react";
import { talvo } from "../../bridge/talvo.ts";
import type { Cue } from "../../common/cue.ts";
import type { OpResult } from "../../common/result.ts";
import { parseSubtitles } from "../../common/subtitles/read.ts";
import { cuesToSrt } from "../../common/subtitles/srt.ts";
import type { PlayerControls } from "../player/playerControls.ts";
import { Button } from "../shell/controls/Button.tsx";
import { ConfirmDialog } from "../shell/controls/ConfirmDialog.tsx";
import { leaveFocus, useDialogFocus } from "../shell/controls/focus.ts";
import { IconButton } from "../shell/controls/IconButton.tsx";
import { useI18n } from "../shell/i18n.ts";
import {
  deleteLine,
  type EditedTracks,
  editTracks,
  mergeLines,
  splitLine,
  tracksToStore,
  writeLine,
} from "./editedTracks.ts";
import { dropDraft, findDraft, storeDraft } from "./editorDraft.ts";
import { fmtT, LineTimes } from "./LineTimes.tsx";
import styles from "./SubtitleEditor.module.css";
import { useFloatingPanel } from "./useFloatingPanel.ts";

interface SubtitleEditorProps {
  /** The tracks as they are when the editor opens; the first one isn't empty. */
  primary: Cue[];
  secondary: Cue[];
  primaryPath: string;
  secondaryPath: string | null;
  /**
   * The line to open at, unless a restored draft brings its own position.
   */
  startIndex: number;
  /** Without them, nothing can be heard. */
  controls: PlayerControls | null;
  onClose: () => void;
  /**
   * Called after the files were written, just before onClose.
   */
  onSaved: () => void;
  /** Called with every change, to show it in the player. */
  onPreview: (cues: Cue[], cues2: Cue[]) => void;
}

/** Corrects subtitles line by line, over the player that plays them. */
export function SubtitleEditor(props: SubtitleEditorProps) {
  const { t } = useI18n();
  const { onClose } = props;
  // Held in state, so the draft and the saves keep to the paths with which the editor opened, even
  // if the props change.
  const [files] = useState({ first: props.primaryPath, second: props.secondaryPath });
  /** As the files have them. */
  const [original, setOriginal] = useState(() => editTracks(props.primary, props.secondary));
  // Looked up once, on the first draw. Its tracks and position go before those from the props.
  const [draft] = useState(() => findDraft(files.first, original));
  const [tracks, setTracks] = useState(draft?.tracks ?? original);
  // Keeps a start beyond the end on the last line: with 5 lines, a startIndex of 9 opens line
  // index 4.
  const [current, setCurrent] = useState(
    draft?.current ?? Math.min(props.startIndex, props.primary.length - 1),
  );
  // A restored draft counts as a change from the start: it can be saved at once, and closing asks
  // first.
  const [changed, setChanged] = useState(draft !== null);
  const [saving, setSaving] = useState(false);
  const [error, setError] = useState("");
  const [asksToClose, setAsksToClose] = useState(false);

  const panel = useRef<HTMLElement>(null);
  const textBox = useRef<HTMLTextAreaElement>(null);
  const titleId = useId();
  const { head, style } = useFloatingPanel(panel);
  useDialogFocus(panel);

  // As an effect event, it calls the latest onPreview without making the effect run again when the
  // parent passes a new function.
  const show = useEffectEvent(props.onPreview);
  useEffect(() => show(tracks.cues, tracks.cues2), [tracks]);
  useEffect(() => {
    // Nothing is stored before the first change, so just opening and browsing lines leaves no
    // draft. Afterwards moving to another line stores it too, because the position is part of it.
    if (changed) storeDraft(files.first, original, { tracks, current });
  }, [changed, files, original, tracks, current]);

  const { cues, cues2, linked } = tracks;
  const last = cues.length - 1;
  const cue = cues[current];
  // Has to stay below the hooks, which must run in the same order on every draw.
  if (!cue) return null;

  const change = (next: EditedTracks) => {
    // It would be lost when the editor closes after saving.
    if (saving) return;
    setTracks(next);
    setChanged(true);
    setError("");
  };
  // Splits the line at the text cursor. At 0 or at the end of the text one half would be empty, so
  // nothing happens there.
  const split = () => {
    const position = textBox.current?.selectionStart ?? 0;
    if (position <= 0 || position >= cue.text.length) return;
    const next = splitLine(tracks, current, position);
    change(next);
    // Getting the same tracks back means that no split was made. The message is set after the call
    // to change, which clears the error.
    if (next === tracks && linked) setError(t("seditor.splitShort"));
  };

  // The end of both a complete save and a confirmed discard. Saving's later state update doesn't
  // bring the draft back, since the storing effect doesn't depend on it.
  const finish = () => {
    dropDraft(files.first);
    onClose();
  };
  const close = () => (changed ? setAsksToClose(true) : onClose());
  // Writes the primary file first and stops if that fails, leaving the translation file untouched.
  // On failure the editor stays open with the reason shown, and the draft is kept.
  const save = async () => {
    setError("");
    setSaving(true);
    try {
      // Both files are written from this one result, so they match each other.
      const stored = tracksToStore(tracks);
      const reasonOf = ({ reason }: OpResult) => reason || t("seditor.unknownErr");
      const first = await talvo.subtitle.save(files.first, stored.cues);
      if (!first.ok) return setError(t("seditor.saveFail", { reason: reasonOf(first) }));
      if (linked && files.second) {
        const second = await talvo.subtitle.save(files.second, stored.cues2);
        if (!second.ok) {
          // The primary file already has the new cues here, while the translation file still
          // counts as before. The draft effect depends on the original and so stores the draft
          // again, now against this new state. Going through SRT text and back gives the cues
          // whatever changes that format makes to them.
          setOriginal(editTracks(parseSubtitles(cuesToSrt(stored.cues)), original.cues2));
          return setError(t("seditor.saveFailSec", { reason: reasonOf(second) }));
        }
      }
      props.onSaved();
      finish();
    } catch (failure) {
      setError(t("seditor.saveErr", { msg: (failure as Error).message }));
    } finally {
      // Also runs after the early returns above, so a failed save lets the user edit and try
      // again.
      setSaving(false);
    }
  };

  return (
    <section
      ref={panel}
      role="dialog"
      aria-labelledby={titleId}
      tabIndex={-1}
      className={styles.panel}
      style={style}
      // A split needs the cursor in the text.
      onMouseDown={leaveFocus}
      // The player's keys do nothing in here.
      onKeyDown={(event) => event.stopPropagation()}
    >
      <header className={styles.head} {...head}>
        <span className={styles.grip} aria-hidden="true">
          ⠿
        </span>
        <h2 id={titleId}>{t("seditor.title")}</h2>
        <span className={styles.counter}>
          {t("seditor.counter", { cur: current + 1, total: cues.length })}
        </span>
        <IconButton
          icon="chevronLeft"
          size="s"
          label={t("seditor.prev")}
          disabled={current === 0}
          onClick={() => setCurrent(current - 1)}
        />
        <IconButton
          icon="chevronRight"
          size="s"
          label={t("seditor.next")}
          disabled={current === last}
          onClick={() => setCurrent(current + 1)}
        />
        <IconButton icon="close" size="s" label={t("misc.close")} onClick={close} />
      </header>

      <div className={styles.lines}>
        <Neighbour cue={cues[current - 1]} onPick={() => setCurrent(current - 1)} />
        <div className={styles.current}>
          <LineTimes tracks={tracks} current={current} controls={props.controls} onChange={change} />
          <textarea
            ref={textBox}
            // biome-ignore lint/a11y/noAutofocus: the learner opened the editor to write here
            autoFocus
            className={styles.text}
            lang="en"
            rows={2}
            spellCheck={false}
            aria-labelledby={titleId}
            value={cue.text}
            onChange={(event) => change(writeLine(tracks, "cues", current, event.target.value))}
          />
          {linked && (
            <textarea
              className={styles.translation}
              lang="zh-CN"
              rows={1}
              spellCheck={false}
              placeholder={t("seditor.transPlaceholder")}
              aria-label={t("seditor.transPlaceholder")}
              value={cues2[current]?.text ?? ""}
              onChange={(event) => change(writeLine(tracks, "cues2", current, event.target.value))}
            />
          )}
        </div>
        <Neighbour cue={cues[current + 1]} onPick={() => setCurrent(current + 1)} />
      </div>

      <div className={styles.tools}>
        <Button
          kind="quiet"
          size="s"
          icon="trash"
          disabled={last === 0}
          onClick={() => {
            change(deleteLine(tracks, current));
            // The count is from before the deletion, so the new last index is last - 1. With 5
            // lines, deleting index 4 moves to 3, while deleting index 1 stays at 1, where the
            // next line now is.
            setCurrent(Math.min(current, last - 1));
          }}
        >
          {t("seditor.delete")}
        </Button>
        <Button
          kind="quiet"
          size="s"
          disabled={current === 0}
          onClick={() => {
            change(mergeLines(tracks, current - 1));
            setCurrent(current - 1);
          }}
        >
          {t("seditor.mergePrev")}
        </Button>
        <Button
          kind="quiet"
          size="s"
          disabled={current === last}
          onClick={() => change(mergeLines(tracks, current))}
        >
          {t("seditor.mergeNext")}
        </Button>
        <Button kind="quiet" size="s" title={t("seditor.splitTitle")} onClick={split}>
          {t("seditor.split")}
        </Button>
      </div>

      <footer className={styles.foot}>
        <Hint error={error}>
          {draft
            ? t("seditor.restored")
            : linked
              ? t("seditor.syncNote")
              : cues2.length > 0 && t("seditor.notAligned")}
        </Hint>
        <Button onClick={close}>{t("seditor.cancel")}</Button>
        <Button kind="primary" busy={saving} disabled={!changed} onClick={() => void save()}>
          {t(saving ? "seditor.saving" : "seditor.save")}
        </Button>
      </footer>
      {asksToClose && (
        <ConfirmDialog
          title={t("seditor.confirmClose")}
          keep={t("seditor.keepEditing")}
          action={t("seditor.discard")}
          onConfirm={finish}
          onClose={() => setAsksToClose(false)}
        />
      )}
    </section>
  );
}

/** The line before or after the current one. */
function Neighbour({ cue, onPick }: { cue: Cue | undefined; onPick: () => void }) {
  const { t } = useI18n();
  // Before the first line and after the last there is no cue, and nothing is drawn.
  if (!cue) return null;
  return (
    <button type="button" className={styles.neighbour} title={t("seditor.switchToLine")} onClick={onPick}>
      <span>{fmtT(cue.start)}</span>
      <span className={styles.neighbourText} lang="en">
        {cue.text}
      </span>
    </button>
  );
}

/**
 * An error takes the place of the usual note and gets the alert role, so that screen readers
 * announce it. The data-error attribute is present, though empty, only while there is an error.
 */
function Hint({ error, children }: { error: string; children: ReactNode }) {
  return (
    <p className={styles.hint} data-error={error ? "" : undefined} role={error ? "alert" : undefined}>
      {error || children}
    </p>
  );
}
