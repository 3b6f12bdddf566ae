import { writeFileSync } from "node:fs";
import path from "node:path";
import { afterEach, expect, test, vi } from "vitest";
import { freshUserData } from "../stores/testFolder.ts";
import { ffmpegPath, ffprobePath, toolPathEnv, unpacked } from "./tools.ts";

afterEach(() => vi.unstubAllEnvs());

async function folderWith(tool: string): Promise<string> {
  const folder = await freshUserData();
  // An empty file is enough, since the search only asks whether the file exists.
  writeFileSync(path.join(folder, process.platform === "win32" ? `${tool}.exe` : tool), "");
  return folder;
}

test("programs that we start find the media tools that we use", async () => {
  const [chosen, onPath] = [await folderWith("ffmpeg"), await folderWith("ffprobe")];
  vi.stubEnv("TEMBLY_FFMPEG", chosen);
  vi.stubEnv("PATH", onPath);
  expect(path.dirname(ffmpegPath())).toBe(chosen);
  expect(path.dirname(ffprobePath())).toBe(onPath);
  // The folder onPath comes twice: first as the place of ffprobe, then as the whole stubbed PATH.
  expect(toolPathEnv().PATH).toBe([chosen, onPath, onPath].join(path.delimiter));
});

test.each([
  ["", ""],
  ["/opt/tools/ffmpeg", "/opt/tools/ffmpeg"],
  ["/opt/tembly.pack/tools/ffmpeg", "/opt/tembly-unpacked/tools/ffmpeg"],
])("%j runs from %j", (file, expected) => {
  expect(unpacked(file)).toBe(expected);
});
