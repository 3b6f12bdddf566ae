/*
 * Compares what registerIpc puts on a fake shell with what the bridge declares. Both sides are
 * sorted lists of channels, so a member without a handler fails the test, and so does a handler
 * without a member.
 */
import { expect, test } from "vitest";
import { top } from "../../bridge/app.ts";
import { namespaces } from "../../bridge/contract.ts";
import { cet } from "../../bridge/exams.ts";
import type { Member } from "../../bridge/member.ts";
import { FakeShell } from "../../tests/fakeShell.ts";
import { registerOperations, serve } from "./operations.ts";
import { registerIpc } from "./registerIpc.ts";

test("everything that a page can ask has one answer", async () => {
  const fake = new FakeShell();
  registerIpc(fake.shell);
  const members = [...Object.values(namespaces), top].flatMap((space) => Object.values<Member>(space));
  // Members of other kinds yield an empty array, which flatMap drops, so they need no handler.
  const asked = members.flatMap((member) =>
    member.kind === "request" || member.kind === "message" || member.kind === "sync"
      ? `${member.kind} ${member.channel}`
      : [],
  );
  expect([...fake.handlers.keys()].toSorted()).toEqual(asked.toSorted());
  // Being registered isn't being built: this channel has its handler, and the handler rejects.
  await expect(fake.ask(cet.bank)).rejects.toThrow("not built yet");
});

test("a member served twice is refused", () => {
  const bank = serve(cet, { bank: () => null });
  expect(() => registerOperations(new FakeShell().shell, [...bank, ...bank])).toThrow("cet:bank");
});
