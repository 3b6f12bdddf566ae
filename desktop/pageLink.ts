/** What a page finds as `globalThis.desktop`. */
export interface PageLink {
  readonly values: Readonly<Record<string, unknown>>;
  request(channel: string, args: unknown[]): Promise<unknown>;
  requestSync(channel: string, args: unknown[]): unknown;
  send(channel: string, args: unknown[]): void;
  on(channel: string, listener: Listener): () => void;
  mediaSource(address: string): string;
  pathsOf(files: File[]): Promise<string[]>;
}

export interface PageLinkOptions {
  /** The link opens only on pages of these origins. */
  origins: string[];
  /** Host, port and path at which this window's calls are answered. */
  calls: string;
  /** What stands in place of "media://". */
  media: string;
  filePathsChannel: string;
  values: Record<string, unknown>;
}

/** From the page. Without an id, nobody waits for an answer. */
export interface Call {
  id?: number;
  channel: string;
  args: unknown[];
  /** Where `args` holds undefined, which JSON can't say: an argument, or a field of an argument. */
  gaps?: [argument: number, field?: string][];
}

/** To the page. */
export type Reply = { id: number } & Outcome;
export type Outcome = { result?: unknown } | { error: string };
export interface Notice {
  channel: string;
  payload: unknown[];
}

/** The call by which the page learns the paths of dropped files; its argument is their ticket. */
export const filePathsChannel = "desktop:filePaths";

type Listener = (...payload: unknown[]) => void;

/**
 * Opens the page's end of the link. It reaches the page as source text and runs before the page's own
 * code, so it may use nothing that stands outside its braces.
 */
export function openPageLink(options: PageLinkOptions): void {
  const { origins, calls, media, filePathsChannel, values } = options;
  if (!origins.includes(location.origin)) return;

  const reconnectAfter = 200;
  /** How long after loading a page may take to subscribe to what was sent while it opened. */
  const openingTime = 2000;

  const pending = new Map<number, { resolve(result: unknown): void; reject(error: Error): void }>();
  const listeners = new Map<string, Set<Listener>>();
  const files: Record<string, File[]> = {};
  let lastId = 0;
  let socket: WebSocket;
  let unsent: string[] = [];
  let unheard: Notice[] | null = [];

  connect();
  addEventListener("load", () =>
    setTimeout(() => {
      unheard = null;
    }, openingTime),
  );

  const link: PageLink = {
    values: Object.freeze(values),
    request(channel, args) {
      return new Promise((resolve, reject) => {
        const id = ++lastId;
        post(pack({ id, channel, args }));
        pending.set(id, { resolve, reject });
      });
    },
    requestSync(channel, args) {
      const request = new XMLHttpRequest();
      request.open("POST", `http://${calls}`, false);
      request.send(pack({ channel, args }));
      return resultOf(JSON.parse(request.responseText));
    },
    send(channel, args) {
      post(pack({ channel, args }));
    },
    on(channel, listener) {
      // A listener that subscribes twice hears everything twice.
      const own: Listener = (...payload) => listener(...payload);
      const all = listeners.get(channel) ?? new Set();
      listeners.set(channel, all.add(own));
      if (unheard?.some((notice) => notice.channel === channel)) queueMicrotask(hearAgain);
      return () => {
        all.delete(own);
      };
    },
    mediaSource(address) {
      return address.replace(/^media:\/\//, media);
    },
    async pathsOf(dropped) {
      const ticket = String(++lastId);
      files[ticket] = dropped;
      try {
        return (await link.request(filePathsChannel, [ticket])) as string[];
      } finally {
        delete files[ticket];
      }
    },
  };
  Object.assign(globalThis, { desktop: Object.freeze(link), desktopFiles: files });

  function connect(): void {
    let opened = false;
    socket = new WebSocket(`ws://${calls}`);
    socket.onopen = () => {
      opened = true;
      for (const text of unsent) socket.send(text);
      unsent = [];
    };
    socket.onmessage = ({ data }) => {
      const message: Reply | Notice = JSON.parse(data);
      if ("channel" in message) hear(message);
      else settle(message);
    };
    socket.onclose = () => {
      setTimeout(connect, reconnectAfter);
      if (!opened) return;
      for (const { reject } of pending.values()) reject(new Error("The connection was lost"));
      pending.clear();
      unsent = [];
    };
  }

  function post(text: string): void {
    if (socket.readyState === WebSocket.OPEN) socket.send(text);
    else unsent.push(text);
  }

  function pack(call: Call): string {
    const gaps: Call["gaps"] = [];
    call.args.forEach((argument, at) => {
      if (argument === undefined) gaps.push([at]);
      if (typeof argument !== "object" || argument === null || Array.isArray(argument)) return;
      for (const [field, value] of Object.entries(argument)) if (value === undefined) gaps.push([at, field]);
    });
    return JSON.stringify(gaps.length > 0 ? { ...call, gaps } : call);
  }

  function settle(reply: Reply): void {
    const call = pending.get(reply.id);
    pending.delete(reply.id);
    try {
      call?.resolve(resultOf(reply));
    } catch (error) {
      call?.reject(error as Error);
    }
  }

  function resultOf(outcome: Outcome): unknown {
    if ("error" in outcome) throw new Error(outcome.error);
    return outcome.result;
  }

  function hear(notice: Notice): void {
    const all = listeners.get(notice.channel);
    if (!all?.size) unheard?.push(notice);
    for (const listener of [...(all ?? [])]) {
      try {
        listener(...notice.payload);
      } catch (error) {
        reportError(error);
      }
    }
  }

  function hearAgain(): void {
    const notices = unheard ?? [];
    if (unheard) unheard = [];
    for (const notice of notices) hear(notice);
  }
}
