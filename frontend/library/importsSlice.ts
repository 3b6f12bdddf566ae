import type { SubtitlePair } from "../../bridge/subtitles.ts";
import { talvo } from "../../bridge/talvo.ts";
import { messageOf } from "../../common/result.ts";
import { basename, stripExt } from "../shell/format.ts";
import { jt } from "../shell/i18n.ts";
import type { Slice } from "../shell/slice.ts";
import { getCopyToCache } from "./importPrefs.ts";

export interface ImportFailure {
  file: string;
  reason: string;
}

/** Imports go on while the learner is in another view, and what they have to say waits for the return. */
export interface ImportsSlice {
  importing: boolean;
  importFailures: ImportFailure[];
  /**
   * Brings videos into the library, each with its subtitles: those among the files, else those beside it.
   * Answers how many videos were there already. Failures are told in `importFailures`.
   */
  importFiles(paths: string[], groupId?: string): Promise<number>;
  /** Tells of files that can't be imported at all. */
  reportRefused(files: string[]): void;
  dismissImportFailures(): void;
}

export const importsSlice: Slice<ImportsSlice> = (set, get) => {
  /** One import after another, so that files dropped twice are recognised. */
  let last: Promise<unknown> = Promise.resolve();
  let waiting = 0;

  const report = (paths: string[], reason: string) =>
    set(({ importFailures }) => ({
      importFailures: [...importFailures, ...paths.map((path) => ({ file: basename(path), reason }))],
    }));

  const importNow = async (paths: string[], groupId?: string): Promise<number> => {
    const pairs = await talvo.subtitle.pairImport([...new Set(paths)]);
    if (!pairs.length) report(paths, jt("materials.subtitlesAlone"));
    const known = new Set(get().library.map((item) => item.importPath || item.videoPath));
    const fresh = pairs.filter(({ videoPath }) => !known.has(videoPath));
    const copies = await copyExternal(
      fresh.flatMap(({ videoPath, subtitlePath, subtitlePath2 }) => [
        videoPath,
        ...[subtitlePath, subtitlePath2].filter((path) => path !== undefined),
      ]),
    );
    const placeOf = (path: string | undefined) => path && (copies[path] ?? path);

    const add = ({ videoPath, subtitlePath, subtitlePath2 }: SubtitlePair) =>
      talvo.library
        .add({
          title: stripExt(basename(videoPath)),
          source: "local",
          videoPath: placeOf(videoPath),
          importPath: videoPath,
          subtitlePath: placeOf(subtitlePath),
          subtitlePath2: placeOf(subtitlePath2),
          groupId,
        })
        .catch((error) => {
          report([videoPath], messageOf(error));
          return null;
        });
    // All at once, so that the back end can write them together. The last one counts as the newest.
    const added = (await Promise.all(fresh.map(add))).filter((item) => item !== null).reverse();
    // A listing that came meanwhile may hold some of them.
    const ids = new Set(added.map(({ id }) => id));
    set(({ library }) => ({ library: [...added, ...library.filter(({ id }) => !ids.has(id))] }));
    return pairs.length - fresh.length;
  };

  return {
    importing: false,
    importFailures: [],
    dismissImportFailures: () => set({ importFailures: [] }),
    reportRefused: (files) => report(files, jt("materials.unsupported")),
    importFiles: async (paths, groupId) => {
      if (!paths.length) return 0;
      waiting += 1;
      set({ importing: true });
      const run = last.then(() => importNow(paths, groupId));
      last = run.catch(() => {});
      try {
        return await run;
      } catch (error) {
        report(paths, messageOf(error));
        return 0;
      } finally {
        waiting -= 1;
        set({ importing: waiting > 0 });
      }
    },
  };
};

/** Answers where each file is used from when that isn't its own place. */
async function copyExternal(files: string[]): Promise<Record<string, string>> {
  if (!getCopyToCache() || !files.length) return {};
  const external = await talvo.library.externalPaths(files).catch(() => []);
  return external.length ? talvo.library.copyToCache(external) : {};
}
