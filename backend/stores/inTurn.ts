/** Runs steps one after another, in the order of the calls; a step that fails doesn't stop the next. */
export type InTurn = <R>(step: () => R | Promise<R>) => Promise<R>;

export function startQueue(): InTurn {
  let last: Promise<unknown> = Promise.resolve();
  return (step) => {
    const run = last.then(step);
    last = run.catch(() => {});
    return run;
  };
}
