import { type ChildProcess, execFile, spawn } from "node:child_process";
import { promisify } from "node:util";
import { messageOf, type OpResult } from "../../common/result.ts";

export const ABORT_REASON = "aborted";
export const TIMEOUT_REASON = "timed out";
/** Followed by the exit code, or by the signal that ended the program. */
export const EXIT_REASON_PREFIX = "exit code ";

/**
 * Runs a program without a shell and hands on its output as it comes, in chunks that need not end with a
 * line. Never rejects. The program ends with the application.
 *
 * @param env the program's whole environment; ours when left out
 * @param timeoutMs no limit when 0 or left out
 */
export function runProcess(
  command: string,
  args: string[],
  onOutput: (chunk: string) => void,
  env?: NodeJS.ProcessEnv,
  timeoutMs = 0,
  signal?: AbortSignal,
): Promise<OpResult> {
  if (signal?.aborted) return Promise.resolve({ ok: false, reason: ABORT_REASON });
  return new Promise((resolve) => {
    const settle = (result: OpResult) => {
      clearTimeout(timer);
      signal?.removeEventListener("abort", stop);
      resolve(result);
    };
    const fail = (error: unknown) => settle({ ok: false, reason: messageOf(error) });

    let timer: NodeJS.Timeout | undefined;
    let stop = () => {};
    try {
      const child = spawn(command, args, { env, stdio: ["ignore", "pipe", "pipe"], windowsHide: true });
      stop = () => void child.kill();
      running.add(child);
      for (const stream of [child.stdout, child.stderr]) stream.setEncoding("utf8").on("data", onOutput);
      child.on("error", fail);
      child.on("close", (code, killedBy) => {
        running.delete(child);
        if (signal?.aborted) settle({ ok: false, reason: ABORT_REASON });
        else if (code === 0) settle({ ok: true });
        else settle({ ok: false, reason: `${EXIT_REASON_PREFIX}${code ?? killedBy}` });
      });
    } catch (error) {
      fail(error); // what no program can be given, such as a zero byte in an argument
      return;
    }
    signal?.addEventListener("abort", stop, { once: true });
    if (timeoutMs > 0) {
      timer = setTimeout(() => {
        stop();
        settle({ ok: false, reason: TIMEOUT_REASON });
      }, timeoutMs);
    }
  });
}

const running = new Set<ChildProcess>();
process.on("exit", () => {
  for (const child of running) child.kill();
});

const execFilePromise = promisify(execFile);

/** Runs a short system command; rejects when it can't be started or fails. */
export function execFileAsync(command: string, args: string[]): Promise<{ stdout: string; stderr: string }> {
  return execFilePromise(command, args, {
    encoding: "utf8",
    maxBuffer: Number.POSITIVE_INFINITY,
    windowsHide: true,
  });
}
