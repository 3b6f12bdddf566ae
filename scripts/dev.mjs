import { bundleIfChanged } from "./bundle.mjs";
import { setUp } from "./setup.mjs";

// The pages come from Vite's server, which shows a change at once; the back end takes one at the next start.
setUp();
await bundleIfChanged();
const { createServer } = await import("vite");
const server = await createServer({ server: { host: "127.0.0.1", port: 0 } });
await server.listen();
process.env.TEMBLY_DEV_SERVER = server.resolvedUrls.local[0];
await import("../dist/backend/main.js");
