/*
 * Answers what pages ask of the computer. Staying awake and the idle state are left to the shell,
 * while sleep and volume run the system's own command-line programs. A command that fails becomes
 * part of the answer, as an error text, null or false, and not an exception. The capture target is
 * only remembered here; other modules read it through the exported binding, which follows each
 * change.
 */
import { top } from "../../bridge/app.ts";
import { test } from "../../bridge/online.ts";
import { messageOf } from "../../common/result.ts";
import type { Shell } from "../../desktop/shell.ts";
import { execFileAsync } from "../process/run.ts";
import { type Operation, serve } from "./operations.ts";

/** The embedded page whose picture and sound a display capture gets; null for the whole screen. */
export let captureTargetId: number | null = null;

/** What pages ask of the computer itself: staying awake, sleeping, its volume, whether it is in use. */
export function computerOperations(shell: Shell): Operation[] {
  return [
    ...serve(top, {
      keepAwake: (_from, on) => {
        shell.keepAwake(on);
        return { ok: true, on };
      },
      systemSleep: sleep,
    }),
    ...serve(test, {
      setCaptureTarget: (_from, id) => {
        captureTargetId = id;
        return true;
      },
      getSystemVolume: readVolume,
      setSystemVolume: (_from, volume) => setVolume(volume),
      // The shell gets a whole number of at least 1: 0.4 rounds to 0 and becomes 1, as do NaN and
      // -5.
      getIdleState: (_from, seconds) => shell.idle(Math.max(1, Math.round(seconds) || 1)),
    }),
  ];
}

async function sleep(): Promise<{ ok: boolean; error?: string }> {
  try {
    if (process.platform === "darwin") await execFileAsync("pmset", ["sleepnow"]);
    if (process.platform === "win32") {
      await execFileAsync("rundll32.exe", ["powrprof.dll,SetSuspendState", "0,1,0"]);
    }
    return { ok: true };
  } catch (error) {
    return { ok: false, error: messageOf(error) };
  }
}

/** From 0 to 100. Only macOS tells it. */
async function readVolume(): Promise<number | null> {
  if (process.platform !== "darwin") return null;
  try {
    const { stdout } = await execFileAsync("osascript", ["-e", "output volume of (get volume settings)"]);
    const volume = Number.parseInt(stdout.trim(), 10);
    // Output that doesn't begin with a number parses to NaN and is told as null.
    return Number.isFinite(volume) ? volume : null;
  } catch {
    return null;
  }
}

async function setVolume(wanted: number): Promise<boolean> {
  // NaN passes through all three functions, so the next line has to catch it. What gets into the
  // script's text is then a whole number from 0 to 100.
  const volume = Math.min(100, Math.max(0, Math.round(wanted)));
  if (process.platform !== "darwin" || Number.isNaN(volume)) return false;
  try {
    await execFileAsync("osascript", ["-e", `set volume output volume ${volume}`]);
    return true;
  } catch {
    return false;
  }
}
