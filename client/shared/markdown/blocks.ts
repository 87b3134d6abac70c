import { placeLines } from "./code-lines";

/** A piece of an answer that stands by itself, and so never has to be parsed again while the rest arrives. */
export interface AnswerBlock {
  text: string;
  /** Code, tables and files take the whole width; prose stands in speech bubbles. */
  kind: "prose" | "breakout";
}

const tableRule = /^ {0,3}\|?[ \t]*:?-+:?[ \t]*(?:\|[ \t]*:?-+:?[ \t]*)*\|?[ \t]*$/;
const listItem = /^(?:[-*+]|\d{1,9}[.)])(?:[ \t]|$)/;
const indented = /^[ \t]/;
/** Where links lead, and what notes say, may stand anywhere in a text. */
const definition = /^ {0,3}\[[^\]]+\]:.*(?:\n[ \t]+\S.*)*/gm;

/** Cuts an answer where a new block surely begins. `isFinal`: HTML that spans blocks keeps them together. */
export function splitBlocks(text: string, isFinal: boolean): AnswerBlock[] {
  const blocks = cutBlocks(text.split("\n")).flatMap(cutFile);
  const whole = (isFinal ? joinOpenHtml(blocks) : blocks).map(
    (block): AnswerBlock => ({ text: block, kind: kindOf(block) }),
  );
  return isFinal ? withDefinitions(whole) : whole;
}

/** Each block that refers to something gets along what that is. */
function withDefinitions(blocks: AnswerBlock[]): AnswerBlock[] {
  const definitions = blocks.flatMap(
    ({ text, kind }) => (kind === "prose" ? text.match(definition) : null) ?? [],
  );
  if (definitions.length === 0) return blocks;
  const told = blocks.filter(
    ({ text, kind }) => kind !== "prose" || text.replace(definition, "").trim() !== "",
  );
  // Notes are counted within a block.
  const hasNotes = definitions.some((one) => one.trimStart().startsWith("[^"));
  return (hasNotes ? joinProse(told) : told).map(({ text, kind }) => {
    const refers = /\[[^\]]+\]/.test(text) && (kind === "prose" || isTable(text));
    return { kind, text: refers ? [text, ...definitions].join("\n\n") : text };
  });
}

function joinProse(blocks: readonly AnswerBlock[]): AnswerBlock[] {
  const joined: AnswerBlock[] = [];
  for (const { text, kind } of blocks) {
    const last = joined.at(-1);
    if (kind === "prose" && last?.kind === kind) last.text += `\n\n${text}`;
    else joined.push({ text, kind });
  }
  return joined;
}

function cutBlocks(lines: readonly string[]): string[] {
  const places = placeLines(lines);
  const blocks: string[][] = [];
  let current: string[] = [];
  const cut = () => {
    if (current.some((line) => line.trim() !== "")) blocks.push(current);
    current = [];
  };
  for (const [index, line] of lines.entries()) {
    const place = places[index];
    const beginsTable = line.includes("|") && tableRule.test(lines[index + 1] ?? "") && !isListed(current);
    const isBeginning = beginsTable || beginsAfterGap(line, lines[index - 1], current);
    if (place === "opens" || (place === "text" && isBeginning)) cut();
    current.push(line);
    if (place === "closes") cut();
  }
  cut();
  return blocks.map((block) => block.join("\n"));
}

/** After an empty line a new block begins, unless the line goes on with a list. */
function beginsAfterGap(line: string, before: string | undefined, current: readonly string[]): boolean {
  if (before?.trim() !== "" || line.trim() === "" || indented.test(line)) return false;
  return !(isListed(current) && listItem.test(line));
}

const isListed = ([first = ""]: readonly string[]) => listItem.test(first);

const link = /\[[^\]]*\]\([^)]*\)/g;
const fileLink = /!?\[[^\]]*\]\(\S*\/v1\/media\/[\w-]+\/download\)\s*$/;

/** A paragraph's only link, at its end, becomes a card of its own when it leads to a file. */
function cutFile(block: string): string[] {
  const start = block.search(fileLink);
  const isOfParagraph =
    /^[^\s>#`~|<-]/.test(block) && !listItem.test(block) && block.match(link)?.length === 1;
  return start > 0 && isOfParagraph ? [block.slice(0, start).trimEnd(), block.slice(start)] : [block];
}

function kindOf(block: string): AnswerBlock["kind"] {
  const isCode = /^(?:`{3}|~{3}| {4}|\t)/.test(block);
  const isFile = block.search(fileLink) === 0;
  return isTable(block) || isCode || isFile || /^<(?:pre|table)\b/i.test(block) ? "breakout" : "prose";
}

function isTable(block: string): boolean {
  const [first = "", second = ""] = block.split("\n", 2);
  return first.includes("|") && tableRule.test(second);
}

const htmlTag = /<(\/?)([a-z][a-z0-9]*)\b[^>]*?(\/?)>/gi;
const voidTags = ["area", "br", "col", "hr", "img", "input", "source", "wbr"];

/** How many HTML elements a text leaves open. */
function openElements(text: string): number {
  let open = 0;
  for (const [, closing, name = "", selfClosing] of text.matchAll(htmlTag)) {
    if (selfClosing || voidTags.includes(name.toLowerCase())) continue;
    open += closing ? -1 : 1;
  }
  return open;
}

function joinOpenHtml(blocks: readonly string[]): string[] {
  const joined: string[] = [];
  for (let index = 0; index < blocks.length; index++) {
    const closedAt = /^<[a-z]/i.test(blocks[index] ?? "") ? closingBlock(blocks, index) : index;
    joined.push(blocks.slice(index, closedAt + 1).join("\n\n"));
    index = closedAt;
  }
  return joined;
}

/** The block in which the elements end that this one leaves open; itself where they never do. */
function closingBlock(blocks: readonly string[], from: number): number {
  let open = 0;
  for (let index = from; index < blocks.length; index++) {
    open += openElements(blocks[index] ?? "");
    if (open <= 0) return index;
  }
  return from;
}
