/*
 * Starts servers on this machine for the length of one vitest test: the application's own media
 * handler, and sites for it to fetch from. Both functions register their shutdown with the running
 * test, so they have to be called from within one.
 */
import { createServer, type IncomingMessage, type RequestListener } from "node:http";
import type { AddressInfo } from "node:net";
import { onTestFinished } from "vitest";
import { startMediaServer } from "../../desktop/mediaServer.ts";
import { handleAppProtocol, type MediaServices } from "./protocol.ts";
import { resolvePublicHost } from "./publicHost.ts";

/** Serves media addresses as the application does. Hosts that end in ".example" lead to this machine. */
export async function startMedia(services: Partial<MediaServices> = {}) {
  // Reads `server` only when called, which has to be after the next statement has set it.
  const mediaSource = (address: string) => address.replace("media://", server.base);
  const server = await startMediaServer([], (request) =>
    handleAppProtocol(request, {
      mediaSource,
      resolveHost: async (host) =>
        host.endsWith(".example") ? [{ address: "127.0.0.1", family: 4 }] : resolvePublicHost(host),
      ...services,
    }),
  );
  onTestFinished(() => server.close());
  return {
    get: (address: string, init?: RequestInit) => fetch(mediaSource(address), init),
    // Encoding keeps the address's slashes and its own query in one path segment. `query` is added
    // as it is, so it brings its own question mark.
    getRemote: (address: string, query = "", init?: RequestInit) =>
      fetch(mediaSource(`media://remote/${encodeURIComponent(address)}${query}`), init),
  };
}

/** A site on a free port of this machine, and the requests that reached it. */
export async function startSite(answer: RequestListener) {
  const requests: IncomingMessage[] = [];
  const server = createServer((request, response) => {
    requests.push(request);
    answer(request, response);
  });
  await new Promise<void>((resolve) => server.listen(0, "127.0.0.1", resolve));
  // Refuses new connections first, then cuts those still open, so an unfinished answer can't keep
  // the server running.
  onTestFinished(() => {
    server.close();
    server.closeAllConnections();
  });
  return { port: (server.address() as AddressInfo).port, requests };
}
