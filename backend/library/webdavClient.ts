import { randomUUID } from "node:crypto";
import { once } from "node:events";
import { createWriteStream } from "node:fs";
import { rename, rm } from "node:fs/promises";
import http, { type IncomingMessage } from "node:http";
import https from "node:https";
import path from "node:path";
import { pipeline } from "node:stream/promises";
import type { WebDavConfig, WebDavEntry } from "../../bridge/library.ts";
import { decodedPath, encodedPath, parseMultistatus, withoutEndSlashes } from "./webdavListing.ts";

/** The pages know wrong credentials by this text. */
const UNAUTHORIZED = "unauthorized";

/** What lies in a folder of the server. */
export async function webdavList(config: WebDavConfig, remotePath: string): Promise<WebDavEntry[]> {
  const url = resolveUrl(config.url, remotePath);
  let { status, body } = await propfind(config, url);
  if (status >= 300 && status < 400 && !url.pathname.endsWith("/")) {
    // Some servers know a folder only by its address with a slash at the end.
    url.pathname += "/";
    ({ status, body } = await propfind(config, url));
  }
  refuseFailure(status);
  // Any web server may answer with a page of its own.
  if (!/<[^<>]*multistatus/i.test(body)) throw new Error("Not a WebDAV folder");
  const folder = withoutEndSlashes(decodedPath(url.pathname));
  return parseMultistatus(body, config.url).filter((entry) => withoutEndSlashes(entry.path) !== folder);
}

/** Answers the local path, where the file appears only when it is complete. */
export async function webdavDownload(
  config: WebDavConfig,
  remotePath: string,
  localPath: string,
  patience = PATIENCE,
): Promise<string> {
  const response = await send(config, "GET", resolveUrl(config.url, remotePath), { patience });
  const partial = path.join(path.dirname(localPath), `.${randomUUID()}.part`);
  try {
    refuseFailure(response.statusCode ?? 0);
    // A connection that ends before the announced length makes this reject.
    await pipeline(response, createWriteStream(partial, { flags: "wx", flush: true }));
    await rename(partial, localPath);
    return localPath;
  } catch (error) {
    response.destroy();
    await rm(partial, { force: true }).catch(() => {});
    throw error;
  }
}

/** The address of a path as listings give it: always on the configured server. */
export function resolveUrl(serverAddress: string, remotePath: string): URL {
  const url = new URL(serverAddress);
  if (!remotePath) return url;
  const encoded = encodedPath(remotePath);
  const folder = url.pathname.slice(0, url.pathname.lastIndexOf("/") + 1);
  url.pathname = remotePath.startsWith("/") ? encoded : folder + encoded;
  url.search = "";
  return url;
}

export function authHeader({ user, pass }: WebDavConfig): string {
  return `Basic ${Buffer.from(`${user}:${pass}`).toString("base64")}`;
}

interface RequestOptions {
  headers?: Record<string, string>;
  body?: string;
  /** For how many milliseconds the server may be silent. */
  patience?: number;
}

const PATIENCE = 60_000;

/** One request with its whole answer. Redirects are not followed. */
export async function requestBuffer(
  config: WebDavConfig,
  method: string,
  url: URL,
  options?: RequestOptions,
): Promise<{ status: number; body: string }> {
  const response = await send(config, method, url, options);
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of response) {
    size += chunk.length;
    if (size > LARGEST_ANSWER) throw new Error("The server's answer is too long");
    chunks.push(chunk);
  }
  return { status: response.statusCode ?? 0, body: Buffer.concat(chunks).toString("utf8") };
}

/** Some ten thousand files in one folder. */
const LARGEST_ANSWER = 16 * 1024 * 1024;

const PROPFIND_BODY = `<?xml version="1.0" encoding="utf-8"?>
<propfind xmlns="DAV:"><prop><resourcetype/><getcontentlength/></prop></propfind>`;

function propfind(config: WebDavConfig, url: URL) {
  return requestBuffer(config, "PROPFIND", url, {
    headers: { Depth: "1", "Content-Type": "application/xml; charset=utf-8" },
    body: PROPFIND_BODY,
  });
}

async function send(
  config: WebDavConfig,
  method: string,
  url: URL,
  { headers, body, patience = PATIENCE }: RequestOptions = {},
): Promise<IncomingMessage> {
  const { request } = url.protocol === "https:" ? https : http;
  const sent = request(url, {
    method,
    headers: { ...headers, Authorization: authHeader(config) },
    agent: false,
    timeout: patience,
  });
  sent.on("timeout", () => sent.destroy(new Error("The server has stopped answering")));
  sent.end(body);
  const [response] = await once(sent, "response");
  // From here on, whoever reads the answer is told of failures.
  sent.on("error", () => {});
  return response;
}

function refuseFailure(status: number): void {
  if (status === 401) throw new Error(UNAUTHORIZED);
  if (status < 200 || status > 299) throw new Error(`HTTP ${status}`);
}
