/*
 * Declares how pages load, save and clear one JSON text.
 */
import { namespace, request } from "./member.ts";

export const auth = namespace("auth", {
  load: request<() => string | null>(),
  save: request<(json: string) => boolean>(),
  clear: request<() => true>(),
});
