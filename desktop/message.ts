import { runMacScript, runProgram, runWindowsScript } from "./systemPrograms.ts";

/** Shows a message in a window of the system's own, for when there are none of ours, and waits until it is read. */
export async function showMessage(title: string, message: string): Promise<void> {
  if (process.platform === "darwin") {
    const script = `
      function run([request]) {
        const { title, message } = JSON.parse(request);
        const app = Application.currentApplication();
        app.includeStandardAdditions = true;
        app.activate();
        app.displayAlert(title, { message });
      }`;
    await runMacScript(script, { title, message });
  } else if (process.platform === "win32") {
    const script = "[void][System.Windows.Forms.MessageBox]::Show($owner, $request.message, $request.title)";
    await runWindowsScript(script, { title, message });
  } else {
    await runProgram("zenity", ["--error", "--no-markup", `--title=${title}`, `--text=${message}`]);
  }
}
