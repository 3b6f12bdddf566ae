import { type RefObject, useEffect, useEffectEvent, useState } from "react";
import type { Cue } from "../../common/cue.ts";
import { lineOf, type PhraseRequest } from "./lookUpRequest.ts";
import { phraseBetween, type WordBox, wordReached } from "./phrase.ts";

interface Selection {
  from: number;
  to: number;
  /** The button is still down. */
  dragging: boolean;
}

/**
 * Marks a phrase of a line by dragging from word to word, whole words at a time. The words of the line tell
 * their position by `data-word`. Without `onPhrase` there is nothing to mark a phrase for, and no drag starts.
 */
export function usePhraseDrag(
  line: RefObject<HTMLElement | null>,
  cue: Cue,
  translation: string | undefined,
  onPhrase?: (request: PhraseRequest) => void,
) {
  const [selection, setSelection] = useState<Selection | null>(null);
  const dragging = selection?.dragging ?? false;

  const onMove = useEffectEvent(({ clientX, clientY }: MouseEvent) => {
    if (!selection || !line.current) return;
    const to = wordReached(wordBoxes(line.current), selection.from, clientX, clientY);
    if (to !== selection.to) setSelection({ ...selection, to });
  });

  const onRelease = useEffectEvent(() => {
    const text = selection && phraseBetween(cue.text, selection.from, selection.to);
    if (!text || !line.current || !onPhrase) return setSelection(null);
    setSelection({ ...selection, dragging: false });
    onPhrase({
      text,
      x: middle(wordBoxes(line.current).filter(({ position }) => isBetween(position, selection))),
      ...lineOf(line.current, cue),
      contextZh: translation,
      onClose: () => setSelection(null),
    });
  });

  useEffect(() => {
    if (!dragging) return;
    document.body.style.cursor = "grabbing";
    window.addEventListener("mousemove", onMove);
    window.addEventListener("mouseup", onRelease);
    return () => {
      document.body.style.cursor = "";
      window.removeEventListener("mousemove", onMove);
      window.removeEventListener("mouseup", onRelease);
    };
  }, [dragging]);

  return {
    startDrag(position: number) {
      if (onPhrase) setSelection({ from: position, to: position, dragging: true });
    },
    /** Whether the piece at a position belongs to the phrase. */
    isMarked: (position: number) =>
      selection !== null && selection.from !== selection.to && isBetween(position, selection),
  };
}

function isBetween(position: number, { from, to }: Selection): boolean {
  return position >= Math.min(from, to) && position <= Math.max(from, to);
}

function wordBoxes(line: HTMLElement): WordBox[] {
  return [...line.querySelectorAll<HTMLElement>("[data-word]")].map((word) => {
    const { left, right, top, bottom } = word.getBoundingClientRect();
    return { position: Number(word.dataset.word), left, right, top, bottom };
  });
}

function middle(boxes: WordBox[]): number {
  const left = Math.min(...boxes.map((box) => box.left));
  const right = Math.max(...boxes.map((box) => box.right));
  return (left + right) / 2;
}
