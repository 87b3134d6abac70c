import { placeLines } from "./code-lines";

/*
 * Nobody reads a list in a list in a list, forty deep, but a renderer that follows it brings the page down. What goes
 * beyond these limits loses its form, never its words.
 */

const maxNesting = 12;
const maxColumns = 60;
const maxElementDepth = 200;

const container = /^[ \t]*(?:>|[-*+](?=[ \t])|\d{1,9}[.)](?=[ \t]))/;
const tableRule = /^[ \t>]*\|?[ \t]*:?-+:?[ \t]*(?:\|[ \t]*:?-+:?[ \t]*)+\|?[ \t]*$/;

/** Keeps quotes, lists and tables within what a page can show. */
export function limitNesting(text: string): string {
  const lines = text.split("\n");
  const places = placeLines(lines);
  return lines.map((line, index) => (places[index] === "text" ? limitLine(line) : line)).join("\n");
}

function limitLine(line: string): string {
  if (tableRule.test(line) && line.split("|").length > maxColumns) return `\\${line}`;
  const shallow = line.replace(/^[ \t]+/, (indent) => indent.slice(0, 4 * maxNesting));
  let rest = shallow;
  let kept = "";
  for (let depth = 0; container.test(rest); depth++) {
    const [marker = ""] = container.exec(rest) ?? [];
    rest = rest.slice(marker.length);
    if (depth < maxNesting) kept += marker;
  }
  return kept + rest;
}

/** Whether HTML is nested too deeply to be built. Then it's shown as it was written. */
export function isTooDeep(html: string): boolean {
  let depth = 0;
  for (const [, closing] of html.matchAll(/<(\/?)[a-z][^>]*>/gi)) {
    depth = Math.max(0, depth + (closing ? -1 : 1));
    if (depth > maxElementDepth) return true;
  }
  return false;
}
