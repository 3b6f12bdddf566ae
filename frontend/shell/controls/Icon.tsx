import styles from "./Icon.module.css";
import { PATHS } from "./icons.tsx";

export type IconName = keyof typeof PATHS;

/** A line drawing in the colour of the text beside it. It says nothing to a screen reader: name its button. */
export function Icon({ name, size = 16 }: { name: IconName; size?: number }) {
  return (
    <svg className={styles.icon} width={size} height={size} viewBox="0 0 24 24" aria-hidden="true">
      {PATHS[name]}
    </svg>
  );
}
