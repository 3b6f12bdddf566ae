import { expect, test, vi } from "vitest";

vi.mock("../../bridge/talvo.ts", () => ({
  mediaSource: (address: string) => address.replace("media://", "http://run/"),
}));
const { mediaSrc, toMediaUrl, toRemoteMediaUrl } = await import("./mediaAddress.ts");

test("a path survives its address whole", () => {
  // Left unescaped, the "#" and "?" would cut the path short, and "% o" is no valid escape.
  const path = "/films/50% off #1 & more?.mp4";
  const url = new URL(toMediaUrl(path));
  expect([url.host, decodeURIComponent(url.pathname.slice(1)), url.search + url.hash]).toEqual([
    "local",
    path,
    "",
  ]);
});

test("a remote address keeps its own query apart from the start", () => {
  const remote = "https://a.example/b.mp3?c=1&t=99#d";
  const url = new URL(toRemoteMediaUrl(remote, 12.9));
  expect([decodeURIComponent(url.pathname.slice(1)), url.search]).toEqual([remote, "?t=12"]);
  // A start of zero or less adds no query, the same as leaving it out.
  expect([toRemoteMediaUrl(remote, 0), toRemoteMediaUrl(remote, -3)]).toEqual(
    Array(2).fill(toRemoteMediaUrl(remote)),
  );
});

test("only media addresses are turned into what this run serves", () => {
  expect(mediaSrc("media://local/a")).toBe("http://run/local/a");
  expect(mediaSrc("data:image/png;base64,AA")).toBe("data:image/png;base64,AA");
});
