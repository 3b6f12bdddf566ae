import { isUtf8 } from "node:buffer";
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
  const path = decodedPath(address);
  return { name: lastName(path), path, isDir, size };
}

/**
 * The text of an address's path. Names that aren't UTF-8 keep each byte as half a surrogate pair, which no
 * other name holds, so that `encodedPath` leads back to the same file.
 */
export function decodedPath(address: string): string {
  return address.split("/").map(decodedName).join("/");
}

/** A path in the form that addresses take, with every character of a name meant as such: also "#", "?" and "%". */
export function encodedPath(path: string): string {
  return path
    .replace(/[^/\udc80-\udcff]+/gu, (text) => encodeURIComponent(text))
    .replace(/[\udc80-\udcff]/gu, (half) => `%${(half.charCodeAt(0) - 0xdc00).toString(16).toUpperCase()}`);
}

/** The last name of a path, which may end with slashes, as people read it. */
export function lastName(path: string): string {
  const name = withoutEndSlashes(path).split("/").at(-1) ?? "";
  if (!/[\udc80-\udcff]/u.test(name)) return name;
  const bytes = Buffer.from(name, "latin1"); // takes the lower byte of each half
  return new TextDecoder(isUtf8(bytes) ? "utf-8" : "gb18030").decode(bytes);
}

export function withoutEndSlashes(path: string): string {
  let end = path.length;
  while (path[end - 1] === "/") end--;
  return path.slice(0, end);
}

function decodedName(name: string): string {
  try {
    return decodeURIComponent(name);
  } catch {
    return name.replace(/%([\da-f]{2})/gi, (_, digits) => {
      const byte = Number.parseInt(digits, 16);
      return String.fromCharCode(byte < 0x80 ? byte : 0xdc00 + byte);
    });
  }
}

const ENTITIES: Record<string, string> = { amp: "&", lt: "<", gt: ">", quot: '"', apos: "'" };

function unescaped(text: string): string {
  return text.replace(/&(?:#(\d{1,7})|#x([\da-f]{1,6})|(\w{1,8}));/gi, (whole, decimal, hex, name) => {
    if (name) return ENTITIES[name] ?? whole;
    const code = decimal ? Number(decimal) : Number.parseInt(hex, 16);
    return code <= 0x10ffff ? String.fromCodePoint(code) : whole;
  });
}
