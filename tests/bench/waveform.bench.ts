/*
 * Checks the cost of a two-hour film's waveform in two ways. The first test runs the built worker
 * directly and compares it with ffmpeg decoding the same sound. The second starts an app of its
 * own with a small watcher loaded into its back end, asks for the waveform from the page, and
 * reads from a file how long the event loop was held. makeFilm provides the sound for both.
 */
import { execFile } from "node:child_process";
import { once } from "node:events";
import { mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import path from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { promisify } from "node:util";
import { Worker } from "node:worker_threads";
import { expect, inject } from "vitest";
import type { WaveformTask } from "../../backend/player/waveformWorker.ts";
import { startApp, test } from "../app.ts";
import { median, report } from "./figure.ts";

test("waveform and pitch of a two-hour film, against decoding it", async ({ app }) => {
  const film = await makeFilm(app.folder);
  // Mono at 8,000 samples a second, thrown away: the cost of decoding and resampling alone.
  const decode = ["-i", film, "-ac", "1", "-ar", "8000", "-f", "s16le", "-y", "/dev/null"];
  const ours: number[] = [];
  const bare: number[] = [];
  for (let round = 0; round < 3; round++) {
    bare.push(await timeOf(() => ffmpeg(...decode)));
    // A data folder of its own each time, so that nothing is cached.
    ours.push(await timeOf(() => extract({ file: film, userData: path.join(app.folder, `data${round}`) })));
  }
  report("Waveform and pitch", {
    ours: median(ours),
    bare: median(bare),
    unit: "ms",
    limit: { atMost: 1.5 },
  });
});

test("the back end goes on while it brings a page the waveform of a two-hour film", async () => {
  const folder = await mkdtemp(path.join(tmpdir(), "waveform-"));
  const [watch, longest] = [path.join(folder, "watch.mjs"), path.join(folder, "longest")];
  // Has to be there before the app starts, since Node loads it ahead of the program.
  await writeFile(watch, watchEventLoop(longest));
  const app = await startApp({ env: { NODE_OPTIONS: `--import=${watch}` } });
  try {
    const film = await makeFilm(folder);
    // The watcher sees within about 100 ms that the file is gone and starts its maximum anew, so
    // the launch and the making of the film don't count. The pause gives it time for that.
    await rm(longest);
    await sleep(500);
    const duration = await app.page.evaluate(
      async (file) => (await talvo.audio.waveform(file)).duration,
      film,
    );
    expect(duration).toBeGreaterThan(7190);
    // Lets the watcher write once more after the answer.
    await sleep(500);
    const hold = Number(await readFile(longest, "utf8"));
    console.log(`The back end's event loop was held for ${Math.round(hold)} ms, at most 50`);
    expect(hold).toBeLessThanOrEqual(50);
  } finally {
    await app.close();
    await rm(folder, { recursive: true });
  }
});

/** Runs inside the back end: keeps in a file how long its event loop was held, since the file was last removed. */
function watchEventLoop(file: string): string {
  // The delay comes in nanoseconds and is written in milliseconds. Only the main thread writes, as
  // other threads that load this would overwrite its figure, and unref keeps the timer from
  // holding the process open.
  return `
    import { existsSync, writeFileSync } from "node:fs";
    import { monitorEventLoopDelay } from "node:perf_hooks";
    import { isMainThread } from "node:worker_threads";
    const file = ${JSON.stringify(file)};
    const delay = monitorEventLoopDelay({ resolution: 1 });
    delay.enable();
    if (isMainThread) setInterval(() => {
      if (!existsSync(file)) delay.reset();
      writeFileSync(file, String(delay.max / 1e6));
    }, 100).unref();`;
}

/**
 * Rejects when ffmpeg fails, so a broken film or command fails the test.
 */
const ffmpeg = (...args: string[]) => promisify(execFile)("ffmpeg", ["-v", "error", ...args]);

/** Two hours of what has the loudness and pitch of a voice that glides and pauses. */
async function makeFilm(folder: string): Promise<string> {
  // The tone glides between about 134 and 153 Hz, with a second one at twice its pitch. The factor
  // in front is zero for half of each 3.14 s, which makes the pauses.
  const voice = `aevalsrc='max(0,sin(2*t))*(0.4*sin(900*t+20*sin(3*t))+0.2*sin(1800*t+40*sin(3*t)))':s=44100`;
  const [minute, film] = [path.join(folder, "minute.m4a"), path.join(folder, "film.m4a")];
  await ffmpeg("-f", "lavfi", "-i", voice, "-t", "60", "-ac", "2", "-c:a", "aac", minute);
  // Plays the minute once and 119 times more, so 120 minutes, copied without encoding again.
  await ffmpeg("-stream_loop", "119", "-i", minute, "-c", "copy", film);
  return film;
}

async function extract(workerData: WaveformTask): Promise<void> {
  const worker = new Worker(path.join(inject("builtFolder"), "backend", "waveformWorker.js"), { workerData });
  // The first message is taken as the end of the work; an error in the worker rejects instead.
  await once(worker, "message");
}

async function timeOf(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}
