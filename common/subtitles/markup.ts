/**
 * The text without its spans from `open` to the next `close`, such as tags from "<" to ">".
 * An `open` that is never closed is text.
 */
export function withoutSpans(text: string, open: string, close: string): string {
  let kept = "";
  for (const { before } of spansOf(text, open, close)) kept += before;
  return kept;
}

/** Each span with the text before it; at last what follows them all, with an empty span. */
export function* spansOf(
  text: string,
  open: string,
  close: string,
): Generator<{ before: string; span: string }> {
  let from = 0;
  while (true) {
    const start = text.indexOf(open, from);
    const end = start < 0 ? -1 : text.indexOf(close, start);
    if (end < 0) return yield { before: text.slice(from), span: "" };
    yield { before: text.slice(from, start), span: text.slice(start, end + close.length) };
    from = end + close.length;
  }
}
