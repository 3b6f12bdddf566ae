import { start } from "../backend/app/start.ts";
import { systemSecrets } from "../desktop/secrets.ts";

// The test runner's end of the channel is gone when it died: nobody else would end us then.
process.on("disconnect", () => process.exit());

// A bare machine has no key store. This key is always the same, so that a second start can read the first's secrets.
const key = Buffer.alloc(32, "key").toString("base64");

await start({
  secrets: systemSecrets("Tembly tests", { read: () => key, write: () => {} }),
  // Remote media comes from servers that tests start on this computer, whatever their name.
  resolveHost: async () => [{ address: "127.0.0.1", family: 4 }],
});
