/*
 * Checks answers on two levels: stripToolMarkup and splitBlocks are called directly with short
 * texts, while draw renders a whole answer to static HTML, in which the tests look for what must
 * and mustn't be there. The texts of the chat namespace are loaded once before all of them.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { beforeAll, expect, test } from "vitest";
import { loadTexts } from "~/client/i18n/i18n";
import { AssistantMarkdown } from "./assistant-markdown";
import { splitBlocks } from "./blocks";
import { stripToolMarkup } from "./tool-markup";

beforeAll(() => loadTexts(["chat"]));

/**
 * The message's id is fixed, which is why the last test can expect the prefix m1 before an
 * element's name.
 */
const draw = (text: string, streaming = false) =>
  renderToStaticMarkup(<AssistantMarkdown text={text} messageId="m1" streaming={streaming} />);

// Everything from the first markup to the last goes, so the "and" between two calls goes with
// them. The special token leaves the spaces on both its sides, since only those at line ends and
// at the edges are trimmed. In the tag that never ends, the cut begins at index 6 and the
// unfinished rest is dropped as well.
test.each([
  ["a call in brackets", 'Done.\n[tool:send_mail] {"to": {"id": 1}}', "Done."],
  ["two calls with prose between", '<invoke name="a">x</invoke> and <invoke name="b">y</invoke> Bye', "Bye"],
  ["a tag that never ends", 'Done.\n<invoke name="a"><parameter name="b', "Done."],
  ["a special token", "Hi <｜tool▁calls｜> there", "Hi  there"],
  [
    "markup that is explained in code",
    "Write\n```\n<parameter name=x>\n```",
    "Write\n```\n<parameter name=x>\n```",
  ],
  [
    "markup that is named in a sentence",
    "The tag `<invoke name=x>` opens a call.\n\nIt ends with ``</invoke>``, as you know.",
    "The tag `<invoke name=x>` opens a call.\n\nIt ends with ``</invoke>``, as you know.",
  ],
  ["a comparison after markup", "<tool_call></tool_call> 2 < 3 is true", "2 < 3 is true"],
])("a finished answer loses its calls of tools: %s", (_, text, shown) => {
  expect(stripToolMarkup(text)).toBe(shown);
});

// A mere beginning is cut without trimming, so "Wait " keeps its space; once an opening is
// complete, the space goes too. "[to" may still become a call, "[link" can't. A backtick that
// isn't closed yet already counts as code.
test.each([
  ["Wait <inv", "Wait "],
  ["bold <b", "bold <b"],
  ["Short.", "Short."],
  ["see [to", "see "],
  ["see [link", "see [link"],
  ["Wait <invoke name=x> more", "Wait"],
  ["The tag `<invoke na", "The tag `<invoke na"],
])("while %j arrives, %j is read", (text, shown) => {
  expect(stripToolMarkup(text, true)).toBe(shown);
});

test("an answer is cut where a block surely begins, and never within one", () => {
  const text =
    "Intro\n\n- one\n\n  still one\n- two\n\n| a | b |\n|---|---|\n| 1 | 2 |\n\n```ts\na\n\nb\n```\nEnd";
  // "End" follows the fence without an empty line and still stands apart, because a closing fence
  // ends its block. The indented line stays with its list.
  expect(splitBlocks(text, true).map((block) => [block.kind, block.text.split("\n")[0]])).toEqual([
    ["prose", "Intro"],
    ["prose", "- one"],
    ["breakout", "| a | b |"],
    ["breakout", "```ts"],
    ["prose", "End"],
  ]);
  // Empty lines cut this into four pieces. The first leaves one element open, which the third
  // closes, so these three are joined and "After" remains.
  const details = "<details>\n<summary>More</summary>\n\nText\n\n</details>\n\nAfter";
  expect(splitBlocks(details, true)).toHaveLength(2);
});

test("what a link or a note leads to is found from every block, and tables stay apart", () => {
  const html = draw(
    "See [the list][1].[^a]\n\n| a |\n|---|\n| [it][1] |\n\nMore.[^b]\n\n[1]: https://a.example\n\n[^a]: First note\n\n[^b]: Second note",
  );
  // One link comes from the paragraph and one from the table cell, as each block that refers to
  // something gets the definitions.
  expect(html.match(/href="https:\/\/a\.example"/g)).toHaveLength(2);
  expect(html.match(/data-segment="\w+"/g)).toEqual([
    'data-segment="prose"',
    'data-segment="breakout"',
    'data-segment="prose"',
  ]);
  // Split into two parts means that the note stands there exactly once, although both prose blocks
  // carry both definitions.
  for (const note of ["First note", "Second note"]) expect(html.split(note)).toHaveLength(2);
});

// A file's link is cut off only when it is the sole link of its paragraph. The image begins its
// block, so there is nothing to cut and the whole block is the file.
test.each([
  ["at the end of its paragraph", "Here it is: [Plan.png](FILE)", ["prose", "breakout"]],
  ["written as an image", "![Plan](FILE)", ["breakout"]],
  ["beside another link", "[One](https://a.example) and [Plan.png](FILE)", ["prose"]],
])("a file %s", (_, text, kinds) => {
  const answer = text.replace("FILE", "https://orvik.example/v1/media/m1/download");
  expect(splitBlocks(answer, true).map(({ kind }) => kind)).toEqual(kinds);
});

test.each([
  ["<script>alert(1)</script>ok", /script|alert/],
  ['<img src=x onerror="alert(1)">ok', /<img|onerror/],
  ['<img src="https://spy.example/a.png" alt="ok">', /<img/],
  ["<iframe src=https://a.example></iframe>ok", /iframe/],
  ["<form action=https://a.example><button>ok</button></form>", /<form|action|<button/],
  ['<div style="position:fixed;inset:0">ok</div>', /style|fixed/],
  ["<style>body{display:none}</style>ok", /display/],
  ["[ok](javascript:alert(1))", /javascript/],
  ["[ok](data:text/html,x)", /data:text/],
  ["[ok](/v1/me)", /href/],
  ['<a href="vbscript:x" onclick="x()">ok</a>', /vbscript|onclick/],
  ["<svg><a xlink:href='javascript:x'>ok</a></svg>", /svg|xlink|javascript/],
])("%s does nothing", (text, harmful) => {
  const html = draw(text);
  // The words have to survive, or an answer that came out empty would pass as well.
  expect(html).toContain("ok");
  expect(html).not.toMatch(harmful);
});

// The counts lie far beyond the limits of 12 levels, 60 columns and 200 elements; emphasis and
// brackets have no limit of their own there. Each text is drawn both finished and arriving, since
// HTML is treated differently in the two.
test.each([
  ["quotes", `${">".repeat(5000)} ok`],
  ["lists", Array.from({ length: 600 }, (_, depth) => `${"  ".repeat(depth)}- ok`).join("\n")],
  ["lists in one line", `${"- ".repeat(3000)}ok`],
  ["elements", `${"<div>".repeat(6000)}ok`],
  ["columns", `${"|ok".repeat(3000)}|\n${"|-".repeat(3000)}|`],
  ["emphasis", `${"*a **b ".repeat(2000)}ok`],
  ["brackets", `${"[".repeat(5000)}ok`],
])("thousands of nested %s keep their words and the page", (_, text) => {
  expect(draw(text)).toContain("ok");
  expect(draw(text, true)).toContain("ok");
});

test("HTML that is still arriving is text, and an element's name belongs to one answer", () => {
  expect(draw("<b>bold</b>", true)).toContain("&lt;b&gt;");
  expect(draw('<b id="top">bold</b>')).toContain('<b id="m1-user-content-top">');
});
