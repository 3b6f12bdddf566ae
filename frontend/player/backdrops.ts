import { talvo } from "../../bridge/talvo.ts";
import { preference } from "../shell/preference.ts";

/** What can be seen while an item without a picture plays, in the order of the list box. */
export const BACKDROPS = ["bgvideo", "bgimage", "gradient", "still"] as const;

export type Backdrop = (typeof BACKDROPS)[number];

export const backdropChoice = preference<Backdrop>(
  "tts.backdrop",
  // A kind that isn't offered shows nothing.
  (stored) => (stored === null ? "bgvideo" : (BACKDROPS.find((kind) => kind === stored) ?? "still")),
);

/** The learner's files behind the two backdrops that need one; "" for none. */
export const backdropFiles = {
  bgvideo: preference("tts.bgVideo", (stored) => stored ?? ""),
  bgimage: preference("tts.bgImage", (stored) => stored ?? ""),
};

export type FileBackdrop = keyof typeof backdropFiles;

export async function chooseBackdropFile(kind: FileBackdrop): Promise<void> {
  const { pickVideos, pickImage } = talvo.dialog;
  const picked = kind === "bgvideo" ? pickVideos().then(([path]) => path) : pickImage();
  const chosen = await picked.catch(() => null);
  if (chosen) backdropFiles[kind].set(chosen);
}
