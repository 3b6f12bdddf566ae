import { appendFile } from "node:fs/promises";
import { app, dbg, top } from "../../bridge/app.ts";
import type { Shell } from "../../desktop/shell.ts";
import { downloadsDir } from "./device.ts";
import { mainWindow } from "./mainWindow.ts";
import { type Operation, serve } from "./operations.ts";
import { userDataPath } from "./userData.ts";

/** Small services that pages of every feature call. */
export function serviceOperations(shell: Shell): Operation[] {
  return [
    ...serve(top, {
      openExternal: (_from, url: unknown) => {
        if (typeof url === "string" && /^https?:\/\//i.test(url)) shell.openExternal(url);
      },
      quit: () => void shell.quit(),
      // The browser writes local storage by itself within seconds and can't be told to. What must survive
      // an abrupt end is mirrored in the app state, which is on disk at once.
      flushStorage: () => {},
    }),
    ...serve(app, {
      downloadsDir: () => downloadsDir(),
      readClipboard: async () => (await shell.readClipboard()).trim(),
      capturePage,
    }),
    ...serve(dbg, { dump }),
  ];
}

async function capturePage(): Promise<string | null> {
  try {
    const picture = await mainWindow?.capture({ quality: 60, maxWidth: 1280 });
    return picture?.length ? `data:image/jpeg;base64,${picture.toString("base64")}` : null;
  } catch {
    return null;
  }
}

async function dump(_from: unknown, data: unknown): Promise<void> {
  const line = `${new Date().toISOString()} ${JSON.stringify(data)}\n`;
  await appendFile(userDataPath("debug.log"), line).catch(() => {});
}
