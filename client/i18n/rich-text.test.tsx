/*
 * Renders `RichText` to static markup to check that tags in the text become elements while tags in
 * a value don't.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, it } from "vitest";
import { loadTexts } from "./i18n";
import { RichText } from "./rich-text";

it("a text's tags become elements, and a value that looks like one stays a text", async () => {
  await loadTexts(["auth"]);
  const sent = (email: string) =>
    renderToStaticMarkup(
      <RichText
        text="auth:forgotPassword.sentDescription"
        values={{ email, minutes: 30 }}
        components={{ 0: <strong /> }}
      />,
    );
  expect(sent("maya@example.com")).toContain("for <strong>maya@example.com,</strong> a link");
  // The value's "<" is hidden while the text is split at its tags and put back afterwards, so
  // React escapes it like other text.
  expect(sent("</0><0>&")).toContain("for <strong>&lt;/0&gt;&lt;0&gt;&amp;,</strong> a link");
});
