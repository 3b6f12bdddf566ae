import { createServer, type IncomingMessage } from "node:http";
import type { AddressInfo } from "node:net";
import { text } from "node:stream/consumers";
import { DEVICE_HEADER, PATHS } from "../common/service.ts";

interface Answer {
  status?: number;
  /** Sent as JSON; a text is sent as it stands. */
  body?: unknown;
}

/** Starts a service on loopback that refuses what the real one would refuse. Close it when you are done. */
export async function startService() {
  const token = "the learner's access token";
  /** What was let in, in order. */
  const received: { path: string; body: unknown }[] = [];
  const answers = new Map<string, Answer[]>();

  const answer = async (request: IncomingMessage): Promise<Answer> => {
    const path = request.url ?? "";
    const sent = await text(request);
    if (!isKnown(path)) return { status: 404 };
    const isOpen = path === PATHS.latestVersion;
    if (!isOpen && request.headers.authorization !== `Bearer ${token}`) return { status: 401 };
    if (!isOpen && !request.headers[DEVICE_HEADER]) return { status: 400 };
    const reads = isOpen || path.startsWith(PATHS.job);
    if (request.method !== (reads ? "GET" : "POST")) return { status: 405 };
    if (!reads && request.headers["content-type"] !== "application/json") return { status: 415 };
    received.push({ path, body: reads ? undefined : JSON.parse(sent) });
    const queue = answers.get(path) ?? [];
    return (queue.length > 1 ? queue.shift() : queue[0]) ?? { status: 500 };
  };

  const server = createServer(async (request, response) => {
    const { status = 200, body = {} } = await answer(request).catch(() => ({ status: 400 }) as Answer);
    response.statusCode = status;
    response.end(typeof body === "string" ? body : JSON.stringify(body));
  });
  await new Promise<void>((resolve) => server.listen(0, "127.0.0.1", resolve));

  return {
    address: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    token,
    received,
    /** What the next requests to a path get; the last answer stays. */
    answer: (path: string, ...next: Answer[]) => void answers.set(path, next),
    close: () => {
      server.closeAllConnections();
      server.close();
    },
  };
}

function isKnown(path: string): boolean {
  return path.startsWith(PATHS.job) || Object.values<string>(PATHS).includes(path);
}
