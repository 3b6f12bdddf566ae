/*
 * Opens the choosers that pages ask for and answers with what was picked. The handlers choose
 * titles and filters and leave the rest to the shell's dialogs. A chooser for one item answers
 * with null when nothing was picked, a chooser for several with the list as it is. Saving a text
 * also writes the file, and its path is told only after that has succeeded.
 */
import { access } from "node:fs/promises";
import path from "node:path";
import { dialog } from "../../bridge/app.ts";
import { IMAGE_EXTENSIONS, SUBTITLE_EXTENSIONS, VIDEO_EXTENSIONS } from "../../common/mediaKinds.ts";
import type { FileFilter, Shell } from "../../desktop/shell.ts";
import { replaceFile } from "../stores/replaceFile.ts";
import { type Operation, serve } from "./operations.ts";
import { text } from "./texts.ts";

const VIDEOS: FileFilter = { name: "视频", extensions: VIDEO_EXTENSIONS };
const SUBTITLES: FileFilter = { name: "字幕", extensions: SUBTITLE_EXTENSIONS };
const IMAGES: FileFilter = { name: "图片", extensions: IMAGE_EXTENSIONS };

/** The choosers that belong to no single feature. */
export function dialogOperations({ dialogs }: Shell): Operation[] {
  return serve(dialog, {
    pickVideos: () => dialogs.open({ title: text("pickVideos"), filters: [VIDEOS], many: true }),
    pickImport: () => {
      const both = [...VIDEO_EXTENSIONS, ...SUBTITLE_EXTENSIONS];
      // The combined filter lets videos and subtitles be picked in one go; the other two narrow
      // the choice to one kind.
      const filters = [{ name: text("videosAndSubtitles"), extensions: both }, VIDEOS, SUBTITLES];
      return dialogs.open({ title: text("pickImport"), filters, many: true });
    },
    pickImage: async () => (await dialogs.open({ title: text("pickImage"), filters: [IMAGES] }))[0] ?? null,
    /** A video has two subtitle tracks at most. */
    pickSubtitles: async () =>
      (await dialogs.open({ title: text("pickSubtitles"), filters: [SUBTITLES], many: true })).slice(0, 2),
    pickFolder: async () => (await dialogs.open({ folder: true }))[0] ?? null,
    saveText: async (_from, name, content) => {
      const filters = [
        { name: text("webPage"), extensions: ["html"] },
        { name: "Markdown", extensions: ["md"] },
        { name: text("plainText"), extensions: ["txt"] },
      ];
      const file = await dialogs.save({ title: text("saveText"), name, filters });
      if (!file) return null;
      try {
        // A folder that has gone meanwhile, such as a removed disk's, is not made anew.
        await access(path.dirname(file));
        // Reached only while the folder exists, since access rejects otherwise and the catch below
        // answers.
        await replaceFile(file, content);
        return file;
      } catch {
        // The page gets the same answer as when no file was chosen, so null tells it only that
        // there is no saved file to name.
        return null;
      }
    },
  });
}
