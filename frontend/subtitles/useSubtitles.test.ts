/*
 * Runs loadTracks against an in-memory bridge with the real parser, checking the chosen first path
 * and the cue texts of both tracks.
 */
import { expect, test, vi } from "vitest";
import { loadTracks } from "./useSubtitles.ts";

const files: Record<string, string> = {
  "film.srt": "1\n00:00:01,000 --> 00:00:02,000\nHello",
  "film.zh.srt": "1\n00:00:01,000 --> 00:00:02,000\n你好",
};

// Vitest hoists this call above the imports; `files` is still initialised in time because it is
// only touched when `read` runs.
vi.mock("../../bridge/talvo.ts", () => ({
  talvo: {
    subtitle: {
      autoFind: async (videoPath: string) => {
        if (videoPath === "broken.mp4") throw new Error("not there");
        return videoPath === "film.mp4" ? "film.srt" : null;
      },
      read: async (path: string) => {
        // Two kinds of failure are covered: this path rejects, while an unknown one such as
        // gone.srt gives null.
        if (path === "broken.srt") throw new Error("not there");
        return files[path] ?? null;
      },
    },
  },
}));

test.each([
  ["a file beside the video", { videoPath: "film.mp4" }, "film.srt", ["Hello"], []],
  ["files of its own", { videoPath: "film.mp4", subtitlePath: "film.zh.srt" }, "film.zh.srt", ["你好"], []],
  ["a second track only", { videoPath: "x.mp4", subtitlePath2: "film.zh.srt" }, null, [], ["你好"]],
  ["files that can't be read", { subtitlePath: "gone.srt", subtitlePath2: "broken.srt" }, "gone.srt", [], []],
  ["a failing search", { videoPath: "broken.mp4" }, null, [], []],
])("the tracks of an item with %s", async (_, item, primaryPath, first, second) => {
  const tracks = await loadTracks(item);
  // A path the item names is reported even when unreadable: gone.srt stays, with no cues.
  expect(tracks.primaryPath).toBe(primaryPath);
  expect(tracks.cues.map((cue) => cue.text)).toEqual(first);
  expect(tracks.cues2.map((cue) => cue.text)).toEqual(second);
});
