import { readFileSync, rmSync } from "node:fs";
import { auth } from "../../bridge/account.ts";
import type { Secrets } from "../../desktop/shell.ts";
import { replaceFileSync } from "../stores/replaceFile.ts";
import { type Operation, serve } from "./operations.ts";
import { userDataPath } from "./userData.ts";

/**
 * Keeps the signed-in user's session, sealed with a key of the operating system's key store. Where there
 * is none, the session lasts as long as this run.
 */
export function sessionOperations(secrets: Secrets): Operation[] {
  const file = userDataPath("session");
  let session: string | null = null;

  return serve(auth, {
    load: () => {
      session ??= readSession(file, secrets);
      return session;
    },
    save: (_from, json) => {
      session = json;
      try {
        replaceFileSync(file, secrets.encrypt(json));
        return true;
      } catch {
        return false;
      }
    },
    clear: () => {
      session = null;
      try {
        rmSync(file, { force: true });
      } catch (error) {
        console.error("The session file could not be deleted:", error);
      }
      return true;
    },
  });
}

/** Earlier releases left the session as plain JSON; the next save seals it. */
function readSession(file: string, secrets: Secrets): string | null {
  try {
    const content = readFileSync(file, "utf8");
    const text = content.startsWith("{") ? content : secrets.decrypt(content);
    return text.startsWith("{") ? text : null;
  } catch {
    return null;
  }
}
