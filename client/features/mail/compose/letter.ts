const headings = "h1, h2, h3, h4, h5, h6";
const blocks = `blockquote, dd, div, dt, ${headings}, hr, li, ol, p, pre, summary, table, ul`;
const texts = `blockquote, div, ${headings}, li, ol, p, pre, ul`;

/**
 * What was written as it goes out: as HTML and as plain text. The editor lets each line run in its own direction, while
 * mail programs go by what is written down.
 */
export function letterFrom(written: string): { html: string; text: string } {
  const { body } = parse(written);
  const holders = [...body.querySelectorAll(blocks)].map(({ parentElement }) => parentElement ?? body);
  for (const holder of new Set([body, ...holders])) giveLinesBlocks(holder);
  for (const block of body.querySelectorAll<HTMLElement>(texts)) {
    // A quote runs as a whole, as it did for its reader.
    if (!block.matches("blockquote *") && /\p{L}/u.test(block.textContent)) sayDirection(block);
  }
  return { html: body.innerHTML, text: plainTextOf(body.innerHTML) };
}

const parse = (html: string): Document => new DOMParser().parseFromString(html, "text/html");

/** The first line of a text stands bare before the others, as do words before a list. */
function giveLinesBlocks(holder: Element): void {
  let line: HTMLElement | null = null;
  for (const node of [...holder.childNodes]) {
    if (node instanceof Element && node.matches(blocks)) {
      line = null;
    } else if (line) {
      line.append(node);
    } else if (node.textContent?.trim()) {
      line = document.createElement("div");
      node.before(line);
      line.append(node);
    }
  }
}

/** By the first letter, or by that of each line where there are several. A point of a list stays beside its sign. */
function sayDirection(block: HTMLElement): void {
  if (block.matches("li, pre, :has(> br)")) block.style.unicodeBidi = "plaintext";
  if (block.matches("li")) return;
  block.dir = "auto";
  block.dir = block.matches(":dir(rtl)") ? "rtl" : "ltr";
}

/** Blocks that end together end one line, as does a break before them. */
const lineEnds = /(?:<br>)?(?:<\/(?:p|div|li|ul|ol|blockquote|h[1-6]|tr|pre)>)+|<br>/g;

/** Without its looks. */
function plainTextOf(html: string): string {
  const { body } = parse(html.replace(lineEnds, "\n").replace(/<\/t[dh]>/gi, " "));
  return body.textContent.replace(/\n{3,}/g, "\n\n").trim();
}

/** Whether there is any text in it. It is asked with every key, and a forwarded mail can be long. */
export const hasWords = (html: string): boolean => /(?:^|>)(?:\s|&nbsp;)*(?!&nbsp;)[^<\s]/.test(html);
