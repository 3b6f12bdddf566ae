/** The FFmpeg filters that join clips of different sizes, frame rates and sound formats. */
import { probeDuration } from "../process/ffmpeg.ts";
import { execFileAsync } from "../process/run.ts";
import { ffprobePath } from "../process/tools.ts";

export interface Clip {
  /** Seconds. */
  duration: number;
  picture?: { stream: number; width: number; height: number; rate: number };
  sound?: { stream: number };
}

/** What all clips are brought to. */
export interface Look {
  width: number;
  height: number;
  rate: number;
}

/** Null for a file without a length, or with neither picture nor sound. */
export async function probeClip(file: string): Promise<Clip | null> {
  const duration = await probeDuration(file);
  const args = ["-v", "error", "-show_streams", "-of", "json", "-i", file];
  const { stdout } = await execFileAsync(ffprobePath(), args).catch(() => ({ stdout: "{}" }));
  const { streams = [] } = JSON.parse(stdout) as { streams?: ProbedStream[] };
  const picture = streams.find(
    (stream) => stream.codec_type === "video" && !stream.disposition?.attached_pic,
  );
  const sound = streams.find((stream) => stream.codec_type === "audio");
  if (!duration || !(picture || sound)) return null;
  return {
    duration,
    picture: picture && { stream: picture.index, ...shownSize(picture), rate: frameRate(picture) },
    sound: sound && { stream: sound.index },
  };
}

/** The size of the largest picture, and the highest frame rate. */
export function commonLook(clips: Clip[]): Look {
  const pictures = clips.flatMap(({ picture }) => picture ?? []);
  const largest = pictures.toSorted((a, b) => b.width * b.height - a.width * a.height)[0] ?? PLAIN;
  const even = (pixels: number) => Math.max(2, Math.round(pixels / 2) * 2);
  return {
    width: even(largest.width),
    height: even(largest.height),
    rate: Math.max(...pictures.map(({ rate }) => rate), 0) || PLAIN.rate,
  };
}

/** The clip with a length at which its pictures and its sound end together. */
export function inWholePictures(clip: Clip, { rate }: Look): Clip {
  return { ...clip, duration: Math.max(1, Math.round(clip.duration * rate)) / rate };
}

/** Joins the inputs in their order to the outputs "v" and "a". Each takes exactly its own duration. */
export function joinGraph(clips: Clip[], look: Look): string {
  const chains = clips.flatMap((clip, at) => [pictureChain(clip, at, look), soundChain(clip, at)]);
  const pairs = clips.map((_, at) => `[v${at}][a${at}]`).join("");
  return [...chains, `${pairs}concat=n=${clips.length}:v=1:a=1[v][a]`].join(";");
}

interface ProbedStream {
  index: number;
  codec_type?: string;
  width?: number;
  height?: number;
  sample_aspect_ratio?: string;
  avg_frame_rate?: string;
  disposition?: { attached_pic?: number };
  side_data_list?: { rotation?: number }[];
}

const PLAIN: Look = { width: 1280, height: 720, rate: 25 };
/** Some files claim thousands of pictures a second. */
const HIGHEST_RATE = 60;

function pictureChain({ picture, duration }: Clip, at: number, { width, height, rate }: Look): string {
  const size = `${width}:${height}`;
  if (!picture) return `color=black:s=${width}x${height}:r=${rate}:d=${duration},format=yuv420p[v${at}]`;
  const filters = [
    `fps=${rate}:start_time=0`,
    // Square pixels first, then as large as fits, in the middle of black.
    "scale=iw*sar:ih",
    `scale=${size}:force_original_aspect_ratio=decrease`,
    `pad=${size}:-1:-1`,
    "setsar=1",
    "format=yuv420p",
    "tpad=stop=-1:stop_mode=clone",
    `trim=duration=${duration}`,
  ];
  return `[${at}:${picture.stream}]${filters.join(",")}[v${at}]`;
}

function soundChain({ sound, duration }: Clip, at: number): string {
  const end = `atrim=duration=${duration}[a${at}]`;
  if (!sound) return `anullsrc=r=48000:cl=stereo,${end}`;
  const format = "aformat=sample_fmts=fltp:sample_rates=48000:channel_layouts=stereo";
  return `[${at}:${sound.stream}]aresample=48000:async=1:first_pts=0,${format},apad,${end}`;
}

/** As a player shows it: turned upright, with square pixels. */
function shownSize(stream: ProbedStream): { width: number; height: number } {
  const { width = PLAIN.width, height = PLAIN.height } = stream;
  const shown = { width: Math.round(width * (ratio(stream.sample_aspect_ratio, ":") || 1)), height };
  const turn = stream.side_data_list?.find(({ rotation }) => rotation)?.rotation ?? 0;
  return Math.abs(turn) % 180 === 90 ? { width: shown.height, height: shown.width } : shown;
}

function frameRate(stream: ProbedStream): number {
  return Math.min(ratio(stream.avg_frame_rate, "/") || PLAIN.rate, HIGHEST_RATE);
}

/** NaN when it isn't one; 0 or NaN when it is unknown. */
function ratio(text = "", sign: string): number {
  const [numerator, denominator] = text.split(sign).map(Number);
  return denominator ? Number(numerator) / denominator : 0;
}
