import { buildTalvo, type PageLink } from "./pageObject.ts";

declare global {
  /** Put on the page by the desktop layer before any code runs. */
  var desktop: PageLink;
}

export const talvo = buildTalvo(globalThis.desktop);

/** Also at hand in the console. */
Object.assign(globalThis, { talvo });

export const { mediaSource, pathsOf } = globalThis.desktop;
