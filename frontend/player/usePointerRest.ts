import { useEffect, useState } from "react";

const REST_MS = 2000;

/** Whether the pointer has lain still for a while; always false where nobody watches. */
export function usePointerRest(watches: boolean): boolean {
  const [rests, setRests] = useState(false);
  useEffect(() => {
    if (!watches) return;
    let timer = 0;
    const wait = () => {
      setRests(false);
      clearTimeout(timer);
      timer = window.setTimeout(() => setRests(true), REST_MS);
    };
    wait();
    window.addEventListener("pointermove", wait);
    return () => {
      window.removeEventListener("pointermove", wait);
      clearTimeout(timer);
      setRests(false);
    };
  }, [watches]);
  return rests;
}
