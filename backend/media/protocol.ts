import type { MediaAnswer, MediaRequest } from "../../desktop/shell.ts";
import { serveLocalFile } from "./localFile.ts";
import { RefusedTarget, resolvePublicHost } from "./publicHost.ts";
import { type RemoteMediaServices, serveRemoteMedia } from "./remoteMedia.ts";

export interface MediaServices extends Omit<RemoteMediaServices, "resolveHost"> {
  /** In place of looking names up and refusing those of this machine and its network. */
  resolveHost?: RemoteMediaServices["resolveHost"];
  /** The whole page of a dictionary's entry, or null when there is none. */
  dictEntryResolved?: (dictionaryId: string, word: string, dark: boolean) => Promise<string | null>;
}

/**
 * Answers every "media://" address: dictionary pages on the host "mdict", remote media on "remote", files
 * of this machine on any other.
 */
export async function handleAppProtocol(
  request: MediaRequest,
  services: MediaServices,
): Promise<MediaAnswer> {
  const { url, headers } = request;
  try {
    if (url.host === "mdict") return await serveDictionaryPage(url, services.dictEntryResolved);
    const name = decodeURIComponent(url.pathname.slice(1));
    if (url.host !== "remote") return await serveLocalFile(name, headers.get("Range"));
    const { mediaSource, resolveHost = resolvePublicHost } = services;
    return await serveRemoteMedia(name, request, { mediaSource, resolveHost });
  } catch (error) {
    if (error instanceof RefusedTarget) return { status: 403, body: "This address is not served" };
    return NOT_FOUND;
  }
}

const NOT_FOUND: MediaAnswer = { status: 404, body: "Not found" };

const NO_SCROLL = "<style>html, body { overflow: hidden !important; }</style>";

async function serveDictionaryPage(
  { pathname, searchParams }: URL,
  dictEntryResolved: MediaServices["dictEntryResolved"],
): Promise<MediaAnswer> {
  const [dictionaryId, ...word] = pathname.split("/").filter(Boolean);
  if (!dictionaryId) return NOT_FOUND;
  const dark = searchParams.get("dark") === "1";
  const page = await dictEntryResolved?.(dictionaryId, decodeURIComponent(word.join("/")), dark);
  if (!page) return NOT_FOUND;
  const body = searchParams.get("noscroll") === "1" ? page + NO_SCROLL : page;
  return { status: 200, headers: { "Content-Type": "text/html; charset=utf-8" }, body };
}
