/*
 * Draws a modal dialog in a shadow root of its own and turns the user's choice into a button's
 * position. A click closes the dialog with the position as its return value, and Escape closes it
 * without one. Both end in the dialog's close event, the one place that removes the element from
 * the page and resolves the promise. The styles and the helper `add` are inside the function, so
 * it works when only its source text reaches the page.
 */
import type { Question } from "./shell.ts";

/**
 * Asks the user in the page and answers the chosen button's position. The first button is the one that
 * Enter and Escape mean. It reaches the page as source text, so it may use nothing outside its braces.
 */
export function showQuestion({ title, message, detail, buttons }: Question): Promise<number> {
  // A dark dialog differs only in these variables and in `color-scheme`; the rules further down
  // read the variables and serve both themes.
  const styles = `
    dialog {
      --lifted: #fffefc; --ink: #24211c; --ink-2: #514c44; --line: rgb(40 33 22 / .22);
      --hover: rgb(40 33 22 / .055); --press: rgb(40 33 22 / .11); --shade: rgb(30 26 20 / .44);
      --fill: #0e5468; --fill-hover: #0a4253; --fill-press: #07323f; --focus: #0e5468;
      --shadow: 0 0 0 1px rgb(40 33 22 / .08), 0 24px 64px rgb(40 32 18 / .28);
      box-sizing: border-box; width: 380px; max-width: calc(100vw - 40px); max-height: calc(100vh - 40px);
      margin: auto; padding: 20px; border: 0; border-radius: 10px; overflow: auto;
      background: var(--lifted); color: var(--ink); box-shadow: var(--shadow);
      font-size: 13px; line-height: 20px; text-align: start; user-select: none; color-scheme: light;
      animation: arrive 200ms cubic-bezier(.2, .7, .2, 1);
    }
    dialog.dark {
      --lifted: #322c27; --ink: #e2ddd2; --ink-2: #b8b1a4; --line: rgb(240 228 205 / .2);
      --hover: rgb(240 228 205 / .055); --press: rgb(240 228 205 / .11); --shade: rgb(6 5 4 / .64);
      --fill: #25707f; --fill-hover: #2c7d8d; --fill-press: #1e5d6a; --focus: #8cc7d2;
      --shadow: 0 0 0 1px rgb(240 228 205 / .1), 0 28px 72px rgb(0 0 0 / .6);
      color-scheme: dark;
    }
    dialog::backdrop { background: var(--shade); animation: appear 200ms; }
    h2 { margin: 0; font-size: 16px; line-height: 26px; font-weight: 600; }
    p { margin: 4px 0 0; color: var(--ink-2); white-space: pre-line; overflow-wrap: anywhere; text-wrap: pretty; }
    footer { display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 8px; margin-top: 20px; }
    button {
      min-height: 32px; padding: 5px 14px; border: 0; border-radius: 6px; font: inherit; color: var(--ink);
      background: transparent; box-shadow: inset 0 0 0 1px var(--line); transition: background 120ms;
    }
    button:hover { background: var(--hover); }
    button:active { background: var(--press); }
    button.first { background: var(--fill); color: #fffefc; box-shadow: none; }
    button.first:hover { background: var(--fill-hover); }
    button.first:active { background: var(--fill-press); }
    button:focus-visible { outline: 2px solid var(--focus); outline-offset: 2px; }
    @keyframes arrive { from { opacity: 0; transform: translateY(6px); } }
    @keyframes appear { from { opacity: 0; } }
    @media (prefers-reduced-motion: reduce) { dialog, dialog::backdrop { animation: none; } }`;

  const host = document.createElement("div");
  // The shadow root keeps the page's styles out, and keeps bare selectors such as `h2` and
  // `button` from touching the page.
  const root = host.attachShadow({ mode: "open" });
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(styles);
  root.adoptedStyleSheets = [sheet];

  const dialog = add(root, "dialog");
  const theme = document.documentElement.dataset.theme;
  // A theme set on the page's root element wins over the system's: "light" stays light on a dark
  // system. The system decides only when the attribute is missing or empty.
  const dark = theme ? theme === "dark" : matchMedia("(prefers-color-scheme: dark)").matches;
  dialog.classList.toggle("dark", dark);
  dialog.setAttribute("role", "alertdialog");
  // These ids are looked up within the shadow root, so they can't clash with ids of the page.
  dialog.setAttribute("aria-labelledby", "title");
  dialog.setAttribute("aria-describedby", "text");
  add(dialog, "h2", title).id = "title";
  const text = add(dialog, "div");
  text.id = "text";
  add(text, "p", message);
  if (detail) add(text, "p", detail);

  return new Promise((resolve) => {
    const footer = add(dialog, "footer");
    // The first button stands last, where the eye ends.
    const positions = [...buttons.keys()].reverse();
    // Three buttons are added in the order 2, 1, 0, yet each one answers with its position in
    // `buttons`.
    for (const position of positions) {
      const button = add(footer, "button", buttons[position]);
      button.className = position === 0 ? "first" : "";
      // `showModal` puts the focus on this button, which is why Enter means the first one.
      button.autofocus = position === 0;
      button.onclick = () => dialog.close(String(position));
    }
    dialog.onclose = () => {
      host.remove();
      // A click on button 2 leaves "2" here. Escape leaves the return value empty, which Number
      // turns into 0, the first button.
      resolve(Number(dialog.returnValue));
    };
    host.onkeydown = (event) => {
      // The page's own keys rest while it is asked.
      event.stopPropagation();
      // Other keys keep their default action, so Enter still presses the focused button and Escape
      // still closes the dialog.
      if (event.key !== "Tab") return;
      event.preventDefault();
      const all = [...footer.querySelectorAll("button")];
      // Seen from the document, the focused element is the host; only the shadow root knows which
      // button it is.
      const at = all.indexOf(root.activeElement as HTMLButtonElement);
      // Wraps at both ends. With three buttons, Tab on the last gives 3 % 3 = 0, and Shift+Tab on
      // the first gives -1, which `at` counts from the end. When no button has the focus, `at` is
      // -1 and Tab goes to the first in the row.
      all.at((at + (event.shiftKey ? -1 : 1)) % all.length)?.focus();
    };
    // Has to come before `showModal`, which throws for a dialog that isn't in a document.
    document.body.append(host);
    dialog.showModal();
  });

  function add<K extends keyof HTMLElementTagNameMap>(
    parent: ParentNode,
    tag: K,
    content = "",
  ): HTMLElementTagNameMap[K] {
    const element = document.createElement(tag);
    // Set as text, so markup in a title or message is shown as written.
    element.textContent = content;
    parent.append(element);
    return element;
  }
}
