/*
 * Fills the stage during sound-only playback with a gradient, or with a looping muted video or an
 * image from the learner's own files. The stored kind picks the branch, and the path stored for
 * that kind picks the file. Without a path, or after the file failed to load, a button to choose
 * one takes its place.
 */
import { useState } from "react";
import { useI18n } from "../shell/i18n.ts";
import { mediaSrc, toMediaUrl } from "../shell/mediaAddress.ts";
import styles from "./AudioBackdrop.module.css";
import { backdropChoice, backdropFiles, chooseBackdropFile, type FileBackdrop } from "./backdrops.ts";

/** What the learner sees while sound alone is playing. */
export function AudioBackdrop({ onTap }: { onTap?: () => void }) {
  const kind = backdropChoice.use();
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the space key does the same everywhere
    // biome-ignore lint/a11y/useKeyWithClickEvents: the space key does the same everywhere
    <div className={styles.backdrop} onClick={onTap}>
      {kind === "gradient" && <div className={styles.gradient} />}
      {(kind === "bgvideo" || kind === "bgimage") && <FileBackground key={kind} kind={kind} />}
    </div>
  );
}

function FileBackground({ kind }: { kind: FileBackdrop }) {
  const path = backdropFiles[kind].use();
  // Holds the path that failed, not a flag, so another path is tried at once. The key on the kind
  // clears it when the kind changes.
  const [broken, setBroken] = useState("");
  if (!path || path === broken) return <ChooseFile kind={kind} />;
  const source = mediaSrc(toMediaUrl(path));
  const onError = () => setBroken(path);
  return (
    <>
      {kind === "bgvideo" ? (
        <video src={source} autoPlay muted loop playsInline onError={onError} />
      ) : (
        <img src={source} alt="" draggable={false} onError={onError} />
      )}
      <div className={styles.scrim} />
    </>
  );
}

function ChooseFile({ kind }: { kind: FileBackdrop }) {
  const { t } = useI18n();
  return (
    <button
      type="button"
      className={styles.choose}
      onClick={(event) => {
        // The button lies inside the backdrop, whose click handler would otherwise run onTap as
        // well.
        event.stopPropagation();
        void chooseBackdropFile(kind);
      }}
    >
      {t(kind === "bgvideo" ? "player.pickBgVideo" : "player.pickBgImage")}
      <small>{t(kind === "bgvideo" ? "player.pickBgVideoHint" : "player.pickBgImageHint")}</small>
    </button>
  );
}
