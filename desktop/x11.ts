/*
 * Passes a window's hints to the X11 window manager over a connection that lasts for one call. The
 * X11 id is found first, by putting a random mark in the page's title and searching the listed
 * windows for it. With that id, each hint is written as a property or sent as a message. Failing
 * to connect or to find the window ends the call quietly; other errors reach the caller.
 */
import { randomUUID } from "node:crypto";
import { setTimeout as sleep } from "node:timers/promises";
import { promisify } from "node:util";
import type { Client } from "x11";
import type { AppWindow, WindowOptions } from "./shell.ts";

type Hints = Pick<WindowOptions, "frameless" | "onTop" | "owner">;
/** Evaluates an expression in the window's page. */
type Run = (window: AppWindow, expression: string) => Promise<unknown>;

const replace = 0;
const anyType = 0;
/**
 * The predefined atom for the type WINDOW, which needs no InternAtom call.
 */
const windowType = 33;
const setState = 1;
const fromApplication = 1;

/** Tells an X11 window manager how to treat a window that is open. Does nothing on other systems. */
export async function applyHints(window: AppWindow, hints: Hints, run: Run): Promise<void> {
  const { DISPLAY, WAYLAND_DISPLAY } = process.env;
  // With WAYLAND_DISPLAY set nothing is done, even if DISPLAY is set too.
  if (process.platform !== "linux" || !DISPLAY || WAYLAND_DISPLAY) return;
  const display = await connect().catch(() => null);
  if (!display) return;
  const { client, root } = display;
  try {
    const atom = (name: string) => promisify(client.InternAtom).call(client, false, name);
    const id = await findWindow(client, root, window, run);
    if (id === undefined) return;
    if (hints.frameless) {
      const motif = await atom("_MOTIF_WM_HINTS");
      // The first field says which others count. Here only the third does, the decorations, and
      // its 0 turns them off.
      const onlyDecorations = 2;
      client.ChangeProperty(replace, id, motif, motif, 32, [onlyDecorations, 0, 0, 0, 0]);
    }
    if (hints.owner) {
      const owner = await findWindow(client, root, hints.owner, run);
      const transientFor = await atom("WM_TRANSIENT_FOR");
      // An owner that can't be found costs only this hint; the others still go out.
      if (owner !== undefined) client.ChangeProperty(replace, id, transientFor, windowType, 32, [owner]);
    }
    if (hints.onTop) {
      const above = await atom("_NET_WM_STATE_ABOVE");
      const message = [setState, above, 0, fromApplication, 0];
      // The window is already open, so its state is requested through the root window instead of
      // being written as a property.
      client.SendClientMessage(root, id, await atom("_NET_WM_STATE"), 32, message);
    }
    await client.sync();
  } finally {
    client.close();
  }
}

async function connect(): Promise<{ client: Client; root: number }> {
  const { createClient } = await import("x11");
  const { client, screen } = await promisify(createClient)();
  // A window may close while it is spoken about.
  client.on("error", () => {});
  return { client, root: screen[0]?.root ?? 0 };
}

/** The browser doesn't tell its windows' X11 ids, so the page shows a mark in the title for a moment. */
async function findWindow(
  client: Client,
  root: number,
  window: AppWindow,
  run: Run,
): Promise<number | undefined> {
  const mark = randomUUID();
  // Quoted as a JavaScript literal, so that any title can be put back by the expression below.
  const title = JSON.stringify(await run(window, "document.title"));
  try {
    for (let attempt = 0; attempt < 50; attempt++) {
      // Set anew on each attempt, since the page may have changed its title in between. Fifty
      // attempts with 20 ms of sleep give it at least a second.
      await run(window, `document.title = "${mark}"`);
      await sleep(20);
      for (const id of await windowIds(client, root)) {
        if ((await property(client, id, "_NET_WM_NAME")).includes(mark)) return id;
      }
    }
    return undefined;
  } finally {
    // A title that the page has set in the meantime is left alone.
    await run(window, `if (document.title === "${mark}") document.title = ${title}`);
  }
}

async function windowIds(client: Client, root: number): Promise<number[]> {
  const list = await property(client, root, "_NET_CLIENT_LIST");
  // Each id takes 4 bytes: a list of 12 bytes gives the ids at 0, 4 and 8. Without the property
  // the list is empty.
  return Array.from({ length: list.length / 4 }, (_, at) => list.readUInt32LE(at * 4));
}

async function property(client: Client, window: number, name: string): Promise<Buffer> {
  const atom = await promisify(client.InternAtom).call(client, false, name);
  const read = promisify(client.GetProperty);
  // A window that has just closed has no properties.
  const found = await read.call(client, 0, window, atom, anyType, 0, 100_000).catch(() => null);
  return found?.data ?? Buffer.alloc(0);
}
