import { useEffect, useRef, useState } from "react";
import styles from "./PlayerToast.module.css";

export type ShowToast = (text: string, milliseconds: number) => void;

/** One short message at a time. */
export function useToast(): { toast: string; showToast: ShowToast } {
  const [toast, setToast] = useState("");
  const timer = useRef(0);
  useEffect(() => () => clearTimeout(timer.current), []);
  const showToast: ShowToast = (text, milliseconds) => {
    setToast(text);
    clearTimeout(timer.current);
    timer.current = window.setTimeout(() => setToast(""), milliseconds);
  };
  return { toast, showToast };
}

/** What a key has just done, on the picture, where the learner looks. */
export function PlayerToast({ text }: { text: string }) {
  return (
    <p role="status" className={text ? styles.toast : undefined}>
      {text}
    </p>
  );
}
