import styles from "./SoundWave.module.css";

const BARS = 56;
const STEP = 5;
const HEIGHT = 158;

/** The face of audio without a cover: a wave of its own for each item. */
export function SoundWave({ seed }: { seed: string }) {
  return (
    <svg
      className={styles.wave}
      viewBox={`0 0 ${(BARS + 8) * STEP} 180`}
      preserveAspectRatio="xMidYMid slice"
      aria-hidden="true"
    >
      <circle cx="50%" cy="50%" r="58" />
      <path d={wavePath(seed)} />
    </svg>
  );
}

/** Syllables that swell and fade, as speech does. */
function wavePath(seed: string): string {
  let state = 7;
  for (const character of seed) state = (state * 31 + character.charCodeAt(0)) % 2147483647;
  const random = () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
  const pace = 0.32 + random() * 0.3;
  const phase = random() * 6;
  const bars = Array.from({ length: BARS }, (_, index) => {
    const swell = 0.3 + 0.7 * Math.abs(Math.sin(index * pace + phase) * Math.cos(index * 0.11 + phase));
    const height = 4 + swell * (0.6 + 0.4 * random()) * HEIGHT * 0.36;
    return `M${(index + 4.5) * STEP} ${90 - height / 2}v${height.toFixed(1)}`;
  });
  return bars.join("");
}
