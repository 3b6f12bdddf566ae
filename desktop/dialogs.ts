import { existsSync } from "node:fs";
import { chooseFiles } from "./fileChooser.ts";
import { showQuestion } from "./question.ts";
import type { AppWindow, Dialogs, FileFilter } from "./shell.ts";

/** File choosers are the system's; questions are drawn in the window's page, where `run` evaluates. */
export function createDialogs(run: (window: AppWindow, expression: string) => Promise<unknown>): Dialogs {
  return {
    open({ title = "", filters = [], many = false, folder = false }) {
      return chooseFiles({ kind: folder ? "folder" : "open", title, name: "", filters, many });
    },
    async save({ title = "", name = "", filters = [] }) {
      let proposed = name;
      for (;;) {
        const [chosen] = await chooseFiles({ kind: "save", title, name: proposed, filters, many: false });
        if (!chosen) return null;
        const complete = withExtension(chosen, name, filters);
        // The chooser asked before replacing what the user typed, not what became of it.
        if (complete === chosen || !existsSync(complete)) return complete;
        proposed = complete;
      }
    },
    async ask(window, question) {
      // A question that goes with its page was dismissed.
      const answer = run(window, `(${showQuestion})(${JSON.stringify(question)})`).catch(() => 0);
      return Number(await answer);
    },
  };
}

/** Without an extension the user means that of the name that was proposed. */
function withExtension(path: string, proposed: string, filters: FileFilter[]): string {
  const extensions = filters.flatMap((filter) => filter.extensions);
  const extensionOf = (name: string) =>
    extensions.find((extension) => name.toLowerCase().endsWith(`.${extension.toLowerCase()}`));
  if (extensions.length === 0 || extensionOf(path)) return path;
  return `${path}.${extensionOf(proposed) ?? extensions[0]}`;
}
