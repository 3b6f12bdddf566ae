import type { IncomingMessage, ServerResponse } from "node:http";
import type { Readable } from "node:stream";
import { pipeline } from "node:stream/promises";
import { startLoopback } from "./loopback.ts";
import type { MediaAnswer, MediaRequest } from "./shell.ts";

export type MediaHandler = (request: MediaRequest) => Promise<MediaAnswer>;

export interface MediaServer {
  /** What stands in place of "media://" during this run. */
  base: string;
  /** The loopback address of one media address, for programs that we start. */
  sourceOf(address: string): string;
  close(): void;
}

/** Serves the addresses "media://host/path", which a browser can't load, under loopback addresses. */
export async function startMediaServer(origins: string[], handler: MediaHandler): Promise<MediaServer> {
  const server = await startLoopback({ origins, answer });
  const prefix = "media/";
  return {
    base: `http://${server.address}/${prefix}`,
    sourceOf: (address) => `http://${server.addressOf(address.replace(/^media:\/\//, prefix))}`,
    close: server.close,
  };

  async function answer(path: string, request: IncomingMessage, response: ServerResponse): Promise<void> {
    const closed = new AbortController();
    response.on("close", () => closed.abort());
    if (!path.startsWith(prefix)) return void response.writeHead(404).end();
    const media = await handler({
      url: new URL(`media://${path.slice(prefix.length)}`),
      method: request.method ?? "GET",
      headers: headersOf(request),
      signal: closed.signal,
    });
    await write(media, request, response);
  }
}

async function write(media: MediaAnswer, request: IncomingMessage, response: ServerResponse): Promise<void> {
  const { status, headers, body = "" } = media;
  const stream = typeof body === "string" || Buffer.isBuffer(body) ? null : (body as Readable);
  const wanted = request.method !== "HEAD" && !response.destroyed;
  if (!wanted) stream?.destroy();
  // A page served here gets an origin of its own, so its scripts can't read other media.
  response.writeHead(status, { "Content-Security-Policy": "sandbox allow-scripts", ...headers });
  if (stream && wanted) await pipeline(stream, response);
  else response.end(wanted ? body : undefined);
}

function headersOf(request: IncomingMessage): Headers {
  const headers = new Headers();
  for (const [name, value] of Object.entries(request.headers)) headers.set(name, String(value));
  return headers;
}
