import type { AppWindow } from "../../desktop/shell.ts";
import { startQueue } from "../stores/inTurn.ts";

export const MIN_WIDTH = 940;
export const MIN_HEIGHT = 640;
const MIN_WIDTH_COLLAPSED = 360;
const SETTLING_MS = 150;

/**
 * Narrows a window from the left when its sidebar collapses, so that the rest of the page stays where it
 * is on the screen, and widens it back when the sidebar opens.
 */
export class SidebarStrip {
  private readonly window: AppWindow;
  private collapsed = false;
  /** How far the left edge was moved right and not yet back. */
  private shift = 0;
  private settling: NodeJS.Timeout | undefined;
  /** Changes run one after another: each starts from the bounds that the one before left. */
  private readonly inTurn = startQueue();

  constructor(window: AppWindow) {
    this.window = window;
  }

  setCollapsed(collapsed: boolean, sidebarWidth: number): Promise<void> {
    return this.change(async () => {
      if (collapsed === this.collapsed) return;
      if (collapsed) await this.collapse(Math.round(sidebarWidth));
      else await this.expand();
    });
  }

  /** A freshly loaded page starts with its sidebar open. */
  pageLoaded(): Promise<void> {
    return this.change(async () => {
      if (this.collapsed) await this.expand();
    });
  }

  /**
   * Makes up for a sidebar that was opened while the window filled the screen. A restored window tells its
   * state before its size, so this waits until it has come to rest.
   */
  windowChanged(): void {
    clearTimeout(this.settling);
    if (this.collapsed || this.shift === 0) return;
    this.settling = setTimeout(() => {
      void this.change(async () => {
        if (!this.collapsed) await this.widen();
      });
    }, SETTLING_MS);
  }

  private async collapse(width: number): Promise<void> {
    this.collapsed = true;
    if (!this.canResize() || !(width > 0)) return;
    const minWidth = Math.max(MIN_WIDTH_COLLAPSED, MIN_WIDTH - width);
    this.window.setLimits({ minWidth, minHeight: MIN_HEIGHT });
    this.shift = width;
    await this.moveLeftEdge(width);
  }

  private async expand(): Promise<void> {
    this.collapsed = false;
    await this.widen();
  }

  private async widen(): Promise<void> {
    if (this.shift === 0 || !this.canResize()) return;
    const { shift } = this;
    this.shift = 0;
    await this.moveLeftEdge(-shift);
    // Not before: the narrow window would be widened to the right.
    this.window.setLimits({ minWidth: MIN_WIDTH, minHeight: MIN_HEIGHT });
  }

  private async moveLeftEdge(distance: number): Promise<void> {
    const { x, width } = this.window.bounds();
    await this.window.setBounds({ x: x + distance, width: width - distance });
  }

  /** Not while it fills the screen or is minimised. */
  private canResize(): boolean {
    return this.window.state() === "normal";
  }

  private async change(step: () => Promise<void>): Promise<void> {
    try {
      await this.inTurn(() => (this.window.alive ? step() : undefined));
    } catch (error) {
      if (this.window.alive) console.error("The window could not be resized:", error);
    }
  }
}
