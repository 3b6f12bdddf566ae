/** A text as a file name without extension that every system takes; "" when nothing of it is left. */
export function plainFileName(text: string): string {
  const name = text.replace(/[\s<>:"/\\|?*\p{Cc}]+/gu, " ").replace(/^[\s.]+/, "");
  const plain = shortName(name).replace(/[\s.]+$/, "");
  return RESERVED.test(plain) ? `${plain}_` : plain;
}

/** The name, cut where it would leave no room for a number and an extension. */
export function shortName(name: string): string {
  let bytes = 0;
  let end = 0;
  for (const character of name) {
    bytes += Buffer.byteLength(character);
    if (bytes > LONGEST) break;
    end += character.length;
  }
  return name.slice(0, end);
}

/** Most systems take 255 bytes. */
const LONGEST = 220;
/** Devices on Windows, whatever extension follows. */
const RESERVED = /^(con|prn|aux|nul|com\d|lpt\d)(\.|$)/i;
