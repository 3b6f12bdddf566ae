import { switchPreference } from "../shell/preference.ts";

export const WEBDAV_ENABLED_EVENT = "webdav-enabled-changed";

/** Whether an import copies files from external and network drives into the library. */
const copyToCache = switchPreference("import.copyToCache", false);
/** Whether the library offers to import from a WebDAV drive. */
const webdav = switchPreference("webdav.enabled", true);

export const getCopyToCache = copyToCache.get;
export const useCopyToCache = copyToCache.use;
export const setCopyToCache = copyToCache.set;
export const useWebdavEnabled = webdav.use;

export function setWebdavEnabled(on: boolean): void {
  webdav.set(on);
  window.dispatchEvent(new Event(WEBDAV_ENABLED_EVENT));
}
