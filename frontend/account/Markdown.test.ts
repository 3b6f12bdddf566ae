/*
 * Renders Markdown sources to static HTML, without a DOM, and compares the whole string, so a
 * change to any tag or space shows up.
 */
import { createElement } from "react";
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { Markdown } from "./Markdown.tsx";

/**
 * createElement stands in for JSX, which a .ts file can't hold.
 */
const draw = (src: string) => renderToStaticMarkup(createElement(Markdown, { src }));

test.each([
  ["# a\n## b\n### c", "<h1>a</h1><h2>b</h2><h3>c</h3>"],
  ["#### a\n#b\n* c\n1. d", "<p>#### a</p><p>#b</p><p>* c</p><p>1. d</p>"],
  ["- a\r\n- a\r\n\r\n- b\r\nc", "<ul><li>a</li><li>a</li></ul><ul><li>b</li></ul><p>c</p>"],
  ["a **b** * c ** d", "<p>a <strong>b</strong> * c ** d</p>"],
  [
    "- a\n| **b** | c |\n|---|:-:|\n| d |\nend",
    "<ul><li>a</li></ul><table><thead><tr><th><strong>b</strong></th><th>c</th></tr></thead>" +
      "<tbody><tr><td>d</td></tr></tbody></table><p>end</p>",
  ],
])("%j", (src, html) => {
  // Also covers what must stay plain text, such as "#b" without its space.
  expect(draw(src)).toBe(html);
});
