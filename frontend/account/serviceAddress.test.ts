/*
 * Checks which base address wins in development and production builds: the one stored by hand or
 * the one built in.
 */
import { afterEach, expect, test, vi } from "vitest";

afterEach(() => vi.unstubAllEnvs());

test.each([
  ["development", " http://localhost:1/ ", "http://localhost:1/"],
  ["development", null, ""],
  ["production", "http://127.0.0.1:1", "https://built.example"],
  ["production", "https://own.example/", "https://own.example/"],
  ["production", " ", "https://built.example"],
])("in %s, %j set by hand gives %j", async (build, stored, address) => {
  vi.stubEnv("DEV", build === "development");
  vi.stubEnv("VITE_SERVICE_ADDRESS", " https://built.example ");
  vi.stubGlobal("localStorage", { getItem: () => stored });
  // The built-in address is worked out once, when the module loads, so each case needs a fresh
  // import after its stubs.
  vi.resetModules();
  const { authBaseUrl } = await import("./serviceAddress.ts");
  expect(authBaseUrl()).toBe(address);
});
