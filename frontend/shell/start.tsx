import "./tokens.css";
import "./base.css";
import { createRoot } from "react-dom/client";
import { talvo } from "../../bridge/talvo.ts";
import { hasValidConsent } from "./consent.ts";
import { LOCALE_KEY } from "./durableKeys.ts";
import { applyLang, getLocale, subscribeLocale } from "./i18n.ts";
import { Placeholder } from "./Placeholder.tsx";
import { Root } from "./Root.tsx";
import { applyTheme } from "./theme.ts";

/** Every window loads the same page; its address's hash names the screen. */
export function drawWindow(hash: string): void {
  applyLang();
  applyTheme();
  subscribeLocale(mirrorLocale);
  // A first run finds its language only after the lasting values were exchanged.
  if (!hasValidConsent()) mirrorLocale();
  createRoot(document.getElementById("root") as HTMLElement).render(screenFor(hash));
}

/** The back end's dialogs follow the pages' language. */
function mirrorLocale(): void {
  talvo.appState.set(LOCALE_KEY, getLocale()).catch(() => {});
}

function screenFor(hash: string) {
  if (hash.startsWith("float")) return <Placeholder text="soon.float" />;
  if (hash.startsWith("wave")) return <Placeholder text="soon.wave" />;
  if (hash.startsWith("clip")) return <Placeholder text="soon.clip" />;
  if (hash.startsWith("browser")) return <Placeholder text="soon.browser" />;
  return <Root />;
}
