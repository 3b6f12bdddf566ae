/** How speech is cut into cues. Any other value counts as "clause". */
export const SEG_MODES = ["clause", "short", "sentence"] as const;
export type SegMode = (typeof SEG_MODES)[number];

/** What a sentence's size is counted in. Any other value counts as "char" (UTF-16 characters). */
export type SegUnit = "word" | "char";
