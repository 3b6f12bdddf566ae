import type { SubListPrefs } from "./subListPrefs.ts";

/** What the learner does that may show a masked line. */
export interface Attention {
  playing: boolean;
  /** The pointer is over the captions. */
  hovering: boolean;
  /** It has been there since the line came. */
  latched: boolean;
  /** The peek key shows the line. */
  peek: boolean;
}

export function isRevealed(prefs: SubListPrefs, attention: Attention): boolean {
  if (!prefs.mask || prefs.autoReveal) return true;
  if (prefs.captionRevealOnPause) return !attention.playing;
  const pointed = prefs.captionHoverLatch ? attention.latched : attention.hovering;
  return (prefs.captionHoverPeek && pointed) || (prefs.captionKeyPeek && attention.peek);
}

/** Tells those who point at a masked line in vain how they get to see it. */
export function peekHint(prefs: SubListPrefs): "player.peekOnPause" | "player.peekOnHover" | null {
  if (prefs.captionRevealOnPause) return "player.peekOnPause";
  return prefs.captionHoverPeek ? "player.peekOnHover" : null;
}
