/** Runs steps one after another, in the order of the calls; a step that fails doesn't stop the next. */
export type InTurn = <R>(step: () => R | Promise<R>) => Promise<R>;

export function startQueue(): InTurn {
  let last: Promise<unknown> = Promise.resolve();
  return (step) => {
    const run = last.then(step);
    const settled = run.catch(() => {}).then(() => void unsettled.delete(settled));
    last = settled;
    unsettled.add(settled);
    return run;
  };
}

/** Resolves when no queue has anything left to do: what was asked for before the end is then on disk. */
export async function queuesSettled(): Promise<void> {
  while (unsettled.size > 0) await Promise.all(unsettled);
}

const unsettled = new Set<Promise<unknown>>();
