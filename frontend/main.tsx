import { rehydrateDurableState } from "./shell/durableState.ts";

// Preferences are read when their modules load, so lost values come back before anything else does.
rehydrateDurableState();
const { drawWindow } = await import("./shell/start.tsx");
drawWindow(location.hash.slice(1));
