/*
 * Follows the locale from its detection through storage to the texts shown. The module is loaded
 * anew for each test, and twice where a later visit matters, because it keeps the current locale
 * in memory. Browser globals are stubbed before loading, since detection reads them.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { stubLocalStorage } from "../../tests/localStorage.ts";

const stored = stubLocalStorage();

beforeEach(() => {
  vi.resetModules();
  vi.stubGlobal("document", { documentElement: {} });
  speak("en-GB");
});

function speak(...languages: string[]): void {
  vi.stubGlobal("navigator", { languages, language: "" });
}

const loadI18n = () => import("./i18n.ts");

// The first Chinese or English entry decides, so Japanese is passed over. In zh-Hans-HK the region
// outweighs the script.
test.each([
  [["ja-JP", "zh-TW"], "zh-Hant"],
  [["zh-Hans-HK"], "zh-Hant"],
  [["zh-CN", "en"], "zh"],
  [["en-GB", "zh-CN"], "en"],
  [["fr-FR"], "en"],
  [[], "en"],
])("a system that speaks %j starts in %s and stays there", async (languages, locale) => {
  speak(...languages);
  expect((await loadI18n()).getLocale()).toBe(locale);
  // Detecting again would now give another locale, so the same result must come from storage.
  speak(locale === "en" ? "zh-CN" : "en");
  vi.resetModules();
  expect((await loadI18n()).getLocale()).toBe(locale);
});

test("storage that can't be read means simplified Chinese", async () => {
  // The system speaks English here, but without readable storage it isn't asked.
  vi.stubGlobal("localStorage", undefined);
  expect((await loadI18n()).getLocale()).toBe("zh");
});

test("texts fall back to simplified Chinese, then to their key", async () => {
  const { translate } = await loadI18n();
  expect(translate("zh-Hant", "update.ready", { version: "1.2" })).toBe("v1.2 已下载");
  expect(translate("en", "no.such" as "nav.prepare")).toBe("no.such");
});

test("values are put in as they are", async () => {
  const { translate } = await loadI18n();
  // As a plain replacement string, `$&` would turn into the matched hole. The `{reason}` inside
  // the value isn't filled again either.
  const reason = "$& {reason}";
  expect(translate("en", "settings.ai.testFailed", { reason })).toBe(`Connection failed: ${reason}`);
  expect(translate("en", "settings.ai.testFailed", { other: 1 })).toBe("Connection failed: {reason}");
});

test("a switch is heard once, stored and marked on the page", async () => {
  const { LOCALE_KEY } = await import("./durableKeys.ts");
  const { setLocale, subscribeLocale } = await loadI18n();
  const listener = vi.fn();
  subscribeLocale(listener);
  setLocale("zh-Hant");
  setLocale("zh-Hant");
  expect(listener).toHaveBeenCalledTimes(1);
  expect([stored.get(LOCALE_KEY), document.documentElement.lang]).toEqual(["zh-Hant", "zh-Hant"]);
});
