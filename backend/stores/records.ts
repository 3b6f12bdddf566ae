import { randomInt } from "node:crypto";
import type { Patch } from "../../common/library.ts";

/** The record with the patch's fields in place of its own; a field that the patch names without a value goes. */
export function patched<T extends object>(record: T, patch: Patch<T>): T {
  return withoutGaps({ ...record, ...patch }) as T;
}

/** The record without the fields that are named but have no value, as it will be read from its file. */
export function withoutGaps<T extends object>(record: T): T {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as T;
}

/** An id that tells when its record was made. */
export function newId(prefix: string, randomLength: number): string {
  return `${prefix}${Date.now()}_${randomText(randomLength)}`;
}

/** Made of 0-9 and a-z. */
export function randomText(length: number): string {
  return Array.from({ length }, () => randomInt(36).toString(36)).join("");
}
