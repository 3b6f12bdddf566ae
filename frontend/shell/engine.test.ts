/*
 * Sends the engine's requests to a test service and compares what arrives, what comes back and how
 * refusals read in a log. The address comes from the stubbed local storage and the session from
 * the mocked bridge, so a test changes either one to change who asks and where. The tests share
 * one service and one loaded engine.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { DAILY_CAP, PATHS } from "../../common/service.ts";
import { stubLocalStorage } from "../../tests/localStorage.ts";
import { startService } from "../../tests/service.ts";

const service = await startService();
const stored = stubLocalStorage();
let session: unknown;
// `session` is read when `load` is called, not when the mock is made, so each opened page gets the
// session set just before.
vi.mock("../../bridge/talvo.ts", () => ({
  talvo: { machineId: "this device", auth: { load: async () => JSON.stringify(session) } },
}));

let engine: typeof import("./engine.ts");
/** Loads the page's modules anew, as a page that is opened with this session does. */
async function openPage(savedSession: unknown) {
  session = savedSession;
  vi.resetModules();
  // `reasonOf` has to use the engine loaded last: an EngineError from another load is a different
  // class, which `instanceof` would not recognise.
  engine = await import("./engine.ts");
}
beforeAll(() => openPage({ user: { id: "1" }, accessToken: service.token }));
beforeEach(() => {
  // The spaces and the final slash must not keep a request from reaching its path.
  stored.set("talvo.authBaseUrl", ` ${service.address}/ `);
  service.received.length = 0;
});
afterAll(service.close);

/** How the engine's error reads in a log. */
const reasonOf = (asked: Promise<unknown>) => asked.then(() => "none", engine.engineErrReason);

test("a request carries its JSON and the learner's token, and gives the answer", async () => {
  service.answer(PATHS.chunks, { body: { sentences: [] } });
  expect(await engine.nvnaParseCloud("Hi.")).toEqual({ sentences: [] });
  expect(service.received).toEqual([{ path: PATHS.chunks, body: { text: "Hi.", fine: false } }]);
});

// Logged details end after 160 characters: `{"error":"` takes 10, which leaves 150 of the 999
// letters. A body that isn't JSON leaves no detail.
test.each([
  [{ status: 401 }, "not-signed-in"],
  [{ status: 429, body: { error: DAILY_CAP } }, `daily-cap · {"error":"${DAILY_CAP}"}`],
  [{ status: 429, body: { error: "slow down" } }, 'rate-limited · {"error":"slow down"}'],
  [{ status: 429, body: "<html>" }, "rate-limited"],
  [{ status: 429, body: { error: "e".repeat(999) } }, `rate-limited · {"error":"${"e".repeat(150)}`],
  [{ status: 500 }, "failed · 500"],
])("%j is told as %s", async (answer, reason) => {
  service.answer(PATHS.coach, answer);
  expect(await reasonOf(engine.api(PATHS.coach, {}))).toBe(reason);
});

test("a job is asked about until it ends, past failed questions", async () => {
  const waited: number[] = [];
  // Notes each pause and returns at once, so that 600 polls don't take ten minutes.
  const wait = async (ms: number) => void waited.push(ms);
  service.answer(PATHS.tts, { body: { jobId: "a/b" } });
  const job = `${PATHS.job}a%2Fb`;
  service.answer(
    job,
    { body: { status: "queued" } },
    { status: 503 },
    { body: { status: "done", result: { srt: "" } } },
  );
  expect(await engine.runJob(PATHS.tts, {}, wait)).toEqual({ srt: "" });
  // The engine waits before each question, the first included: queued, 503 and done make three
  // pauses.
  expect(waited).toEqual([1000, 1000, 1000]);

  service.answer(job, { body: { status: "failed", error: "no such voice" } });
  expect(await reasonOf(engine.runJob(PATHS.tts, {}, wait))).toBe("failed · no such voice");

  // Four pauses are noted by now, three from the first job and one from the failed one.
  waited.length = 0;
  service.answer(job, { status: 503 });
  expect(await reasonOf(engine.runJob(PATHS.tts, {}, wait))).toBe("failed · timeout");
  expect(waited).toHaveLength(600);
});

// Stays the last test, as it leaves an engine loaded with an unusable session and `beforeAll`
// doesn't run again.
test("nothing is sent without an address or a session", async () => {
  stored.delete("talvo.authBaseUrl");
  expect(await reasonOf(engine.api(PATHS.coach, {}))).toBe("no-backend");
  stored.set("talvo.authBaseUrl", service.address);
  // The second session has the valid token, and differs from the working one only in its id, a
  // number instead of text.
  for (const unusable of [null, { user: { id: 1 }, accessToken: service.token }]) {
    await openPage(unusable);
    expect(await reasonOf(engine.api(PATHS.coach, {}))).toBe("not-signed-in");
  }
  expect(service.received).toEqual([]);
});
