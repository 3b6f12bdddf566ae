/*
 * Checks the declared channels and the shapes that travel on them. The first two tests read the
 * declarations directly. The others build a talvo object on the fake link from openPage, whose
 * sent list records messages and whose tell plays the back end.
 */
import { expect, test } from "vitest";
import { top } from "./app.ts";
import { namespaces } from "./contract.ts";
import type { Member } from "./member.ts";
import { buildTalvo, type PageLink } from "./pageObject.ts";

/**
 * Members of top belong to no namespace, so they are filed under an empty name and can be looked
 * up like the rest.
 */
const spaces: Record<string, Record<string, Member>> = { ...namespaces, "": top };
const members = Object.values(spaces).flatMap((space) => Object.values(space));

test("every member has a channel of its own", () => {
  // The kind is part of the key because wave.seek and wave.onSeek both use wave:seek, one as a
  // message and one as an event. Choices and values have no channel and drop out.
  const channels = members.flatMap((member) =>
    "channel" in member ? `${member.kind} ${member.channel}` : [],
  );
  expect(channels.filter((channel, at) => channels.indexOf(channel) !== at)).toEqual([]);
});

test.each([
  ["library", "updateMany", "library:updateMany"],
  ["wave", "setCues", "wave:set-cues"],
  ["clip", "request", "clip:request"],
  ["speech", "onLocalProgress", "speech:localProgress"],
  ["win", "onFullscreenChange", "win:fullscreen-changed"],
  ["", "flushStorage", "app:flushStorage"],
])("%s.%s travels on %s", (space, name, channel) => {
  expect(spaces[space]?.[name]).toMatchObject({ channel });
});

/** A page whose back end says what the test wants. */
function openPage(answers: Partial<PageLink> = {}) {
  const sent: unknown[][] = [];
  const listeners = new Map<string, ((...payload: unknown[]) => void)[]>();
  const talvo = buildTalvo({
    values: { platform: "linux" },
    request: async () => undefined,
    requestSync: () => undefined,
    send: (channel, args) => sent.push([channel, ...args]),
    on: (channel, listener) => {
      listeners.set(channel, [...(listeners.get(channel) ?? []), listener]);
      return () => {};
    },
    mediaSource: (address) => address,
    pathsOf: async () => [],
    ...answers,
  });
  const tell = (channel: string, ...payload: unknown[]) => {
    for (const listener of listeners.get(channel) ?? []) listener(...payload);
  };
  return { talvo, sent, tell };
}

test("pages get plain values and never a missing app state", () => {
  const { talvo } = openPage();
  expect(talvo.platform).toBe("linux");
  // The fake requestSync answers undefined, which pageMember replaces with an empty object.
  expect(talvo.appState.getAll()).toEqual({});
});

test("moves and sizes are sent in the shape their windows read", () => {
  const { talvo, sent } = openPage();
  talvo.wave.moveBy(3, -4);
  talvo.wave.setBar(true, 36);
  talvo.clip.dragMove(1, 2);
  // Both wave members have a send function that packs their arguments into one object. dragMove
  // has none, so its numbers travel separately.
  expect(sent).toEqual([
    ["wave:move-by", { dx: 3, dy: -4 }],
    ["wave:set-bar", { open: true, height: 36 }],
    ["clip:drag-move", 1, 2],
  ]);
});

test("listeners hear what concerns them", () => {
  const { talvo, tell } = openPage();
  const heard: unknown[][] = [];
  const note = (...payload: unknown[]) => void heard.push(payload);
  talvo.updater.on("progress", note);
  // An unknown name subscribes to the fallback event, so this callback is the one that hears
  // "offline".
  talvo.updater.on("misspelt" as "error", note);
  talvo.browser.onInit(note);
  talvo.clip.onClosed(note);
  tell("updater:progress", { percent: 5 });
  tell("updater:downloaded", { version: "2" });
  tell("updater:error", "offline");
  tell("browse:init", { url: "https://example.org/" });
  tell("clip:closed");
  // updater:downloaded has no listener and leaves no trace. browse:init is reduced to its url, and
  // clip:closed adds an empty list because it carries no payload.
  expect(heard).toEqual([[{ percent: 5 }], ["offline"], ["https://example.org/"], []]);
});
