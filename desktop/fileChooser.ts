/*
 * Picks the chooser by platform, hands it the request and brings the outcome into one form: a list
 * of paths, empty when the user dismissed it. For zenity the request becomes command line options
 * and the printed lines become the list. The Mac and Windows scripts are fixed texts that get the
 * request as data and print a JSON array. Failures other than a dismissal reject the promise.
 */
import type { FileFilter } from "./shell.ts";
import { runMacScript, runProgram, runWindowsScript } from "./systemPrograms.ts";

export interface ChooserRequest {
  kind: "open" | "save" | "folder";
  title: string;
  /** The name or path that a "save" starts with. */
  name: string;
  filters: FileFilter[];
  /**
   * Also counts for folders with zenity and on the Mac; the Windows folder dialog gives a single
   * path regardless.
   */
  many: boolean;
}

/** Shows the system's own chooser, by way of a program that every desktop has. No path means dismissed. */
export function chooseFiles(request: ChooserRequest): Promise<string[]> {
  if (process.platform === "darwin") return chooseOnMac(request);
  if (process.platform === "win32") return chooseOnWindows(request);
  return chooseWithZenity(request);
}

async function chooseWithZenity({ kind, title, name, filters, many }: ChooserRequest): Promise<string[]> {
  // Zenity's own separator is "|", which may occur in a file name.
  const options = ["--file-selection", "--separator=\n"];
  if (title) options.push(`--title=${title}`);
  if (kind === "folder") options.push("--directory");
  // The chooser itself asks before an existing file is replaced; the caller that saves relies on
  // this for the path as it was chosen.
  if (kind === "save") options.push("--save", "--confirm-overwrite", `--filename=${name}`);
  if (many) options.push("--multiple");
  for (const filter of filters) options.push(`--file-filter=${zenityFilter(filter)}`);
  try {
    const paths = await runProgram("zenity", options);
    // The output ends with a line break, so "/a\n/b\n" splits into "/a", "/b" and an empty string,
    // which the filter drops. Empty output gives an empty list.
    return paths.split("\n").filter(Boolean);
  } catch (error) {
    // A number is the exit status of a program that ran; the string ENOENT means that it wasn't
    // found.
    const { code } = error as { code?: string | number };
    if (code === 1) return [];
    if (code === "ENOENT") throw new Error("File choosers need the program zenity. Please install it.");
    throw error;
  }
}

/** Patterns tell capitals from small letters, but names of files come in both. */
function zenityFilter({ name, extensions }: FileFilter): string {
  const patterns = extensions.flatMap((extension) => [`*.${extension}`, `*.${extension.toUpperCase()}`]);
  // The "|" parts the name from the patterns, so one inside the name turns into a space: "A|B"
  // with txt gives "A B | *.txt *.TXT".
  return `${name.replaceAll("|", " ")} | ${patterns.join(" ")}`;
}

async function chooseOnMac(request: ChooserRequest): Promise<string[]> {
  // The script runs in another process and sees only the JSON it is given. A choice may be one
  // path or several, and concat makes a list of both.
  const script = `
    function run([request]) {
      const { kind, title, name, filters, many } = JSON.parse(request);
      const app = Application.currentApplication();
      app.includeStandardAdditions = true;
      app.activate();
      const options = title ? { withPrompt: title } : {};
      try {
        if (kind === "save") return JSON.stringify([String(app.chooseFileName({ ...options, defaultName: name }))]);
        options.multipleSelectionsAllowed = many;
        if (kind === "open" && filters.length) options.ofType = filters.flatMap((filter) => filter.extensions);
        const chosen = kind === "folder" ? app.chooseFolder(options) : app.chooseFile(options);
        return JSON.stringify([].concat(chosen).map(String));
      } catch (error) {
        if (error.errorNumber === -128) return "[]";
        throw error;
      }
    }`;
  return JSON.parse(await runMacScript(script, request));
}

async function chooseOnWindows(request: ChooserRequest): Promise<string[]> {
  // A filter for mp4 and mkv named Videos becomes "Videos|*.mp4;*.mkv". The array is passed by
  // InputObject because a pipe would unroll it, and a single path would then print as a bare
  // string, not a list.
  const script = `
    if ($request.kind -eq 'folder') {
      $dialog = New-Object System.Windows.Forms.FolderBrowserDialog
      $dialog.Description = $request.title
    } else {
      if ($request.kind -eq 'save') {
        $dialog = New-Object System.Windows.Forms.SaveFileDialog
        $dialog.FileName = $request.name
      } else {
        $dialog = New-Object System.Windows.Forms.OpenFileDialog
        $dialog.Multiselect = $request.many
      }
      $dialog.Title = $request.title
      $dialog.Filter = ($request.filters | ForEach-Object {
        $_.name.Replace('|', ' ') + '|' + (($_.extensions | ForEach-Object { '*.' + $_ }) -join ';')
      }) -join '|'
    }
    $paths = @()
    if ($dialog.ShowDialog($owner) -eq 'OK') {
      $paths = if ($request.kind -eq 'folder') { @($dialog.SelectedPath) } else { @($dialog.FileNames) }
    }
    ConvertTo-Json -Compress -InputObject @($paths)`;
  return JSON.parse(await runWindowsScript(script, request));
}
