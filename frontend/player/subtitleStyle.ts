import { preference, storedRecord } from "../shell/preference.ts";

/** Where the captions stand and how large they are. */
export interface SubtitleStyle {
  /** Percent from the bottom, for captions on the picture. */
  bottom: number;
  /** The same for captions below the picture. */
  bottomBelow: number;
  /** Pixels. */
  fontSize: number;
  /** Below the picture rather than on it. */
  below: boolean;
}

export const DEFAULT_SUBTITLE_STYLE: SubtitleStyle = {
  bottom: 12,
  bottomBelow: 50,
  fontSize: 21,
  below: true,
};

export const SUBTITLE_LIMITS = {
  bottom: { min: 2, max: 90, step: 2 },
  bottomBelow: { min: 2, max: 90, step: 2 },
  fontSize: { min: 12, max: 40, step: 1 },
};

const style = preference<SubtitleStyle>("talvo.subtitleStyle", readStyle, JSON.stringify);

export const getSubtitleStyle = style.get;
export const useSubtitleStyle = style.use;

export function setSubtitleStyle(change: Partial<SubtitleStyle>): void {
  style.set(normalize({ ...style.get(), ...change }));
}

export function resetSubtitleStyle(): void {
  style.set({ ...DEFAULT_SUBTITLE_STYLE });
}

export function normalize(record: SubtitleStyle): SubtitleStyle {
  return {
    bottom: limit("bottom", record.bottom),
    bottomBelow: limit("bottomBelow", record.bottomBelow),
    fontSize: limit("fontSize", record.fontSize),
    below: Boolean(record.below),
  };
}

function limit(field: keyof typeof SUBTITLE_LIMITS, value: number): number {
  const { min, max } = SUBTITLE_LIMITS[field];
  return Number.isFinite(value) ? Math.min(max, Math.max(min, value)) : DEFAULT_SUBTITLE_STYLE[field];
}

function readStyle(stored: string | null): SubtitleStyle {
  return normalize({ ...DEFAULT_SUBTITLE_STYLE, ...storedRecord<SubtitleStyle>(stored) });
}
