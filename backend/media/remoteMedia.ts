import { spawn } from "node:child_process";
import { once } from "node:events";
import { Readable } from "node:stream";
import { isAudioPath } from "../../common/mediaKinds.ts";
import type { MediaAnswer, MediaRequest } from "../../desktop/shell.ts";
import { BILI_SITE_HEADERS, BROWSER_UA } from "../online/requestHeaders.ts";
import { ffmpegPath, toolPathEnv } from "../process/tools.ts";
import { type ResolveHost, refuseLocalTarget } from "./publicHost.ts";
import { getRemote } from "./remoteRequest.ts";

export interface RemoteMediaServices {
  /** The loopback address at which programs that we start can read a "media://" address. */
  mediaSource: (address: string) => string;
  resolveHost: ResolveHost;
}

/**
 * Answers with media of a public host. Audio is re-encoded into a stream that begins at the second `t`;
 * everything else is passed on as it is, for Bilibili's servers with the query `bili=1`.
 */
export async function serveRemoteMedia(
  address: string,
  request: MediaRequest,
  services: RemoteMediaServices,
): Promise<MediaAnswer> {
  if (!URL.canParse(address)) return { status: 400, body: "This is not an address" };
  const target = new URL(address);
  refuseLocalTarget(target);
  const query = request.url.searchParams;
  if (isAudioPath(target.pathname) && !query.has(UNCHANGED)) {
    const source = services.mediaSource(`media://remote/${encodeURIComponent(address)}?${UNCHANGED}=1`);
    return streamAudio(source, Math.max(0, Math.floor(Number(query.get("t")) || 0)), request.signal);
  }
  return passOn(target, request, services.resolveHost);
}

/** Asks for audio as the server has it. */
const UNCHANGED = "unchanged";

const PASSED_HEADERS = [
  "Content-Type",
  "Content-Length",
  "Content-Encoding",
  "Content-Range",
  "Accept-Ranges",
  "Last-Modified",
];

async function passOn(
  target: URL,
  { url, headers: asked, signal }: MediaRequest,
  resolveHost: ResolveHost,
): Promise<MediaAnswer> {
  const range = asked.get("Range");
  const headers = {
    "User-Agent": BROWSER_UA,
    ...(range && { Range: range }),
    ...(url.searchParams.get("bili") && BILI_SITE_HEADERS),
  };
  const response = await getRemote(target, { headers, resolveHost, signal });
  const passed = PASSED_HEADERS.flatMap((name) => {
    const value = response.headers[name.toLowerCase()];
    return value ? [[name, String(value)]] : [];
  });
  return {
    status: response.statusCode ?? 502,
    headers: { "Accept-Ranges": "bytes", ...Object.fromEntries(passed), "Access-Control-Allow-Origin": "*" },
    body: response,
  };
}

/** FFmpeg would follow a playlist or a redirect anywhere, so it reads through us, and only plain audio. */
const AUDIO_FORMATS = "mp3,mov,aac,ogg,wav,flac";

function streamAudio(source: string, start: number, signal: AbortSignal): MediaAnswer {
  const args = [
    ...(start > 0 ? ["-ss", String(start)] : []),
    ...["-user_agent", BROWSER_UA, "-format_whitelist", AUDIO_FORMATS, "-i", source],
    ...["-vn", "-c:a", "libmp3lame", "-b:a", "128k", "-f", "mp3", "pipe:1"],
  ];
  const ffmpeg = spawn(ffmpegPath(), args, {
    env: toolPathEnv(),
    stdio: ["ignore", "pipe", "ignore"],
    windowsHide: true,
    signal,
    killSignal: "SIGKILL",
  });
  const ended = once(ffmpeg, "close");
  ended.catch(() => {}); // heard below, unless the page has gone

  /** Breaks off when FFmpeg fails, so that half a recording doesn't pass for the whole. */
  async function* output() {
    yield* ffmpeg.stdout;
    const [code] = await ended;
    if (code !== 0) throw new Error(`FFmpeg ended with ${code}`);
  }
  return {
    status: 200,
    headers: { "Content-Type": "audio/mpeg", "Access-Control-Allow-Origin": "*" },
    body: Readable.from(output(), { objectMode: false }),
  };
}
