import type { AnyEvent, AnyMessage, Member, PayloadOf, Request, SyncRequest } from "../../bridge/member.ts";
import type { JsonText } from "../../desktop/jsonText.ts";
import type { AppWindow, Shell } from "../../desktop/shell.ts";

/** What answers a member of the bridge; `from` is the window that asks. */
type Handler<M> =
  M extends Request<infer F>
    ? (from: AppWindow, ...args: Parameters<F>) => ReturnType<F> | Promise<Awaited<ReturnType<F>> | JsonText>
    : M extends SyncRequest<infer T>
      ? (from: AppWindow) => T
      : M extends { kind: "message"; send?: (...args: never[]) => infer Sent extends unknown[] }
        ? (from: AppWindow, ...args: Sent) => void
        : never;

type Handlers<N> = { [K in keyof N]?: Handler<N[K]> };

/** Members of the bridge together with their handlers. */
export interface Operation {
  member: Request | SyncRequest | AnyMessage;
  handler: (from: AppWindow, ...args: never[]) => unknown;
}

/** Binds handlers to members of a namespace; a namespace can be served from several places. */
export function serve<N extends Record<string, Member>>(members: N, handlers: Handlers<N>): Operation[] {
  return Object.entries(handlers).map(
    ([name, handler]) => ({ member: members[name], handler }) as unknown as Operation,
  );
}

/** Lays operations on the shell. */
export function registerOperations(shell: Shell, operations: Operation[]): void {
  const taken = new Set<string>();
  for (const { member, handler } of operations) {
    const key = `${member.kind === "message" ? "message" : "request"} ${member.channel}`;
    if (taken.has(key)) throw new Error(`${member.channel} is served twice`);
    taken.add(key);
    const answer = handler as (from: AppWindow, ...args: unknown[]) => unknown;
    if (member.kind === "request") shell.handle(member.channel, answer);
    else if (member.kind === "sync") shell.handleSync(member.channel, answer);
    else shell.receive(member.channel, answer);
  }
}

/** What an event carries, as arguments. */
export type Told<E> = [PayloadOf<E>] extends [undefined] ? [] : [PayloadOf<E>];

/** Tells a window's page something; nothing happens when the window is gone. */
export function tell<E extends AnyEvent>(
  window: AppWindow | null | undefined,
  event: E,
  ...payload: Told<E>
): void {
  if (window?.alive) window.send(event.channel, ...payload);
}
