/*
 * Passes messages between the main window and the float, wave and clip windows. For each side
 * window one function creates a SideWindow and binds its operations to it with serve; the state
 * they share, such as the last time or clip, lives in that function's variables. Requests either
 * act on the side window or go on to the main window through tell, and a closing window is
 * reported to the main one by the callback given to SideWindow.
 */
import { type ClipRequest, clip, float, wave } from "../../bridge/player.ts";
import type { Rect, Shell } from "../../desktop/shell.ts";
import { mainWindow } from "../app/mainWindow.ts";
import { type Operation, serve, tell } from "../app/operations.ts";
import { SideWindow, type SideWindowKind } from "./sideWindow.ts";

/**
 * The margins bottom and right count from the display's edges. A kind without right is centred:
 * 720 wide on a display of 1920 gives x 600. With raises false, new content doesn't bring an open
 * window to the front.
 */
export const sideWindowKinds = {
  float: {
    name: "float",
    width: 480,
    height: 290,
    minWidth: 360,
    minHeight: 200,
    bottom: 24,
    right: 24,
    raises: true,
  },
  wave: {
    name: "wave",
    width: 720,
    height: 200,
    minWidth: 320,
    minHeight: 120,
    bottom: 90,
    owned: true,
    raises: true,
  },
  clip: {
    name: "clip",
    width: 480,
    height: 300,
    minWidth: 260,
    minHeight: 156,
    bottom: 60,
    raises: false,
  },
} satisfies Record<string, SideWindowKind>;

/** The small windows beside the main one. They know nothing of each other: what they say passes through here. */
export function sideWindowOperations(shell: Shell): Operation[] {
  return [...floatOperations(shell), ...waveOperations(shell), ...clipOperations(shell)];
}

function floatOperations(shell: Shell): Operation[] {
  /** Where the main player goes on when the window has closed. */
  let lastTime: number | null = null;
  const window = new SideWindow(shell, sideWindowKinds.float, () => {
    tell(mainWindow, float.onClosed, lastTime);
    lastTime = null;
  });
  return serve(float, {
    open: async (_from, payload) => {
      await window.open(float.onInit, payload);
      // Set only after the opening, because an earlier window may still be closing and its
      // callback has to report its own time.
      lastTime = payload.time ?? null;
    },
    close: () => window.close(),
    reportTime: (_from, time) => {
      lastTime = time;
    },
    setSettings: (_from, settings) => window.tell(float.onSettings, settings),
    aspect: (_from, ratio) => window.setAspect(ratio),
  });
}

/**
 * Cues and times go down to the wave window; seeks and key presses go up to the main window.
 */
function waveOperations(shell: Shell): Operation[] {
  const window = new SideWindow(shell, sideWindowKinds.wave, () => tell(mainWindow, wave.onClosed));
  return serve(wave, {
    open: (_from, payload) => window.open(wave.onInit, payload),
    close: () => window.close(),
    setCues: (_from, cues) => window.tell(wave.onCues, cues),
    reportTime: (_from, report) => window.tell(wave.onTime, report),
    seek: (_from, time) => tell(mainWindow, wave.onSeek, time),
    key: (_from, press) => tell(mainWindow, wave.onKey, press),
    moveBy: (_from, { dx, dy }) => window.moveBy(dx, dy),
    setBar: (_from, { open, height }) => window.setBar(open, height),
  });
}

function clipOperations(shell: Shell): Operation[] {
  let last: ClipRequest | null = null;
  let dragStart: Rect | null = null;
  const window = new SideWindow(shell, sideWindowKinds.clip, () => tell(mainWindow, clip.onClosed));
  return serve(clip, {
    show: (_from, request) => {
      last = request;
      return window.open(clip.onData, request);
    },
    close: () => window.close(),
    request: (from) => {
      // Answers the window that asked, with the newest clip, which is kept even after the clip
      // window has closed.
      if (last) tell(from, clip.onData, last);
    },
    dragStart: () => {
      dragStart = window.window?.bounds() ?? dragStart;
    },
    dragMove: (_from, dx, dy) => {
      // The offsets count from where the drag began, not from the last move, so a repeated message
      // doesn't move the window further.
      if (dragStart) return window.moveTo(dragStart.x + dx, dragStart.y + dy);
    },
    aspect: (_from, ratio) => window.setAspect(ratio),
  });
}
