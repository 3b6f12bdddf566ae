/**
 * The text without its spans from `open` to the next `close`, such as tags from "<" to ">".
 * An `open` that is never closed is text.
 */
export function withoutSpans(text: string, open: string, close: string): string {
  let kept = "";
  let from = 0;
  while (true) {
    const start = text.indexOf(open, from);
    const end = start < 0 ? -1 : text.indexOf(close, start);
    if (end < 0) return kept + text.slice(from);
    kept += text.slice(from, start);
    from = end + close.length;
  }
}
