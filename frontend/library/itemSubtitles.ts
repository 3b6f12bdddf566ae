import { talvo } from "../../bridge/talvo.ts";
import type { Cue } from "../../common/cue.ts";
import type { LibraryItem, Patch } from "../../common/library.ts";
import { parseSubtitles } from "../../common/subtitles/read.ts";
import type { TextKey } from "../texts/tables.ts";

type Update = (id: string, patch: Patch<LibraryItem>) => Promise<void>;
type Tracks = Pick<LibraryItem, "subtitlePath" | "subtitlePath2">;

/**
 * Lets the learner pick one or two subtitle files for an item. Two become its tracks; a single one becomes
 * the translation of a track that is there. Answers what to tell the learner, or null when nothing was picked.
 */
export async function importSubtitles(item: LibraryItem, update: Update): Promise<TextKey | null> {
  const paths = await talvo.dialog.pickSubtitles();
  if (!paths.length) return null;
  const read = await Promise.all(paths.map(readFile));
  const [one, two] = read.filter(({ cues }) => cues.length > 0);
  if (!one) return "library.importSubtitleInvalid";
  const embedded = item.source === "embed";

  if (two) {
    const [first, second] = isTranslationOf(one, two) ? [two, one] : [one, two];
    const tracks = embedded
      ? await saveEmbedded(item.id, first.cues, second.cues)
      : { subtitlePath: first.path, subtitlePath2: second.path };
    if (!tracks) return "materials.subtitlesNotSaved";
    await update(item.id, { ...FRESH_FIRST_TRACK, ...FRESH_SECOND_TRACK, ...tracks });
    return "library.importSubtitleDonePair";
  }

  if (item.subtitlePath) {
    const tracks = embedded
      ? await saveBesideFirst(item.id, item.subtitlePath, one.cues)
      : { subtitlePath2: one.path };
    if (!tracks) return "materials.subtitlesNotSaved";
    await update(item.id, { ...FRESH_SECOND_TRACK, ...tracks });
    return "library.importSubtitleDone";
  }

  const tracks = embedded ? await saveEmbedded(item.id, one.cues) : { subtitlePath: one.path };
  if (!tracks) return "materials.subtitlesNotSaved";
  await update(item.id, { ...FRESH_FIRST_TRACK, ...tracks });
  return "library.importSubtitleDoneFirst";
}

/** The files on the learner's disk that `deleteSubtitles` deletes. */
export async function subtitleFilesOf({ source, videoPath }: LibraryItem): Promise<string[]> {
  if (source === "embed" || !videoPath) return [];
  return (await talvo.subtitle.deleteForVideo(videoPath, { dryRun: true })).files ?? [];
}

/** Deletes the files too. Also when that fails, the item is without subtitles afterwards. */
export async function deleteSubtitles(item: LibraryItem, update: Update): Promise<void> {
  if (item.source === "embed") await talvo.yt.deleteSubs(item.id).catch(() => {});
  else if (item.videoPath) await talvo.subtitle.deleteForVideo(item.videoPath).catch(() => {});
  else return;
  await update(item.id, {
    subtitlePath: undefined,
    subtitlePath2: undefined,
    subsNoCC: undefined,
    subtitleReadyAt: 0,
    translateReadyAt: 0,
    subsNeedAlign: false,
  });
}

/** What was known about the track before belongs to other subtitles. */
const FRESH_FIRST_TRACK: Patch<LibraryItem> = {
  subtitleReadyAt: 0,
  subsNeedAlign: false,
  subtitleSource: undefined,
  subsNoCC: undefined,
  subGenFail: undefined,
  subGenFailAt: undefined,
};
const FRESH_SECOND_TRACK: Patch<LibraryItem> = { translateReadyAt: 0 };

interface SubtitleFile {
  path: string;
  cues: Cue[];
}

async function readFile(path: string): Promise<SubtitleFile> {
  const text = await talvo.subtitle.read(path).catch(() => null);
  return { path, cues: text ? parseSubtitles(text) : [] };
}

/** English learners' subtitles may quote some Chinese; from a third on it is the text's language. */
function isTranslationOf(one: SubtitleFile, other: SubtitleFile): boolean {
  const share = chineseShare(other.cues);
  return chineseShare(one.cues) > share && share < 0.3;
}

function chineseShare(cues: Cue[]): number {
  const text = cues
    .map((cue) => cue.text)
    .join("")
    .replace(/\s+/g, "");
  return text ? (text.match(/[\u3400-\u4dbf\u4e00-\u9fff]/g)?.length ?? 0) / text.length : 0;
}

async function saveBesideFirst(id: string, firstPath: string, second: Cue[]): Promise<Tracks | null> {
  const first = await readFile(firstPath);
  return first.cues.length ? saveEmbedded(id, first.cues, second) : null;
}

/** Online videos have no folder of their own: the application keeps their subtitles. */
async function saveEmbedded(id: string, first: Cue[], second?: Cue[]): Promise<Tracks | null> {
  const answer = (await talvo.yt.saveSubs(id, first, second).catch(() => null)) as
    | (Tracks & { ok: boolean })
    | null;
  if (!answer?.ok || !answer.subtitlePath) return null;
  return { subtitlePath: answer.subtitlePath, subtitlePath2: answer.subtitlePath2 };
}
