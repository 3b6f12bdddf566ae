import { storedText } from "../shell/preference.ts";

/** The service that this build was made for, if any. A development build asks no service by itself. */
const DEFAULT_BACKEND: string = import.meta.env.DEV
  ? ""
  : (import.meta.env.VITE_SERVICE_ADDRESS ?? "").trim();

/** The service's base address, or an empty text: then nothing that needs the service can work. */
export function authBaseUrl(): string {
  const own = storedText("talvo.authBaseUrl")?.trim();
  if (!own) return DEFAULT_BACKEND;
  const local = /localhost|127\.0\.0\.1|\[::1\]/.test(own);
  return local && !import.meta.env.DEV ? DEFAULT_BACKEND : own;
}

/** The full address of one of the service's paths. */
export function serviceUrl(path: string): string {
  return authBaseUrl().replace(/\/$/, "") + path;
}
