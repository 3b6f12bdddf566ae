import { type MouseEvent, useRef, useState } from "react";

/** A menu that opens at its button. Spread `opener` on the button; show the menu while there is a `place`. */
export function useMenu() {
  const [place, setPlace] = useState<{ x: number; y: number } | null>(null);
  const wasOpen = useRef(false);
  return {
    place,
    close: () => setPlace(null),
    opener: {
      "aria-haspopup": "menu" as const,
      "aria-expanded": place !== null,
      // The press closes an open menu; the click that follows must not open it again.
      onPointerDown: () => {
        wasOpen.current = place !== null;
      },
      onClick: ({ currentTarget }: MouseEvent<HTMLElement>) => {
        const { right, bottom } = currentTarget.getBoundingClientRect();
        setPlace(wasOpen.current ? null : { x: right, y: bottom + 6 });
        wasOpen.current = false;
      },
    },
  };
}
