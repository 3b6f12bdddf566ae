import { tokenize } from "../subtitles/cueText.ts";
import styles from "./CueMask.module.css";
import type { SubListPrefs } from "./subListPrefs.ts";

interface CueMaskProps {
  text: string;
  style: SubListPrefs["maskStyle"];
  /** Chinese has no gaps between words: blocks cover it as a whole. */
  zh?: boolean;
}

/** A line that is to be heard before it is read. It takes the same place as the words that it hides. */
export function CueMask({ text, style, zh = false }: CueMaskProps) {
  if (style === "blur") return <Hidden className={styles.blur} text={text} />;
  if (style === "bar" || zh) return <Hidden className={styles.block} text={text} />;
  return tokenize(text).map(({ raw }, position) =>
    raw.trim() ? <Hidden key={position} className={styles.block} text={raw} /> : raw,
  );
}

function Hidden({ className, text }: { className?: string; text: string }) {
  return (
    <span className={className} aria-hidden="true">
      {text}
    </span>
  );
}
