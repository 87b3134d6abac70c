import { placeLines } from "./code-lines";

/*
 * A model that misbehaves writes its calls of tools into its answer. These patterns find such markup, so that nobody
 * has to read it.
 */

const namespacedTag = String.raw`<\/?\s*(?:[|｜]+\s*DSML\s*[|｜]+|antml:)[^>]*>?`;
const openingMarker = String.raw`<(?:function_calls|tool_calls?)\s*>|<invoke\s+name\s*=|<parameter\s+name\s*=`;
const specialToken = String.raw`<[|｜]\s*tool[▁_ ](?:calls?|sep|outputs?)[▁_ ]?\w*\s*[|｜]>`;
const bracketCall = String.raw`\[tool:\w+\]\s*\{(?:[^{}]|\{[^{}]*\})*\}`;
const wholeTag = String.raw`<\/?(?:function_calls|tool_calls?|invoke|parameter)(?:\s[^>]*)?>`;

const start = new RegExp([namespacedTag, openingMarker, specialToken, bracketCall].join("|"), "iu");
const end = new RegExp([namespacedTag, specialToken, bracketCall, wholeTag].join("|"), "giu");
/** What is left when an answer ends within a tag. */
const cutTag = /<\/?(?:function_calls|tool_calls?|invoke|parameter|antml:|[|｜])[^>]*$/iu;

const TOOL_MARKUP_LOOKBACK = 24;
const TOOL_MARKUP_TAGS = ["function_calls", "invoke", "parameter", "tool_call", "antml:"];

/** Takes leaked calls of tools out of an answer. While it arrives, also what looks like the beginning of one. */
export function stripToolMarkup(text: string, streaming = false): string {
  const prose = blankOutCode(text, streaming);
  const first = prose.search(start);
  if (first === -1) return streaming ? text.slice(0, beginningOfMarkup(prose)) : text;
  return streaming ? text.slice(0, first).trimEnd() : withoutMarkup(text, prose, first);
}

/** Code shows what it shows: an answer may explain such markup. Every other letter keeps its place. */
function blankOutCode(text: string, streaming: boolean): string {
  const lines = text.split("\n");
  const places = placeLines(lines);
  return lines
    .map((line, index) => (places[index] === "text" ? line : blank(line)))
    .join("\n")
    .replace(streaming ? arrivingInlineCode : inlineCode, blank);
}

const blank = (text: string) => text.replace(/./g, " ");

/** Within a paragraph, from some backticks to as many. */
const inlineCode = /(`+)(?!`)(?:(?!\n[ \t]*\n)[\s\S])*?[^`]\1(?!`)/g;
const arrivingInlineCode = new RegExp(`${inlineCode.source}|\`[^\`]*$`, "g");

/** Where a text that is still arriving may begin to be markup; its end, where it doesn't. */
function beginningOfMarkup(text: string): number {
  const cut = Math.max(text.lastIndexOf("<"), text.lastIndexOf("["));
  const isBeginning =
    cut !== -1 && cut >= text.length - TOOL_MARKUP_LOOKBACK && beginsMarkup(text.slice(cut).toLowerCase());
  return isBeginning ? cut : text.length;
}

function beginsMarkup(rest: string): boolean {
  if (rest === "" || /[>\]]/.test(rest)) return false;
  if (rest.startsWith("[")) return agrees(rest, "[tool:");
  const name = rest.slice(1).replace(/^\//, "").trimStart();
  return name === "" || /^[|｜]/u.test(name) || TOOL_MARKUP_TAGS.some((tag) => agrees(name, tag));
}

/** Whether one of the two is the beginning of the other. */
const agrees = (text: string, expected: string) => text.startsWith(expected) || expected.startsWith(text);

function withoutMarkup(text: string, prose: string, first: number): string {
  let last = first + 1;
  for (const match of prose.slice(first).matchAll(end)) last = first + match.index + match[0].length;
  const rest = cutTag.test(prose.slice(last)) ? "" : text.slice(last);
  return (text.slice(0, first) + rest)
    .replace(/[ \t]+\n/g, "\n")
    .replace(/\n{3,}/g, "\n\n")
    .trim();
}
