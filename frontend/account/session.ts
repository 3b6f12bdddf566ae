import { useSyncExternalStore } from "react";
import { talvo } from "../../bridge/talvo.ts";
import { DEVICE_HEADER } from "../../common/service.ts";
import { getMachineId } from "./machineId.ts";

export interface User {
  id: string;
  /** True until a phone number or an e-mail address is confirmed. */
  isAnonymous: boolean;
  email?: string;
  phone?: string;
  displayName?: string;
}

export interface AuthSession {
  user: User;
  accessToken: string;
  refreshToken: string;
}

let session: AuthSession | null = null;
const listeners = new Set<() => void>();

/** Settles once the session of the last run is known. */
const loaded = load();

export function getUser(): User | null {
  return session?.user ?? null;
}

/** Null also during the first moments of a page, while the session is being read. */
export function getAccessToken(): string | null {
  return session?.accessToken || null;
}

export function useUser(): User | null {
  return useSyncExternalStore(subscribe, getUser);
}

/** The headers that tell the service who asks, or null when nobody is signed in. For the service alone. */
export async function credentials(): Promise<Record<string, string> | null> {
  await loaded;
  const token = getAccessToken();
  return token ? { Authorization: `Bearer ${token}`, [DEVICE_HEADER]: getMachineId() } : null;
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

async function load(): Promise<void> {
  try {
    const stored: AuthSession | null = JSON.parse((await talvo.auth.load()) ?? "null");
    if (typeof stored?.user?.id !== "string") return;
    session = stored;
  } catch {
    // What can't be read counts as signed out.
    return;
  }
  for (const listener of [...listeners]) listener();
}
