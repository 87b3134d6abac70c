/*
 * Renders the approval card to static markup and reads its heading and first argument back out of
 * it. One test goes through the known tools in three languages, the other feeds awkward values
 * through a single tool. Together they hold the card to naming the action in the reader's script
 * and to making hidden characters visible.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { afterAll, expect, test } from "vitest";
import { loadTexts, showLanguage } from "~/client/i18n/i18n";
import { ApprovalCallCard } from "./approval-card";
import { toolActions } from "./tool-actions";

/** What one reads first on the card of a call: its heading, and the first of its arguments. */
function readCard(toolName: string, args: Record<string, unknown>) {
  const html = renderToStaticMarkup(
    <ApprovalCallCard
      call={{ toolCallId: "1", toolName, args, effectClass: "", summary: "" }}
      decision={undefined}
      isLocked={false}
      isOneOfSeveral={false}
      ownersNote={undefined}
      fixes={undefined}
      onAllow={() => {}}
      onDecline={() => {}}
    />,
  );
  // Takes the first element of the tag, drops everything from a button onwards, then strips the
  // remaining tags.
  const textOf = (tag: string) =>
    new RegExp(`<${tag}[^>]*>(.*?)</${tag}>`, "s").exec(html)?.[1]?.replace(/<button.*|<[^>]+>/gs, "");
  return { heading: textOf("h3"), name: textOf("dt"), value: textOf("dd"), html };
}

// The language is shared state of the i18n module, so it is set back after the tests.
afterAll(() => showLanguage("en"));

test.each([
  ["en", /^[\p{Script=Latin}\s]+$/u],
  ["ru", /^[\p{Script=Cyrillic}\s]+$/u],
  ["ar", /^[\p{Script=Arabic}\p{M}\s]+$/u],
] as const)("in %s every call says what it does, and whom it is aimed at first", async (language, script) => {
  await loadTexts(["chat"], language);
  await showLanguage(language);
  for (const toolName of Object.keys(toolActions)) {
    // The peer is passed last, after a very long text, yet has to be shown first.
    const card = readCard(toolName, {
      text: "x".repeat(9000),
      note: "\u202E",
      peer: "samir\u200B@alnoor.example",
    });
    expect(card).toMatchObject({
      heading: expect.stringMatching(script),
      name: "peer",
      value: "samirU+200B@alnoor.example",
    });
  }
});

// Values are cut at 200 UTF-16 units. An emoji after 199 letters takes units 200 and 201, so it is
// dropped whole instead of leaving half a pair. Joiners within Persian words and emoji stay as
// they are.
test.each([
  ["one that is long", "x".repeat(201), `${"x".repeat(200)}…`],
  ["one that is cut within a character", `${"x".repeat(199)}🙂`, `${"x".repeat(199)}…`],
  ["a turned file name", "bill\u202Ecod.exe", "billU+202Ecod.exe"],
  ["invisible letters", "Yes.\u{E0041}", "Yes.U+E0041"],
  ["honest scripts and emoji", "хор@орех.рф می\u200Cخواهم 👨‍👩‍👧 ❤️", "хор@орех.рф می\u200Cخواهم 👨‍👩‍👧 ❤️"],
])("the value of an argument hides nothing: %s", (_, value, shown) => {
  expect(readCard("gmail_send", { email_to: value }).value).toBe(shown);
});
