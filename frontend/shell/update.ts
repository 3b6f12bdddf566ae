import { talvo } from "../../bridge/talvo.ts";
import { type LatestVersion, PATHS } from "../../common/service.ts";
import { authBaseUrl, serviceUrl } from "../account/serviceAddress.ts";
import { credentials } from "../account/session.ts";

export interface UpdateInfo {
  version: string;
  /** Where a person can download it; empty when nobody knows. */
  url: string;
  /** The updater downloads it by itself and can install it. */
  installable: boolean;
}

/** The newer version that the updater or the service knows of, if there is one. */
export async function findUpdate(): Promise<UpdateInfo | null> {
  const found = await talvo.updater.check().catch(() => null);
  const published = await latestVersion().catch(() => null);
  const version = found?.version || published?.version;
  if (!version || !isNewer(version, talvo.appVersion || "0")) return null;
  return { version, url: published?.url ?? "", installable: Boolean(found?.version) };
}

/** Compares number by number: 1.10 is newer than 1.9. */
export function isNewer(a: string, b: string): boolean {
  const [left, right] = [numbers(a), numbers(b)];
  for (let at = 0; at < Math.max(left.length, right.length); at++) {
    const difference = (left[at] ?? 0) - (right[at] ?? 0);
    if (difference) return difference > 0;
  }
  return false;
}

function numbers(version: string): number[] {
  return version.split(".").map((piece) => Number.parseInt(piece, 10) || 0);
}

async function latestVersion(): Promise<LatestVersion | null> {
  if (!authBaseUrl()) return null;
  const response = await fetch(serviceUrl(PATHS.latestVersion), {
    headers: (await credentials()) ?? {},
    redirect: "error",
  });
  return response.ok ? response.json() : null;
}
