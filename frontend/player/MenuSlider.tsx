import type { ReactNode } from "react";
import { Slider } from "../shell/controls/Slider.tsx";
import styles from "./MenuSlider.module.css";

interface MenuSliderProps {
  label: string;
  /** The value as the learner reads it. */
  valueText: string;
  value: number;
  onChange: (value: number) => void;
  min: number;
  max: number;
  step: number;
  /** What the low and the high end mean. */
  low?: ReactNode;
  high?: ReactNode;
}

/** A row of a player menu: a name with its value, and a slider under them. */
export function MenuSlider({ label, valueText, low, high, ...slider }: MenuSliderProps) {
  return (
    <div className={styles.row}>
      <div className={styles.head}>
        <span>{label}</span>
        <span className={styles.value}>{valueText}</span>
      </div>
      <div className={styles.track}>
        {low}
        <Slider label={label} valueText={valueText} {...slider} />
        {high}
      </div>
    </div>
  );
}
