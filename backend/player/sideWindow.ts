import type { AppWindow, Rect, Shell } from "../../desktop/shell.ts";
import { displayOf, fitOnto, isInView } from "../app/displays.ts";
import { mainWindow } from "../app/mainWindow.ts";
import { SingleWindow } from "../app/singleWindow.ts";
import { userDataPath } from "../app/userData.ts";
import { isRecord, type JsonFile, jsonFile } from "../stores/jsonFile.ts";

/** In what one small window differs from the others. */
export interface SideWindowKind {
  /** Names the window's screen, and the file that keeps its place. */
  name: string;
  width: number;
  height: number;
  minWidth: number;
  minHeight: number;
  /** Where it stands at first: so far above the work area's bottom … */
  bottom: number;
  /** … and so far from its right edge, or else in the middle. */
  right?: number;
  /** Stays above the main window, also where nothing can stay above all windows. */
  owned?: boolean;
  /** Whether it comes to the front when it is given something else to show. */
  raises: boolean;
}

const SAVE_AFTER = 400;

/** A small frameless window on top of all others, which comes back where it was. It goes with the main window. */
export class SideWindow extends SingleWindow {
  protected override readonly raises: boolean;
  private readonly shell: Shell;
  private readonly kind: SideWindowKind;
  private readonly closed: () => void;
  private readonly savedBounds: JsonFile<Record<string, unknown>>;
  /** How far the window has grown upwards for its top bar. */
  private barHeight = 0;

  constructor(shell: Shell, kind: SideWindowKind, closed: () => void) {
    super();
    this.shell = shell;
    this.kind = kind;
    this.closed = closed;
    this.raises = kind.raises;
    this.savedBounds = jsonFile({
      path: () => userDataPath(`${kind.name}-bounds.json`),
      empty: () => ({}),
      fits: isRecord,
    });
  }

  /** Rounds to whole pixels. What isn't a number moves nothing. */
  async moveTo(x: number, y: number): Promise<void> {
    if (Number.isFinite(x) && Number.isFinite(y)) await this.place({ x: Math.round(x), y: Math.round(y) });
  }

  async moveBy(dx: number, dy: number): Promise<void> {
    const { x = 0, y = 0 } = this.window?.bounds() ?? {};
    await this.moveTo(x + dx, y + dy);
  }

  /** Holds the window to the proportions of its picture: width divided by height. */
  async setAspect(ratio: number): Promise<void> {
    if (!Number.isFinite(ratio) || ratio <= 0) return;
    const displays = await this.shell.workAreas();
    if (!this.window) return;
    this.window.setLimits({ aspect: ratio });
    const before = this.window.bounds();
    const height = Math.round(before.width / ratio);
    if (Math.abs(height - before.height) <= 2) return;
    // A picture taller than the last would reach below the screen, and its subtitles with it.
    const { y } = fitOnto(displayOf(before, displays), { ...before, height });
    await this.place({ y, height });
  }

  /** Makes room for a bar above the page's other content, which stays where it is on the screen. */
  async setBar(open: boolean, height: number): Promise<void> {
    const barHeight = open ? Math.max(0, Math.round(height)) : 0;
    const grown = barHeight - this.barHeight;
    if (!grown || this.window?.state() !== "normal") return;
    const before = this.window.bounds();
    this.barHeight = barHeight;
    await this.place({ y: before.y - grown, height: before.height + grown });
  }

  protected async create(): Promise<AppWindow> {
    const { kind, shell, savedBounds } = this;
    const [saved, displays] = await Promise.all([
      savedBounds.inTurn(savedBounds.read).catch(() => ({})),
      shell.workAreas(),
    ]);
    const main = mainWindow;
    const window = await shell.openWindow({
      fragment: kind.name,
      bounds: startingBounds(kind, saved, displays),
      minWidth: kind.minWidth,
      minHeight: kind.minHeight,
      frameless: true,
      onTop: true,
      owner: (kind.owned && main) || undefined,
    });
    this.barHeight = 0;
    this.keepBounds(window);
    const forgetMain = main?.on("closed", () => void window.close());
    window.on("closed", () => {
      forgetMain?.();
      this.closed();
    });
    if (!main?.alive) void window.close();
    return window;
  }

  private keepBounds(window: AppWindow): void {
    let timer: NodeJS.Timeout | undefined;
    const save = () => {
      clearTimeout(timer);
      if (window.state() === "maximized" || window.state() === "fullscreen") return;
      const { x, y, width, height } = window.bounds();
      const { barHeight, savedBounds } = this;
      const withoutBar = { x, y: y + barHeight, width, height: height - barHeight };
      // Without the file, the window opens at its usual place.
      savedBounds.inTurn(() => savedBounds.write(withoutBar)).catch(() => {});
    };
    window.on("bounds", () => {
      clearTimeout(timer);
      timer = setTimeout(save, SAVE_AFTER);
    });
    window.on("closing", save);
  }

  private async place(bounds: Partial<Rect>): Promise<void> {
    // Fails only when the window is closing.
    await this.window?.setBounds(bounds).catch(() => {});
  }
}

/** Where a window opens: as it was saved, as far as that says something, unless it would be out of view. */
export function startingBounds(kind: SideWindowKind, saved: Record<string, unknown>, displays: Rect[]): Rect {
  const primary = displays[0] as Rect;
  const width = Math.max(kind.minWidth, pixels(saved.width) ?? kind.width);
  const height = Math.max(kind.minHeight, pixels(saved.height) ?? kind.height);
  const fromLeft =
    kind.right === undefined ? (primary.width - width) / 2 : primary.width - width - kind.right;
  const x = pixels(saved.x) ?? Math.round(primary.x + fromLeft);
  const y = pixels(saved.y) ?? primary.y + primary.height - height - kind.bottom;
  const bounds = { x, y, width, height };
  return isInView(bounds, displays) ? bounds : fitOnto(displayOf(bounds, displays), bounds);
}

function pixels(value: unknown): number | undefined {
  const largest = 32_767;
  return typeof value === "number" && Math.abs(value) <= largest ? Math.round(value) : undefined;
}
