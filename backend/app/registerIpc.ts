import type { Shell } from "../../desktop/shell.ts";
import { libraryOperations } from "../library/operations.ts";
import { webdavOperations } from "../library/webdav.ts";
import { siteBrowserOperations } from "../online/siteBrowser.ts";
import { playerOperations } from "../player/operations.ts";
import { sideWindowOperations } from "../player/sideWindows.ts";
import { storeOperations } from "../stores/operations.ts";
import { subtitleOperations } from "../subtitles/operations.ts";
import { appStateOperations } from "./appState.ts";
import { computerOperations } from "./computer.ts";
import { dialogOperations } from "./dialogs.ts";
import { windowOperations } from "./mainWindow.ts";
import { notBuiltOperations } from "./notBuilt.ts";
import { registerOperations } from "./operations.ts";
import { serviceOperations } from "./services.ts";
import { sessionOperations } from "./session.ts";
import { updaterOperations } from "./updater.ts";

/** Gives every member of the bridge its answer. Runs once, before the first window opens. */
export function registerIpc(shell: Shell): void {
  registerOperations(shell, [
    ...sessionOperations(shell.secrets),
    ...storeOperations,
    ...dialogOperations(shell),
    ...subtitleOperations(shell),
    ...libraryOperations,
    ...webdavOperations(shell.secrets),
    ...playerOperations,
    ...sideWindowOperations(shell),
    ...siteBrowserOperations(shell),
    ...computerOperations(shell),
    ...serviceOperations(shell),
    ...appStateOperations,
    ...windowOperations,
    ...updaterOperations(shell),
    ...notBuiltOperations,
  ]);
  // To come here: the exam bank's import, 2.5 s later, when the installed one is out of date.
}
