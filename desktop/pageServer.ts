import { once } from "node:events";
import type { IncomingMessage, ServerResponse } from "node:http";
import { text } from "node:stream/consumers";
import { setTimeout as sleep } from "node:timers/promises";
import { WebSocket, WebSocketServer } from "ws";
import { JsonText } from "./jsonText.ts";
import { startLoopback } from "./loopback.ts";
import { type MediaHandler, startMediaServer } from "./mediaServer.ts";
import { type Call, filePathsChannel, type Notice, openPageLink, type PageLinkOptions } from "./pageLink.ts";
import type { AppWindow, Shell } from "./shell.ts";

/** The back end's end of the link to the pages: their calls, what they are told, and their media. */
export interface PageServer
  extends Pick<Shell, "handle" | "handleSync" | "receive" | "serveMedia" | "mediaSource"> {
  /** Script to inject into a window's page before its own code. It does nothing on foreign pages. */
  script(window: AppWindow, values: Record<string, unknown>): string;
  send(window: AppWindow, channel: string, payload: unknown[]): void;
  /** Resolves when everything has been heard that the page of a closed window said as it went. */
  lastWords(window: AppWindow): Promise<void>;
  close(): Promise<void>;
}

export interface PageServerOptions {
  origins: string[];
  windowById(id: number): AppWindow | undefined;
  /** The page keeps dropped files under this ticket in `globalThis.desktopFiles`; answers their paths. */
  filePaths(window: AppWindow, ticket: string): Promise<string[]>;
}

type Handler = (from: AppWindow, ...args: unknown[]) => unknown;

/** The pages of one window, which are more than one while it reloads. */
interface Audience {
  sockets: Set<WebSocket>;
  /** What was sent while no page was there to hear it. */
  waiting: string[];
}

/** A page may send whole recordings. */
const maxMessageBytes = 512 * 1024 * 1024;

/** A page that has gone closes its connection within milliseconds. */
const lastWordsTime = 500;

export async function startPageServer(options: PageServerOptions): Promise<PageServer> {
  const { origins, windowById, filePaths } = options;
  const requests = new Map<string, Handler>();
  const syncRequests = new Map<string, Handler>();
  const messages = new Map<string, Handler>();
  const audiences = new WeakMap<AppWindow, Audience>();
  let serveMedia: MediaHandler = async () => ({ status: 404 });
  requests.set(filePathsChannel, (from, ticket) => filePaths(from, String(ticket)));

  const sockets = new WebSocketServer({
    noServer: true,
    maxPayload: maxMessageBytes,
    perMessageDeflate: false,
  });
  const calls = await startLoopback({
    origins,
    answer: answerSync,
    upgrade(path, request, socket, head) {
      const window = windowById(Number(path));
      if (!window) return socket.destroy();
      sockets.handleUpgrade(request, socket, head, (page) => welcome(window, page));
    },
  });
  // Media has a port of its own: a browser opens six connections to one, and paused videos keep theirs.
  const media = await startMediaServer(origins, (request) => serveMedia(request));

  return {
    script(window, values) {
      const link: PageLinkOptions = {
        origins,
        calls: `${calls.address}/${window.id}`,
        media: media.base,
        filePathsChannel,
        values,
      };
      return `(${openPageLink})(${JSON.stringify(link)});`;
    },
    send(window, channel, payload) {
      if (!window.alive) return;
      const notice: Notice = { channel, payload };
      const { sockets, waiting } = audienceOf(window);
      const text = JSON.stringify(notice);
      if (sockets.size === 0) waiting.push(text);
      for (const page of sockets) page.send(text);
    },
    async lastWords(window) {
      const endings = [...audienceOf(window).sockets].map((page) => once(page, "close"));
      await Promise.race([Promise.all(endings), sleep(lastWordsTime, undefined, { ref: false })]);
    },
    handle: (channel, handler) => void requests.set(channel, handler),
    handleSync: (channel, handler) => void syncRequests.set(channel, handler),
    receive: (channel, handler) => void messages.set(channel, handler),
    serveMedia(handler) {
      serveMedia = handler;
    },
    mediaSource: media.sourceOf,
    async close() {
      for (const page of sockets.clients) page.terminate();
      calls.close();
      media.close();
    },
  };

  function audienceOf(window: AppWindow): Audience {
    const audience = audiences.get(window) ?? { sockets: new Set(), waiting: [] };
    audiences.set(window, audience);
    return audience;
  }

  function welcome(window: AppWindow, page: WebSocket): void {
    const audience = audienceOf(window);
    audience.sockets.add(page);
    for (const text of audience.waiting.splice(0)) page.send(text);
    page.on("message", (data) => hear(window, page, JSON.parse(String(data))));
    page.on("close", () => audience.sockets.delete(page));
    page.on("error", () => page.terminate());
  }

  async function hear(window: AppWindow, page: WebSocket, call: Call): Promise<void> {
    if (call.id !== undefined) {
      const reply = await answer(requests, window, call);
      if (page.readyState !== WebSocket.OPEN) return;
      for (const part of reply) page.send(part, { binary: false, fin: part === reply.at(-1) });
      return;
    }
    try {
      await messages.get(call.channel)?.(window, ...argumentsOf(call));
    } catch (error) {
      console.error(`The message ${call.channel} failed:`, error);
    }
  }

  async function answerSync(path: string, request: IncomingMessage, response: ServerResponse): Promise<void> {
    const window = windowById(Number(path));
    if (!window || request.method !== "POST") return void response.writeHead(404).end();
    for (const part of await answer(syncRequests, window, JSON.parse(await text(request))))
      response.write(part);
    response.end();
  }
}

/** The outcome of a call, as text for the page, in one part or more. */
async function answer(
  handlers: Map<string, Handler>,
  from: AppWindow,
  call: Call,
): Promise<(string | Uint8Array)[]> {
  const { id, channel } = call;
  try {
    const handler = handlers.get(channel);
    if (!handler) throw new Error(`Nothing answers ${channel}`);
    const result = await handler(from, ...argumentsOf(call));
    if (result instanceof JsonText) return [`{"id":${id ?? null},"result":`, result.bytes, "}"];
    return [JSON.stringify({ id, result })];
  } catch (error) {
    return [JSON.stringify({ id, error: error instanceof Error ? error.message : String(error) })];
  }
}

function argumentsOf({ args, gaps = [] }: Call): unknown[] {
  for (const [at, field] of gaps) {
    if (field === undefined) args[at] = undefined;
    else (args[at] as Record<string, unknown>)[field] = undefined;
  }
  return args;
}
