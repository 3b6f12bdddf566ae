/** How operations answer across the bridge: failures are told, not thrown. */
export interface OpResult {
  ok: boolean;
  reason?: string;
  detail?: string;
}
