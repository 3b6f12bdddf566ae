import { browser } from "../../bridge/online.ts";
import type { AppWindow, Rect, Shell } from "../../desktop/shell.ts";
import { displayOf, fitOnto } from "../app/displays.ts";
import { mainWindow } from "../app/mainWindow.ts";
import { type Operation, serve, tell } from "../app/operations.ts";
import { SingleWindow } from "../app/singleWindow.ts";

/** The window in which the learner browses video sites, and what it and the main window say to each other. */
export function siteBrowserOperations(shell: Shell): Operation[] {
  const window = new SiteBrowserWindow(shell);
  return serve(browser, {
    open: async (_from, url): Promise<true> => {
      await window.open(browser.onInit, { url: url ?? "" });
      return true;
    },
    capture: (_from, { url, title }) => {
      tell(mainWindow, browser.onCaptured, { url: url ?? "", title });
      return true;
    },
    captureDone: (_from, { ok, title }) => {
      window.tell(browser.onDone, { ok: Boolean(ok), title });
      return true;
    },
  });
}

class SiteBrowserWindow extends SingleWindow {
  private readonly shell: Shell;

  constructor(shell: Shell) {
    super();
    this.shell = shell;
  }

  protected async create(): Promise<AppWindow> {
    const bounds = siteBrowserBounds(mainWindow?.bounds(), await this.shell.workAreas());
    return this.shell.openWindow({ fragment: "browser", bounds });
  }
}

/** Over the main window and a little wider, or at the top of the screen when there is none. */
export function siteBrowserBounds(main: Rect | undefined, displays: Rect[]): Rect {
  const { x, y, width, height } = main ?? { x: 0, y: 0, width: 1200, height: 800 };
  const display = displayOf({ x, y, width, height }, displays);
  const wider = { x: x - 120, y, width: width + 240, height };
  if (main) return fitOnto(display, wider);
  const fitting = fitOnto(display, wider);
  return { ...fitting, x: Math.trunc(display.x + (display.width - fitting.width) / 2), y: display.y };
}
