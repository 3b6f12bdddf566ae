/** How operations answer across the bridge: failures are told, not thrown. */
export interface OpResult {
  ok: boolean;
  reason?: string;
  detail?: string;
}

/** What went wrong, from whatever was thrown. */
export function messageOf(error: unknown): string {
  return (error instanceof Error && error.message) || String(error);
}
