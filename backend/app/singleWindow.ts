import type { AnyEvent } from "../../bridge/member.ts";
import type { AppWindow } from "../../desktop/shell.ts";
import { startQueue } from "../stores/inTurn.ts";
import { type Told, tell } from "./operations.ts";

/** A window that is open once at most, whoever asks for it and how often. */
export abstract class SingleWindow {
  /** Whether the open window comes to the front when it is asked for again. */
  protected readonly raises: boolean = true;
  /** Opening and closing take a moment, and each waits for the one before. */
  private readonly inTurn = startQueue();
  private current: AppWindow | null = null;

  protected abstract create(): Promise<AppWindow>;

  /** Null while the window is closed. */
  get window(): AppWindow | null {
    return this.current;
  }

  /** Opens the window if it is closed, and tells its page what to show. */
  open<E extends AnyEvent>(event: E, ...payload: Told<E>): Promise<void> {
    return this.inTurn(async () => {
      const before = this.current;
      const window = before ?? (await this.create());
      if (!before) {
        this.current = window;
        window.on("closed", () => {
          this.current = null;
        });
      }
      tell(window, event, ...payload);
      if (before && this.raises) await window.focus();
    });
  }

  close(): Promise<void> {
    return this.inTurn(() => this.current?.close());
  }

  /** Tells the page something. It is dropped while the window is closed. */
  tell<E extends AnyEvent>(event: E, ...payload: Told<E>): void {
    if (this.current) tell(this.current, event, ...payload);
    // The window may be opening; then this follows what it is opened with.
    else void this.inTurn(() => tell(this.current, event, ...payload));
  }
}
