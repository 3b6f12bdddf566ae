/*
 * Turns a document into React elements in two passes: readBlocks sorts the lines into blocks, then
 * BlockView draws each one and renderInline handles the bold words inside. Text reaches the page
 * as React children, so HTML in a source shows as plain characters.
 */
import type { ReactNode } from "react";

/** Draws the little Markdown that our documents use: headings, lists, tables, paragraphs and bold words. */
export function Markdown({ src }: { src: string }) {
  return readBlocks(src).map((block, index) => <BlockView key={index} block={block} />);
}

/** Only "**bold**" is recognised; any other asterisk stays as it is. */
export function renderInline(text: string): ReactNode[] {
  // The capturing group keeps the bold pieces in the result, at the odd positions: "a **b** c"
  // splits into "a ", "**b**" and " c".
  return text
    .split(/(\*\*[^*]+\*\*)/)
    .map((piece, index) => (index % 2 ? <strong key={index}>{piece.slice(2, -2)}</strong> : piece));
}

type Block =
  | { kind: "h1" | "h2" | "h3" | "p"; text: string }
  | { kind: "list"; items: string[] }
  | { kind: "table"; rows: string[] };

function readBlocks(src: string): Block[] {
  const blocks: Block[] = [];
  // A list or a table goes on for as long as nothing else comes between its lines.
  let open: Block | undefined;
  const add = (block: Block) => {
    // Any new block takes the place of the open one, so a heading between two items starts a
    // second list.
    open = block;
    blocks.push(block);
  };
  for (const line of src.replaceAll("\r\n", "\n").split("\n")) {
    // "## b" gives the marks "##" and, from position 3, the rest "b". Without a space after the
    // marks nothing matches, and the line becomes a paragraph.
    const [, marks = ""] = /^(#{1,3}|-) /.exec(line) ?? [];
    const rest = line.slice(marks.length + 1);
    if (line.trim().startsWith("|")) {
      if (open?.kind === "table") open.rows.push(line.trim());
      else add({ kind: "table", rows: [line.trim()] });
    } else if (marks === "-") {
      if (open?.kind === "list") open.items.push(rest);
      else add({ kind: "list", items: [rest] });
    } else if (marks) {
      add({ kind: `h${marks.length as 1 | 2 | 3}`, text: rest });
    } else if (line.trim()) {
      add({ kind: "p", text: line });
    } else {
      // A blank line ends a list or table; the next item starts a new one.
      open = undefined;
    }
  }
  return blocks;
}

function BlockView({ block }: { block: Block }) {
  if (block.kind === "table") return <Table rows={block.rows} />;
  if (block.kind === "list") {
    return (
      <ul>
        {block.items.map((item, index) => (
          <li key={index}>{renderInline(item)}</li>
        ))}
      </ul>
    );
  }
  const Tag = block.kind;
  return <Tag>{renderInline(block.text)}</Tag>;
}

function Table({ rows }: { rows: string[] }) {
  // Rows of only bars, dashes, colons and spaces, such as "|---|:-:|", are dropped wherever they
  // stand. The first row left is the head.
  const [head = [], ...body] = rows.filter((row) => !/^\|[|\-:\s]+\|$/.test(row)).map(readCells);
  return (
    <table>
      <thead>
        <tr>
          {head.map((cell, column) => (
            <th key={column}>{renderInline(cell)}</th>
          ))}
        </tr>
      </thead>
      <tbody>
        {body.map((cells, index) => (
          <tr key={index}>
            {cells.map((cell, column) => (
              <td key={column}>{renderInline(cell)}</td>
            ))}
          </tr>
        ))}
      </tbody>
    </table>
  );
}

function readCells(row: string): string[] {
  // The outer bars go first, or they would yield empty cells: "| b | c |" gives "b" and "c". Short
  // rows aren't filled up.
  return row
    .replace(/^\|/, "")
    .replace(/\|$/, "")
    .split("|")
    .map((cell) => cell.trim());
}
