/*
 * Checks how a "mdict" address is taken apart, using a lookup that records its arguments.
 */
import { expect, test } from "vitest";
import { startMedia } from "./testServers.ts";

test("dictionary pages are asked for by dictionary, word and theme", async () => {
  const asked: unknown[][] = [];
  const { get } = await startMedia({
    dictEntryResolved: async (...entry) => {
      asked.push(entry);
      return entry[1] === "and/or" ? "<p>und</p>" : null;
    },
  });
  // An encoded slash and a plain one both end up in the word "and/or"; the dictionary's name is
  // handed on still encoded.
  const page = await get("media://mdict/my%20book/and%2For?dark=1");
  expect([page.status, page.headers.get("Content-Type")]).toEqual([200, "text/html; charset=utf-8"]);
  expect(await page.text()).toBe("<p>und</p>");
  expect(await (await get("media://mdict/b/and/or?noscroll=1&dark=yes")).text()).toMatch(
    /^<p>und<\/p><style>/,
  );
  for (const none of ["b/nothing", "", "b/%E0%A4%A"]) {
    expect((await get(`media://mdict/${none}`)).status).toBe(404);
  }
  // The other two addresses fail before the lookup.
  expect(asked).toEqual([
    ["my%20book", "and/or", true],
    ["b", "and/or", false],
    ["b", "nothing", false],
  ]);
});
