/** The first complete array at the beginning of damaged text, without what follows it; empty when none is. */
export function salvageJsonArray(text: string): unknown[] {
  try {
    const content: unknown = JSON.parse(text.slice(0, endOfFirstValue(text)));
    return Array.isArray(content) ? content : [];
  } catch {
    return [];
  }
}

/** Where the brackets opened so far are all closed again. */
function endOfFirstValue(text: string): number {
  const marks = /["[\]{}]/g;
  let depth = 0;
  for (let mark = marks.exec(text); mark; mark = marks.exec(text)) {
    if (mark[0] === '"') marks.lastIndex = endOfString(text, marks.lastIndex);
    else if (mark[0] === "[" || mark[0] === "{") depth++;
    else if (--depth <= 0) return marks.lastIndex;
  }
  return 0;
}

/** The position after the quote that closes a string begun before `at`. */
function endOfString(text: string, at: number): number {
  for (let quote = text.indexOf('"', at); quote >= 0; quote = text.indexOf('"', quote + 1)) {
    let backslashes = 0;
    while (text[quote - 1 - backslashes] === "\\") backslashes++;
    if (backslashes % 2 === 0) return quote + 1;
  }
  return text.length;
}
