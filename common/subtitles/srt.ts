import type { Cue } from "../cue.ts";
import { fmtTime } from "./times.ts";

/** The SRT text of a cue list. Cues are numbered by their place in the list. */
export function cuesToSrt(cues: Cue[]): string {
  return cues
    .map((cue, i) => `${i + 1}\n${fmtTime(cue.start)} --> ${fmtTime(cue.end)}\n${oneBlock(cue.text)}\n`)
    .join("\n");
}

/** An empty line would end the cue for whoever reads the file. */
function oneBlock(text: string): string {
  if (!text.includes("\n")) return text;
  return text
    .split("\n")
    .filter((line) => line.trim())
    .join("\n");
}
