import path from "node:path";
import { replaceFile } from "../stores/replaceFile.ts";
import { safeKey, thumbnailsFolder } from "./ownFiles.ts";

/** Keeps the picture of an item; answers its path, or null when there is no picture in the data URL. */
export async function saveThumbnail(id: string, dataUrl: string): Promise<string | null> {
  const [, payload = ""] = /^data:image\/\w+;base64,(.+)$/s.exec(dataUrl) ?? [];
  const picture = Buffer.from(payload, "base64");
  if (picture.length === 0) return null;
  // Whatever the picture's type: browsers go by the content.
  const file = path.join(thumbnailsFolder(), `${safeKey(id)}.jpg`);
  return replaceFile(file, picture).then(
    () => file,
    () => null,
  );
}
