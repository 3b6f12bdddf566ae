import { useState } from "react";
import { App } from "./App.tsx";
import { ConsentGate } from "./ConsentGate.tsx";
import { hasValidConsent } from "./consent.ts";
import { AppStoreProvider } from "./store.tsx";

/** The main window: nothing starts before the learner has accepted the terms. */
export function Root() {
  const [consented, setConsented] = useState(hasValidConsent);
  if (!consented) return <ConsentGate onAccept={() => setConsented(true)} />;
  return (
    <AppStoreProvider>
      <App />
    </AppStoreProvider>
  );
}
