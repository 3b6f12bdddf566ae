import type { LookupAddress, LookupOptions } from "node:dns";
import { once } from "node:events";
import http, { type IncomingMessage } from "node:http";
import https from "node:https";
import { type ResolveHost, refuseLocalTarget } from "./publicHost.ts";

export interface RemoteRequest {
  headers: Record<string, string>;
  resolveHost: ResolveHost;
  signal: AbortSignal;
}

/**
 * Fetches from a public host. Every redirect is checked like the first address, and each connection goes
 * to the very address that was checked, whatever the name leads to a moment later.
 */
export async function getRemote(address: URL, request: RemoteRequest): Promise<IncomingMessage> {
  let target = address;
  for (let redirects = 0; redirects <= MAX_REDIRECTS; redirects++) {
    refuseLocalTarget(target);
    const response = await send(target, await request.resolveHost(target.hostname), request);
    const { location } = response.headers;
    if (!location || !REDIRECTS.has(response.statusCode ?? 0)) return response;
    response.destroy();
    target = new URL(location, target);
  }
  throw new Error(`${address.host} redirects without end`);
}

const MAX_REDIRECTS = 10;
const REDIRECTS = new Set([301, 302, 303, 307, 308]);

/** A player asks for one piece after another; connections of our own pool have all been checked. */
const agents = {
  http: new http.Agent({ keepAlive: true }),
  https: new https.Agent({ keepAlive: true }),
};

async function send(
  target: URL,
  addresses: LookupAddress[],
  { headers, signal }: Pick<RemoteRequest, "headers" | "signal">,
): Promise<IncomingMessage> {
  const lookup = (_host: string, options: LookupOptions, done: (...found: never[]) => void) => {
    const [first] = addresses;
    const found = options.all ? [null, addresses] : [null, first?.address, first?.family];
    done(...(found as never[]));
  };
  const request =
    target.protocol === "https:"
      ? https.get(target, { headers, signal, lookup, agent: agents.https })
      : http.get(target, { headers, signal, lookup, agent: agents.http });
  // Once the answer has begun, whoever reads it is told of failures.
  request.on("error", () => {});
  try {
    const [response] = await once(request, "response");
    return response;
  } catch (error) {
    // The server closed a connection just as we used it again.
    const wasIdle = request.reusedSocket && (error as NodeJS.ErrnoException).code === "ECONNRESET";
    if (wasIdle && !signal.aborted) return send(target, addresses, { headers, signal });
    throw error;
  }
}
