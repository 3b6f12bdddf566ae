import { pathsOf, talvo } from "../../bridge/talvo.ts";
import { hasExtension, SUBTITLE_EXTENSIONS, VIDEO_EXTENSIONS } from "../../common/mediaKinds.ts";

export interface DroppedFiles {
  /** Videos and subtitles, those in dropped folders among them. */
  paths: string[];
  /** Names of what was dropped and holds nothing to import. */
  refused: string[];
}

/** Call it while the drop is being handled: afterwards the browser forgets what was dropped. */
export async function readDrop(transfer: DataTransfer): Promise<DroppedFiles> {
  const dropped = [...transfer.items]
    .filter(({ kind }) => kind === "file")
    .flatMap((item) => {
      const file = item.getAsFile();
      return file ? [{ file, entry: item.webkitGetAsEntry() }] : [];
    });
  const places = await pathsOf(dropped.map(({ file }) => file));

  const paths: string[] = [];
  const refused: string[] = [];
  for (const [at, { file, entry }] of dropped.entries()) {
    const place = places[at];
    const inside = entry ? await filesIn(entry) : [""];
    const wanted = place ? inside.map((rest) => place + rest).filter(isImportable) : [];
    paths.push(...wanted);
    if (!wanted.length) refused.push(file.name);
  }
  return { paths, refused };
}

/** The ends of the paths below an entry; "" for a file itself. Hidden files are other programs' own. */
async function filesIn(entry: FileSystemEntry): Promise<string[]> {
  if (!isFolder(entry)) return [""];
  const children = await childrenOf(entry).catch(() => []);
  const ends = await Promise.all(
    children
      .filter(({ name }) => !name.startsWith("."))
      .map(async (child) => (await filesIn(child)).map((rest) => SEPARATOR + child.name + rest)),
  );
  return ends.flat().sort(naturally);
}

/** The browser hands a folder's content out in portions, the last of which is empty. */
async function childrenOf(folder: FileSystemDirectoryEntry): Promise<FileSystemEntry[]> {
  const reader = folder.createReader();
  const children: FileSystemEntry[] = [];
  for (;;) {
    const portion = await new Promise<FileSystemEntry[]>((resolve, reject) =>
      reader.readEntries(resolve, reject),
    );
    if (!portion.length) return children;
    children.push(...portion);
  }
}

function isFolder(entry: FileSystemEntry): entry is FileSystemDirectoryEntry {
  return entry.isDirectory;
}

function isImportable(path: string): boolean {
  return hasExtension(path, [...VIDEO_EXTENSIONS, ...SUBTITLE_EXTENSIONS]);
}

const SEPARATOR = talvo.platform === "win32" ? "\\" : "/";
const { compare: naturally } = new Intl.Collator(undefined, { numeric: true });
