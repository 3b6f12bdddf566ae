/*
 * Prepares and builds the application if needed, then runs its back end in this same process.
 */
import { bundleIfChanged } from "./bundle.mjs";
import { setUp } from "./setup.mjs";

setUp();
await bundleIfChanged();

const { DISPLAY, WAYLAND_DISPLAY, TEMBLY_HEADLESS } = process.env;
if (process.platform === "linux" && !DISPLAY && !WAYLAND_DISPLAY && TEMBLY_HEADLESS !== "1") {
  console.error(
    "Tembly is ready, but there is no display to open its window on.\n" +
      "To run it without a window, and drive its pages through the browser's developer tools on port 9222:\n" +
      "  TEMBLY_HEADLESS=1 TEMBLY_DEBUG_PORT=9222 npm start",
  );
  process.exit(1);
}
// Imported only now, because on a first run the build above creates the file.
await import("../dist/backend/main.js");
