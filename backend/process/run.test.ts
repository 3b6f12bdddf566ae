/*
 * Checks runProcess and execFileAsync against real programs, mostly small scripts run by the same
 * Node that runs the tests.
 */
import { expect, test } from "vitest";
import { ABORT_REASON, EXIT_REASON_PREFIX, execFileAsync, runProcess, TIMEOUT_REASON } from "./run.ts";

/**
 * Collects the output of both streams in one string, in order of arrival. onOutput is called after
 * a chunk has been added.
 */
async function run(
  script: string,
  options: { timeout?: number; signal?: AbortSignal; onOutput?: () => void } = {},
) {
  let output = "";
  const result = await runProcess(
    process.execPath,
    ["-e", script],
    (chunk) => {
      output += chunk;
      options.onOutput?.();
    },
    undefined,
    options.timeout,
    options.signal,
  );
  return { output, result };
}

test("both streams reach the caller, whole characters only", async () => {
  // Each of the two characters takes three bytes in UTF-8, so the first write ends inside one. Its
  // two bytes must wait for the third, which comes 50 ms later.
  const halves = `const text = Buffer.from("字幕"); process.stdout.write(text.subarray(0, 2));
    setTimeout(() => { process.stdout.write(text.subarray(2)); process.stderr.write("!"); }, 50);`;
  const { output, result } = await run(halves);
  // The streams are separate pipes without a common order, so only the set of characters is
  // compared.
  expect([...output].toSorted()).toEqual([..."!字幕"].toSorted());
  expect(result).toEqual({ ok: true });
});

test("failures are told by their reason", async () => {
  expect((await run("process.exit(3)")).result).toEqual({ ok: false, reason: `${EXIT_REASON_PREFIX}3` });
  expect((await run("setInterval(() => {}, 99)", { timeout: 50 })).result.reason).toBe(TIMEOUT_REASON);
  const unknown = await runProcess("/no/such/program", [], () => {});
  expect(unknown).toEqual({ ok: false, reason: expect.stringContaining("ENOENT") });
  // A zero byte makes spawn throw at once instead of emitting an error, and that too must become a
  // result.
  const impossible = await runProcess(process.execPath, ["\0"], () => {});
  expect(impossible.ok).toBe(false);
});

test("an aborted run ends its program first, whatever the program answers", async () => {
  const abort = new AbortController();
  // The program exits with 0 when told to end, yet the run must count as aborted. Its last line is
  // in the output only if the run waits for the program to close.
  const script = `process.on("SIGTERM", () => { console.log("cleaned up"); process.exit(0); });
    setInterval(() => {}, 99); console.log("ready");`;
  const { output, result } = await run(script, { signal: abort.signal, onOutput: () => abort.abort() });
  expect(output).toBe("ready\ncleaned up\n");
  expect(result).toEqual({ ok: false, reason: ABORT_REASON });
  // The signal is already aborted, so the script isn't even started and prints nothing.
  expect(await run("console.log(1)", { signal: abort.signal })).toEqual({ output: "", result });
});

test("a short command gives its whole output, or its failure", async () => {
  // Three million characters are more than execFile's default buffer of 1 MiB would take.
  const { stdout } = await execFileAsync(process.execPath, ["-p", `"x".repeat(3e6)`]);
  expect(stdout.trim()).toHaveLength(3e6);
  await expect(execFileAsync(process.execPath, ["-e", "process.exit(2)"])).rejects.toThrow();
});
