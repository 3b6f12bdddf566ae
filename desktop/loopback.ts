import { createHmac, randomBytes } from "node:crypto";
import { createServer, type IncomingMessage, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import type { Duplex } from "node:stream";

/** A server on this machine that only our own pages and programs can use. */
export interface Loopback {
  /** Host, port and the run's secret; what the callers ask for follows after a "/". */
  address: string;
  /**
   * An address that opens this path and nothing else. Programs get it on their command line, which every
   * user of the machine can read.
   */
  addressOf(path: string): string;
  close(): void;
}

export interface LoopbackOptions {
  /** The origins of our pages. */
  origins: string[];
  /** `path` is what follows the secret, without its "/". */
  answer(path: string, request: IncomingMessage, response: ServerResponse): Promise<void>;
  upgrade?(path: string, request: IncomingMessage, socket: Duplex, head: Buffer): void;
}

export async function startLoopback(options: LoopbackOptions): Promise<Loopback> {
  const { origins, answer, upgrade } = options;
  const secret = randomBytes(24).toString("base64url");
  let host = "";

  const server = createServer((request, response) => {
    const path = allowedPath(request);
    if (path === null) return response.writeHead(403).end();
    if (request.headers.origin) allowOrigin(response, request.headers.origin);
    if (request.method === "OPTIONS") return response.writeHead(204).end();
    answer(path, request, response).catch(() => {
      // Either nothing was sent yet, or the reader has gone or must see that the answer broke off.
      if (response.headersSent) response.destroy();
      else response.writeHead(500).end();
    });
  });
  server.on("upgrade", (request, socket, head) => {
    const path = allowedPath(request);
    if (path === null || !upgrade) socket.end("HTTP/1.1 403 Forbidden\r\nConnection: close\r\n\r\n");
    else upgrade(path, request, socket, head);
  });

  await new Promise<void>((resolve, reject) => {
    server.once("error", reject);
    server.listen(0, "127.0.0.1", resolve);
  });
  host = `127.0.0.1:${(server.address() as AddressInfo).port}`;

  return {
    address: `${host}/${secret}`,
    addressOf(path) {
      const { pathname, search } = new URL(path, `http://${host}`);
      const sent = `${pathname}${search}`.slice(1);
      return `${host}/${keyTo(sent)}/${sent}`;
    },
    close() {
      server.close();
      server.closeAllConnections();
    },
  };

  /** Images, videos and frames send no origin; then the secret alone decides. */
  function allowedPath({ headers, url = "" }: IncomingMessage): string | null {
    if (headers.host !== host) return null;
    if (headers.origin !== undefined && !origins.includes(headers.origin)) return null;
    const [, key, path = ""] = /^\/([^/]+)\/(.*)$/.exec(url) ?? [];
    return key === secret || key === keyTo(path) ? path : null;
  }

  function keyTo(path: string): string {
    return createHmac("sha256", secret).update(path).digest("base64url");
  }
}

function allowOrigin(response: ServerResponse, origin: string): void {
  response.setHeader("Access-Control-Allow-Origin", origin);
  response.setHeader("Access-Control-Allow-Headers", "*");
  response.setHeader("Access-Control-Expose-Headers", "*");
}
