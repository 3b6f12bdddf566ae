import { type ReactNode, useEffect, useRef, useState } from "react";

interface NearViewProps {
  /** About how high the content is: its place until it is drawn for the first time. */
  height: number;
  /** Drawn wherever it is. */
  always?: boolean;
  children: () => ReactNode;
}

/** A part of a long list: drawn only within a view's height of what its parent, which scrolls, shows. */
export function NearView({ height, always = false, children }: NearViewProps) {
  const place = useRef<HTMLDivElement>(null);
  const [near, setNear] = useState(false);
  const [lastHeight, setLastHeight] = useState(height);
  const drawn = near || always;

  useEffect(() => {
    const element = place.current;
    if (!element) return;
    const observer = new IntersectionObserver(
      (entries) => {
        const entry = entries.at(-1);
        if (!entry) return;
        setNear(entry.isIntersecting);
        if (!entry.isIntersecting) setLastHeight(entry.boundingClientRect.height);
      },
      { root: element.parentElement, rootMargin: "100% 0px" },
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, []);

  return (
    <div ref={place} style={drawn ? undefined : { height: lastHeight }}>
      {drawn && children()}
    </div>
  );
}
