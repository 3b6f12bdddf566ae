import type { WebDavEntry } from "../../bridge/library.ts";

/**
 * The entries of a folder listing, the folder itself among them. Reads just the four elements it needs,
 * under any namespace prefix; entities that a server defines itself stay as they are.
 */
export function parseMultistatus(xml: string, serverAddress: string): WebDavEntry[] {
  const entries: WebDavEntry[] = [];
  let response: Response | null = null;
  for (const { name, closes, text } of elements(xml)) {
    if (name === "response") {
      if (closes && response?.href) entries.push(entryOf(response, response.href, serverAddress));
      response = closes ? null : { isDir: false };
    } else if (response && !closes) {
      if (name === "href") response.href ??= unescaped(text).trim();
      else if (name === "collection") response.isDir = true;
      else if (name === "getcontentlength") response.size ??= Number.parseInt(text, 10) || 0;
    }
  }
  return entries;
}

interface Response {
  href?: string;
  isDir: boolean;
  size?: number;
}

interface Tag {
  /** In lower case, without its prefix. */
  name: string;
  closes: boolean;
  /** What stands between this tag and the next. */
  text: string;
}

function* elements(xml: string): Generator<Tag> {
  for (const [, tag = "", text = ""] of xml.matchAll(/<([^<>]*)>([^<]*)/g)) {
    const [name = ""] = tag.replace(/^\//, "").split(/[\s/]/, 1);
    yield { name: name.slice(name.indexOf(":") + 1).toLowerCase(), closes: tag.startsWith("/"), text };
  }
}

function entryOf({ isDir, size = 0 }: Response, href: string, serverAddress: string): WebDavEntry {
  // Servers send whole addresses or paths; only the path counts, so an entry never leads elsewhere.
  const address = URL.canParse(href, serverAddress) ? new URL(href, serverAddress).pathname : href;
  const path = decodeURIComponent(address);
  return { name: lastName(path), path, isDir, size };
}

/** The last name of a path, which may end with slashes. */
export function lastName(path: string): string {
  return withoutEndSlashes(path).split("/").at(-1) ?? "";
}

export function withoutEndSlashes(path: string): string {
  let end = path.length;
  while (path[end - 1] === "/") end--;
  return path.slice(0, end);
}

const ENTITIES: Record<string, string> = { amp: "&", lt: "<", gt: ">", quot: '"', apos: "'" };

function unescaped(text: string): string {
  return text.replace(/&(?:#(\d{1,7})|#x([\da-f]{1,6})|(\w{1,8}));/gi, (whole, decimal, hex, name) => {
    if (name) return ENTITIES[name] ?? whole;
    const code = decimal ? Number(decimal) : Number.parseInt(hex, 16);
    return code <= 0x10ffff ? String.fromCodePoint(code) : whole;
  });
}
