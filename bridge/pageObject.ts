import { top } from "./app.ts";
import { namespaces, type Talvo } from "./contract.ts";
import type { AnyEvent, Member, Namespace, Unsubscribe } from "./member.ts";

/** The page's end of the desktop layer's transport, which the layer puts on the page as `desktop`. */
export interface PageLink {
  readonly values: Readonly<Record<string, unknown>>;
  request(channel: string, args: unknown[]): Promise<unknown>;
  requestSync(channel: string, args: unknown[]): unknown;
  send(channel: string, args: unknown[]): void;
  on(channel: string, listener: (...payload: unknown[]) => void): Unsubscribe;
  /** Where this run serves a "media://" address; changes with every run and is never stored. */
  mediaSource(address: string): string;
  /** The paths of files and folders that were dropped on the page. */
  pathsOf(files: File[]): Promise<string[]>;
}

export function buildTalvo(link: PageLink): Talvo {
  const spaces = Object.entries(namespaces).map(([name, members]) => [name, pageMembers(members, link)]);
  return { ...pageMembers(top, link), ...Object.fromEntries(spaces) };
}

function pageMembers(members: Namespace, link: PageLink): Record<string, unknown> {
  return Object.fromEntries(
    Object.entries(members).map(([name, member]) => [name, pageMember(name, member, link)]),
  );
}

function pageMember(name: string, member: Member, link: PageLink): unknown {
  switch (member.kind) {
    case "request":
      return (...args: unknown[]) => link.request(member.channel, args);
    case "message":
      return (...args: unknown[]) => link.send(member.channel, member.send?.(...args) ?? args);
    case "sync":
      return () => link.requestSync(member.channel, []) || {};
    case "event":
      return (callback: Listener) => subscribe(link, member, callback);
    case "choice":
      return (event: string, callback: Listener) =>
        subscribe(link, member.events[event] ?? member.events[member.otherwise], callback);
    case "value":
      return link.values[name];
  }
}

type Listener = (...payload: unknown[]) => void;

function subscribe(link: PageLink, event: AnyEvent | undefined, callback: Listener): Unsubscribe {
  if (!event) return () => {};
  const { receive } = event;
  return link.on(event.channel, receive ? (payload) => callback(receive(payload)) : callback);
}
