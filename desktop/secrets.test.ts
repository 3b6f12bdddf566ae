/*
 * Tests systemSecrets on key stores in memory, where two calls that share a store play two runs of
 * the application.
 */
import { expect, test } from "vitest";
import { type KeyStore, systemSecrets } from "./secrets.ts";

function keyStoreInMemory(): KeyStore {
  let kept: string | null = null;
  return {
    read: () => kept,
    write(key) {
      kept = key;
    },
  };
}

test("text sealed in one run opens in the next, and only unchanged", () => {
  const store = keyStoreInMemory();
  const text = '{"token":"秘密"}';
  const sealed = systemSecrets("app", store).encrypt(text);
  const nextRun = systemSecrets("app", store);
  expect(nextRun.decrypt(sealed)).toBe(text);
  // Each call draws a new IV, so the same text never seals to the same result twice in practice.
  expect(nextRun.encrypt(text)).not.toBe(sealed);
  // Base64 has no brace, so sealed text can be told from plain JSON by its first character.
  expect(sealed).toMatch(/^[^{]/);
  const bytes = Buffer.from(sealed, "base64");
  // The encrypted text comes last, after IV and tag, so this flips one bit of it and the tag no
  // longer fits.
  bytes[bytes.length - 1] = (bytes.at(-1) ?? 0) ^ 1;
  expect(() => nextRun.decrypt(bytes.toString("base64"))).toThrow();
  expect(() => systemSecrets("app", keyStoreInMemory()).decrypt(sealed)).toThrow();
});

test("a store that reads nothing and can't write is no store", () => {
  const absent: KeyStore = {
    read: () => null,
    write() {
      throw new Error("no secret service");
    },
  };
  expect(() => systemSecrets("app", absent).encrypt("text")).toThrow("no key store");
});
