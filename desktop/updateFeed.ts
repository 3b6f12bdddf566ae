import { createHash } from "node:crypto";
import { once } from "node:events";
import { createWriteStream } from "node:fs";
import http, { type IncomingMessage } from "node:http";
import https from "node:https";
import { text } from "node:stream/consumers";
import { pipeline } from "node:stream/promises";

/** The newest package of an application. */
export interface Release {
  version: string;
  address: URL;
  /** In hexadecimal digits. */
  sha512: string;
}

export interface DownloadProgress {
  percent: number;
  bytesPerSecond: number;
}

/** The feed is a JSON file with these three; the address may be relative to its own. */
export async function readFeed(feed: URL): Promise<Release> {
  const { version, address, sha512 } = JSON.parse(await text(await request(feed)));
  // The version becomes a folder's name.
  if (!/^\d[\w.+-]*$/.test(version) || !/^[\da-f]{128}$/i.test(sha512)) {
    throw new Error(`${feed} doesn't describe a version`);
  }
  const from = new URL(address, feed);
  refuseUnsafe(from, feed);
  return { version, address: from, sha512: sha512.toLowerCase() };
}

/** Answers when the whole package is in the file and is what the feed promised. */
export async function fetchPackage(
  { address, sha512 }: Release,
  file: string,
  onProgress: (progress: DownloadProgress) => void,
): Promise<void> {
  const response = await request(address);
  const size = Number(response.headers["content-length"]);
  const hash = createHash("sha512");
  let received = 0;
  let told = { at: Date.now(), received };

  async function* watch(chunks: AsyncIterable<Buffer>) {
    for await (const chunk of chunks) {
      hash.update(chunk);
      received += chunk.length;
      const passed = Date.now() - told.at;
      if (passed >= 250 || received === size) {
        onProgress({
          percent: size ? (received / size) * 100 : 0,
          bytesPerSecond: Math.round(((received - told.received) / Math.max(passed, 1)) * 1000),
        });
        told = { at: Date.now(), received };
      }
      yield chunk;
    }
  }

  await pipeline(response, watch, createWriteStream(file));
  if (hash.digest("hex") !== sha512) throw new Error(`What came from ${address} isn't what was published`);
}

/** Asks for a file and follows redirects. */
async function request(address: URL, redirects = 5): Promise<IncomingMessage> {
  refuseUnsafe(address);
  const { get } = address.protocol === "https:" ? https : http;
  const sent = get(address, { timeout: 20_000 });
  // What fails after the answer has begun, its reader hears.
  sent.on("error", () => {});
  sent.on("timeout", () => sent.destroy(new Error(`${address.host} doesn't answer`)));
  const [response] = (await once(sent, "response")) as [IncomingMessage];
  const { statusCode = 0, headers } = response;
  if (statusCode === 200) return response;
  response.destroy();
  if (statusCode < 300 || statusCode >= 400 || !headers.location || redirects === 0) {
    throw new Error(`${address} answered ${statusCode}`);
  }
  const next = new URL(headers.location, address);
  refuseUnsafe(next, address);
  return request(next, redirects - 1);
}

/** On the way from another computer, only https keeps a program from being exchanged. */
function refuseUnsafe(address: URL, namedBy?: URL): void {
  if (address.protocol === "https:") return;
  const isHere = ["127.0.0.1", "[::1]", "localhost"].includes(address.hostname);
  if (address.protocol === "http:" && isHere && namedBy?.protocol !== "https:") return;
  throw new Error(`Updates may not come from ${address}: it isn't https`);
}
