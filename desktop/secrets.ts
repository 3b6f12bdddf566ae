import { createCipheriv, createDecipheriv, randomBytes } from "node:crypto";
import { Entry } from "@napi-rs/keyring";
import type { Secrets } from "./shell.ts";

/** Where the key is kept. Both throw, or `write` does, where the system has no such place. */
export interface KeyStore {
  read(): string | null;
  write(key: string): void;
}

const algorithm = "aes-256-gcm";
const ivBytes = 12;
const tagBytes = 16;

/** Encrypts with a key of our own, which the system's key store keeps under the service's name. */
export function systemSecrets(service: string, store: KeyStore = systemKeyStore(service)): Secrets {
  let known: Buffer | undefined;

  function key(): Buffer {
    try {
      known ??= Buffer.from(store.read() ?? newKey(store), "base64");
      return known;
    } catch (cause) {
      throw new Error("The system has no key store that can be used", { cause });
    }
  }

  return {
    encrypt(text) {
      const iv = randomBytes(ivBytes);
      const cipher = createCipheriv(algorithm, key(), iv);
      const body = Buffer.concat([cipher.update(text, "utf8"), cipher.final()]);
      return Buffer.concat([iv, cipher.getAuthTag(), body]).toString("base64");
    },
    decrypt(sealed) {
      const bytes = Buffer.from(sealed, "base64");
      const decipher = createDecipheriv(algorithm, key(), bytes.subarray(0, ivBytes), {
        authTagLength: tagBytes,
      });
      decipher.setAuthTag(bytes.subarray(ivBytes, ivBytes + tagBytes));
      return decipher.update(bytes.subarray(ivBytes + tagBytes), undefined, "utf8") + decipher.final("utf8");
    },
  };
}

function newKey(store: KeyStore): string {
  const key = randomBytes(32).toString("base64");
  store.write(key);
  return key;
}

function systemKeyStore(service: string): KeyStore {
  // Without this choice Linux may take the kernel's keyring, which forgets everything at a restart.
  const entry = () => new Entry(service, "encryption key", { linux: { store: "secret-service" } });
  return { read: () => entry().getPassword(), write: (key) => entry().setPassword(key) };
}
