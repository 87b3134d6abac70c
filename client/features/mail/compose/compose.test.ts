import { expect, it } from "vitest";
import { linkAddress } from "./editor/link-address";
import { forwardQuoteHtml } from "./forward-quote";
import { hasWords } from "./letter";
import { areRecipients, forwardSubject, replySubject } from "./written-mail";

it.each([
  ["RE: Oak", "RE: Oak", "Fwd: RE: Oak"],
  ["Oak", "Re: Oak", "Fwd: Oak"],
  ["Fw: Oak", "Re: Fw: Oak", "Fw: Oak"],
  ["Пересл: Дуб", "Re: Пересл: Дуб", "Пересл: Дуб"],
  ["Refund: oak", "Re: Refund: oak", "Fwd: Refund: oak"],
])("answers and forwards %s", (subject, reply, forward) => {
  expect([replySubject(subject), forwardSubject(subject)]).toEqual([reply, forward]);
});

it.each([
  ["samir@alnoor.example, omar@farouk.example; lina@saab.example", true],
  ['"Saab, Lina" <lina@saab.example>,', true],
  ["samir@alnoor.example, omar", false],
  [" ; ", false],
])("knows whether %s are people to write to", (typed, expected) => {
  expect(areRecipients(typed)).toBe(expected);
});

it.each([
  ["alnoor.example", "https://alnoor.example/"],
  [" samir@alnoor.example ", "mailto:samir@alnoor.example"],
  ["http://alnoor.example/oak", "http://alnoor.example/oak"],
  ["javascript:alert(1)", null],
  ["ftp://alnoor.example", null],
  ["http://samir:oak@alnoor.example", null],
  ["alnoor.example:8080", null],
  ["mailto:", null],
  ["two words", null],
])("links %s to %s", (typed, address) => {
  expect(linkAddress(typed)).toBe(address);
});

it.each([
  ["<div>Yes</div>", true],
  ["<p>&nbsp; <b>&amp;</b></p>", true],
  ['<p><br></p><div>&nbsp; </div><img alt="Oak">', false],
  ["", false],
])("finds words in %s: %s", (html, expected) => {
  expect(hasWords(html)).toBe(expected);
});

it("quotes a mail without HTML with its signs as they were typed", () => {
  const mail = {
    sender_name: "Samir <Oak>",
    sender_email: "samir@alnoor.example",
    recipients: "Maya",
    subject: "Doors & frames",
    body_html: "",
    body_text: "if a < b & c",
  };
  const labels = { header: "Forwarded message", from: "From", date: "Date", subject: "Subject", to: "To" };
  const quote = forwardQuoteHtml(mail, "today", labels);
  expect(quote).toContain("From: <bdi>Samir &lt;Oak&gt; &lt;samir@alnoor.example&gt;</bdi><br>");
  expect(quote).toContain("Subject: <bdi>Doors &amp; frames</bdi>");
  expect(quote).toMatch(/<pre [^>]+>if a &lt; b &amp; c<\/pre><\/blockquote>$/);
});
